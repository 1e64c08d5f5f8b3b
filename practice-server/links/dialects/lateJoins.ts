import type { Dialect, Message } from './Dialect';

const arrivals: readonly string[] = ['joinInClient', 'joinSuccessful'];

/** How a player found his table when he came there he hears once more, after the table has asked him to act. */
export function lateJoins(): Dialect {
  const arrivalsByLink = new WeakMap<object, Message[]>();
  return {
    say: (messages, { link }) => {
      const known = arrivalsByLink.get(link) ?? [];
      arrivalsByLink.set(link, known);
      return messages.flatMap((message) => {
        const { data, event } = message;
        // A lobby's answer to a join has no table.
        if (arrivals.includes(event) && data.handId) known.push(message);
        if (event !== 'playerTurn') return [message];
        const outdated = known.filter(({ data: table }) => table.roomId === data.roomId && isOlder(table, data));
        for (const arrival of outdated) known.splice(known.indexOf(arrival), 1);
        return [message, ...outdated];
      });
    },
  };
}

function isOlder(one: Message['data'], other: Message['data']): boolean {
  return Number(one.stateVersion) < Number(other.stateVersion);
}
