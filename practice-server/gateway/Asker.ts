import type { PracticeRoom } from '../PracticeRoom';

/** Whose GraphQL request it is, and how this server is reached. */
export interface Asker {
  readonly room: PracticeRoom;
  readonly userId: string;
  readonly origin: string;
}
