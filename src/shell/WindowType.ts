/** Kinds of screens in their settings. A bar belongs to the main screen and stands where its styles put it. */
export const WindowEnumType = { FULL: 0, POP: 1, GUIDE: 2, BAR: 3 } as const;

export const WindowType = {
  FullScreenWindow: 1,
  CenterScreenWindow: 2,
  notSet: 3,

  ShowWindowType_1: 0,
  ShowWindowType_2: 1,
  ShowWindowType_3: 2,
  ShowWindowType_4: 3,
  ShowWindowType_5: 4,
  ShowWindowType_6: 5,
  ShowWindowType_7: 6,
  ShowWindowType_8: 7,
  HideWindowType_1: 0,
  HideWindowType_2: 1,
  HideWindowType_3: 2,
  HideWindowType_4: 3,
  HideWindowType_5: 4,
  HideWindowType_6: 5,
  HideWindowType_7: 6,
  HideWindowType_8: 7,

  Sort_Normal: 0,
  Sort_ActivityMenu: 1,
  Sort_BottomMenu: 2,
  Sort_BGQiTa: 3,
  Sort_BGMask: 4,
  Sort_PopWindow: 4,
  Sort_ConfirmMask: 4,
  Sort_Confirm: 5,
  Sort_FloatText: 6,
  Sort_GuidLeader: 7,
  Sort_LoadingPanel: 8,
  /** what the player must know of his connection */
  Sort_Connection: 9,
} as const;
