/*
 * Replays the earlier events of a hand to work out the action badges, roster and winner marks that
 * a table would hold had it been open all along. Badges are folded event by event, so the events
 * must be in the order in which they happened. If a winner was declared, the roster is captured
 * from the room's record and the indicators come from the event.
 */
import type { GameplayEvent, WinnerDeclaredEvent } from '../../protocol/gameplay';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import {
  buildActionBadgePresentation,
  keepTerminalActionBadges,
  removeActionBadge,
  retainShowdownActionBadgeMap,
  type ActionBadges,
} from './actionBadges';
import { buildWinnerIndicators } from './winnerPresentation';
import type { PresentedTable } from './PresentedTable';
import type { HandState } from './GameRoomViewState';
import { createSnapshotPresentationRosterStore } from './showdownOfRecord';

/** The marks that a hand's events have left at the seats, for a table that is opened in its middle. */
export function recallHand({ earlierEvents = [], roomState: room, userState }: PresentedTable): Partial<HandState> {
  // An empty result leaves all of the caller's hand state as it is.
  if (earlierEvents.length === 0) return {};
  const badges = earlierEvents.reduce<ActionBadges>(
    (earlier, event) => followEvent(earlier, event, userState.id),
    new Map(),
  );
  // The last declaration counts if there are several.
  const settlement = earlierEvents.findLast((event) => event.kind === 'winnerDeclared');
  // Whoever is to act now carries no badge of an earlier action. Without a settlement the spread
  // adds nothing.
  return {
    actionBadges: removeActionBadge(badges, room.activePlayerId),
    ...(settlement && recallSettlement(settlement, room, userState.id)),
  };
}

/** The seats as they were when the hand was decided: the record may have cleared up since. */
function recallSettlement(
  event: WinnerDeclaredEvent,
  room: IJoinedRoomState,
  viewerUserId: string,
): Partial<HandState> {
  // Overrides the state name of the record, which may already have moved on from the showdown.
  const stateName = isWonByFolds(event) ? 'showdownFold' : 'showdown';
  const presentationRosterStore = createSnapshotPresentationRosterStore({ ...room, stateName }, viewerUserId);
  const winners = buildWinnerIndicators(event);
  // The indicator fields are left out altogether here, not set to undefined.
  if (!winners) return { presentationRosterStore };
  const { winnerIndicators, returnIndicators } = winners;
  return { presentationRosterStore, winnerIndicators, returnIndicators };
}

function isWonByFolds({ foldWin, byDefault }: WinnerDeclaredEvent): boolean {
  return Boolean(foldWin || byDefault);
}

function followEvent(badges: ActionBadges, event: GameplayEvent, viewerUserId: string): ActionBadges {
  switch (event.kind) {
    case 'playerAction': {
      const action = buildActionBadgePresentation(event, viewerUserId);
      // Works on a copy; a player's newer action replaces the earlier badge. An action without a
      // badge changes nothing.
      return action ? new Map(badges).set(action.userId, action.badge) : badges;
    }
    case 'turnStarted':
      // A new turn clears what this player did before.
      return removeActionBadge(badges, event.actorUserId);
    case 'streetDealt':
      return keepTerminalActionBadges(badges);
    case 'showdownStarted':
      return retainShowdownActionBadgeMap(badges, event);
    case 'winnerDeclared':
      // A win by folds has no showdown, so badges are kept by another rule than after shown cards.
      return isWonByFolds(event)
        ? keepTerminalActionBadges(badges, { preserveShowdownCalls: false })
        : retainShowdownActionBadgeMap(badges, event);
    default:
      return badges;
  }
}
