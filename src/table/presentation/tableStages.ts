import { findByName } from '../../protocol/values';

/** What the server's names for a table's state mean for what is drawn. */

const showdownStages = ['showdown', 'showdownFold', 'returnSidePots', 'gameEnded'];

const stagesWithHoleCards = {
  texas: ['dealing', 'preFlop', 'flop', 'turn', 'river', 'showdown', 'showdownFold'],
  aof: ['dealing', 'turn', ...showdownStages],
};

const stagesInPlay = {
  texas: ['preFlop', 'flop', 'turn', 'river', 'showdown', 'showdownFold'],
  aof: ['dealing', 'returnSidePots', 'showdownFold', 'showdown'],
};

type StateName = string | null | undefined;

/** The hand is decided, or about to be: its seats stay as they are. */
export function isShowdownStage(stateName: StateName): boolean {
  return showdownStages.includes(stateName ?? '');
}

export function hasHoleCards(gameType: string, stateName: StateName): boolean {
  return findByName(stagesWithHoleCards, gameType)?.includes(stateName ?? '') ?? false;
}

/** Seats show who deals and who posts the blinds. */
export function isHandInPlay(gameType: string, stateName: StateName): boolean {
  return findByName(stagesInPlay, gameType)?.includes(stateName ?? '') ?? false;
}
