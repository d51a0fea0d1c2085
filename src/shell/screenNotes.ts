/** Notifications that belong to one screen. Who sends them need not know the screen. */
export const screenNotes = {
  PanelGetNewCardMediator: {
    REFRESHSTATE: 'PANELGETNEWCARDMEDIATOR_REFRESHSTATE',
    HASDRAW: '_HASDRAW',
  },
  PanelMailMainMediator: {
    RELINK: 'PANELMAILMAINMEDIATOR_RELINK',
  },
} as const;
