/** Whose GraphQL request it is, and how this server is reached. `Room` is as much of the room as the answers need. */
export interface AskerIn<Room> {
  readonly room: Room;
  readonly userId: string;
  readonly origin: string;
}
