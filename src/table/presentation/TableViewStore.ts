import { Store } from '../../store/Store';
import type { GameRoomViewState } from './GameRoomViewState';

/** Single seats, the log and the debug panel follow these for themselves. */
const partialFields: ReadonlySet<keyof GameRoomViewState> = new Set([
  'actionBadges',
  'balanceChanges',
  'gameplayActivityMessages',
  'showDebugPanel',
  'isDebugPaused',
]);

type StateChange = Partial<GameRoomViewState> | ((state: GameRoomViewState) => Partial<GameRoomViewState> | null);

/** Holds what a table shows, and tells its screen of every real change. */
export class TableViewStore extends Store<GameRoomViewState> {
  private isHeld = false;
  private tableRevision = 0;

  /** Changes whenever the table has to be drawn as a whole. */
  readonly getTableRevision = (): number => this.tableRevision;

  /** Null, or fields that are what they were: nothing is drawn. */
  readonly change = (change: StateChange): void => {
    if (this.isHeld) return;
    const fields = typeof change === 'function' ? change(this.state) : change;
    const changed = fields ? listChanges(this.state, fields) : [];
    if (changed.length === 0) return;
    if (changed.some((name) => !partialFields.has(name))) this.tableRevision += 1;
    this.replace({ ...this.state, ...fields });
  };

  /** Takes over a state that is being drawn already. */
  adopt(state: GameRoomViewState): void {
    this.state = state;
  }

  /** For work that clears the table behind a state which has begun anew already: its changes count for nothing. */
  holdDuring(work: () => void): void {
    this.isHeld = true;
    try {
      work();
    } finally {
      this.isHeld = false;
    }
  }

  /** For work that ends later: it comes to nothing once the table shows another hand, or has started anew. */
  whileHandLasts(work: () => void): () => void {
    const { presentationEpoch, presentationHandKey } = this.state;
    return () => {
      const isSameEpoch = this.state.presentationEpoch === presentationEpoch;
      if (isSameEpoch && this.state.presentationHandKey === presentationHandKey) work();
    };
  }
}

function listChanges(state: GameRoomViewState, fields: Partial<GameRoomViewState>): (keyof GameRoomViewState)[] {
  const names = Object.keys(fields) as (keyof GameRoomViewState)[];
  return names.filter((name) => !Object.is(fields[name], state[name]));
}
