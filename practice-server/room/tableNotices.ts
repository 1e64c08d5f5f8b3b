import type { Session } from '../links/Session';

/** By the names of the client's own texts, which say the same in the player's language. */
export const tableNotices = {
  actionNotPossible: 'This action is not possible now.',
  closed: 'This table is closed.',
  nothingToShow: 'There is nothing to show any more.',
  stackFull: 'Your stack is full.',
  turnOver: 'Your turn was over already.',
};

export function tellAtTable(session: Session, roomId: string, name: keyof typeof tableNotices): void {
  const text = { messageKey: `table.${name}`, message: tableNotices[name] };
  session.tell('app', 'serverMessage', { ...text, type: 'SYSTEM_INFO', scope: 'room', roomId });
}
