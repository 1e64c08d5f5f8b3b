/** The keys of phrases of which one is drawn by chance. */
const pool = (name: string, size: number): readonly string[] =>
  Object.freeze(Array.from({ length: size }, (_, index) => `Narration:${name}.${index}`));

/**
 * What the automatic commentator chooses from. He is cheerful and never rude, and who doesn't know the game learns it
 * from him. A phrase has to be true wherever its pool is used: after a fold in time and one by the clock, with two
 * players and with ten.
 */
export const narrationPhrasePools = Object.freeze({
  routineOpeners: pool('routineOpeners', 6),
  actionOpeners: pool('actionOpeners', 8),
  calmClosers: pool('calmClosers', 6),
  foldClosers: pool('foldClosers', 6),
  checkClosers: pool('checkClosers', 6),
  callClosers: pool('callClosers', 6),
  aggressionClosers: pool('aggressionClosers', 8),
  allInClosers: pool('allInClosers', 8),
  boardClosers: pool('boardClosers', 6),
  revealClosers: pool('revealClosers', 6),
  showdownClosers: pool('showdownClosers', 6),
  equityClosers: pool('equityClosers', 6),
  settledEquityClosers: pool('settledEquityClosers', 6),
  lockedEquityClosers: pool('lockedEquityClosers', 6),
  timerOpeners: pool('timerOpeners', 4),
  timerClosers: pool('timerClosers', 5),
  winnerClosers: pool('winnerClosers', 8),
  startTemplates: pool('startTemplates', 5),
  postVerbs: pool('postVerbs', 6),
  dealVerbs: pool('dealVerbs', 6),
  turnVerbs: pool('turnVerbs', 6),
  foldVerbs: pool('foldVerbs', 8),
  checkVerbs: pool('checkVerbs', 7),
  callVerbs: pool('callVerbs', 8),
  betVerbs: pool('betVerbs', 8),
  raiseVerbs: pool('raiseVerbs', 8),
  allInVerbs: pool('allInVerbs', 8),
  callAfterShoveTemplates: pool('callAfterShoveTemplates', 5),
  reRaiseTemplates: pool('reRaiseTemplates', 4),
  checkAgainTemplates: pool('checkAgainTemplates', 4),
  streetVerbs: pool('streetVerbs', 7),
  showdownLines: pool('showdownLines', 7),
  completionLines: pool('completionLines', 7),
  timeoutPrefixes: pool('timeoutPrefixes', 4),
  autoPrefixes: pool('autoPrefixes', 4),
  foldReasons: pool('foldReasons', 4),
  showdownReasons: pool('showdownReasons', 4),
});
