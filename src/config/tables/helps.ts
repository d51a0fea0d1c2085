/*
 * Maps the name of each help table to one shared `lines` object, so that a change to its columns
 * or options reaches all of them at once.
 */
import { num, table, text } from '../schema.ts';

const lines = table({ id: num, text }, { inOrder: true });

/** What the help windows say, a line a row. */
export const helps = {
  HelpActivity201: lines,
  HelpActivity311: lines,
  HelpArena: lines,
  HelpExpedition: lines,
  HelpArtifact: lines,
  HelpDailyFb: lines,
  HelpDrawType5: lines,
  HelpDrawType7: lines,
  HelpEndlessFb: lines,
  HelpGuild: lines,
  HelpPlanes: lines,
  HelpGuildWar: lines,
  HelpCityWars: lines,
  HelpBloodEquip: lines,
  HelpBraid: lines,
  HelpresonanceCell: lines,
  HelpRune: lines,
};
