import type { AppModel } from './model/AppModel';
import type { IJoinedRoomState } from './model/IJoinedRoomState';

/** Something that lasts for a while, and takes with it what was remembered for as long. */
export class Lifetime<Subject extends unknown[] = []> {
  private readonly listeners: ((...subject: Subject) => void)[] = [];
  private ended = 0;

  /** Whoever remembers something says here, at that very place, what becomes of it. */
  readonly atEnd = (forget: (...subject: Subject) => void): void => {
    this.listeners.push(forget);
  };

  readonly end = (...subject: Subject): void => {
    this.ended += 1;
    for (const forget of this.listeners) forget(...subject);
  };

  /** What it returns says whether the present one still lasts: an answer to a former one counts no more. */
  readonly capture = (): (() => boolean) => {
    const { ended } = this;
    return () => this.ended === ended;
  };
}

/** How long the client remembers things. */
export interface Lifetimes {
  /** Until the link is lost. What was asked over it and isn't answered by then never will be. */
  readonly link: Lifetime;
  /** Until the player signs out or another one comes. It outlives lost links, and ends whatever was asked for him. */
  readonly account: Lifetime;
  /** As long as a table is joined, for whatever reason it goes. `lastRecord`: none if it was only asked for. */
  readonly table: Lifetime<[roomId: string, lastRecord?: IJoinedRoomState]>;
}

export function createLifetimes(model: AppModel): Lifetimes {
  const [link, account] = [new Lifetime(), new Lifetime()];
  account.atEnd(link.end);
  const table = new Lifetime<[roomId: string, lastRecord?: IJoinedRoomState]>();
  let { joinedRooms } = model.getState();
  model.subscribe(() => {
    const before = joinedRooms;
    joinedRooms = model.getState().joinedRooms;
    if (joinedRooms === before) return;
    const joined = new Set(joinedRooms.map(({ roomId }) => roomId));
    for (const room of before) if (!joined.has(room.roomId)) table.end(room.roomId, room);
  });
  return { link, account, table };
}
