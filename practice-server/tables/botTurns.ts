import type { Action } from '../poker/bettingRound';
import { decide } from '../poker/botMind';
import type { PlayerView } from '../poker/playerView';
import type { Random } from '../poker/random';
import type { SeatedPlayer } from './SeatedPlayer';
import type { TableScript } from './TableScript';

const QUICKEST_MS = 600;
const ORDINARY_MS = 2_000;
const QUICK_FOLD_MS = 900;
/** On top, when much of the stack is at stake. */
const HARD_CHOICE_MS = 3_000;

export function decideAsBot(view: PlayerView, player: SeatedPlayer, script: TableScript, random: Random): Action {
  return script.decide?.(view, player) ?? decide(view, player.bot!.temperament, random);
}

/** People throw rubbish away at once, and think when it gets expensive. */
export function timeToThink(view: PlayerView, action: Action, random: Random): number {
  const price = view.actions.find(({ type }) => type === 'check' || type === 'call' || type === 'all-in');
  const stakeShare = (price?.minAmount ?? 0) / view.stack;
  // Two dice: most turns take an ordinary time, few take long.
  const mood = random() * random();
  if (view.street === 'preFlop' && action.type === 'fold') return QUICKEST_MS + mood * QUICK_FOLD_MS;
  return QUICKEST_MS + mood * (ORDINARY_MS + stakeShare * HARD_CHOICE_MS) + random() * QUICK_FOLD_MS;
}
