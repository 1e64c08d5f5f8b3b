import { RecordedTable } from '../../src/core/rooms/testing/RecordedTable';
import { TestClient } from '../../src/core/rooms/testing/TestClient';
import { BlindChess, readWorkedMs } from './chess';
import type { Measure } from './Measure';

const TABLES = 12;
const HANDS = 60;
/** From 1.5 to 2.2 were measured, depending on the machine. */
const FRAME_LIMIT = 2.5;

/** The client without a page: from the text of a frame to the last callback that waits for its record. */
export async function measureCore(): Promise<Measure[]> {
  const client = new TestClient();
  const tables = Array.from({ length: TABLES }, (_, index) => new RecordedTable(index + 1, `r${index + 1}`));
  for (const table of tables) {
    client.handler.joinRoom(table.roomId);
    client.receive('joinSuccessful', table.snapshot());
  }
  await client.draw();

  const chess = new BlindChess();
  for (let hand = 0; hand < HANDS; hand += 1) {
    for (const frame of playTogether(tables)) {
      const text = JSON.stringify({ type: 'room', ...frame });
      const workedBefore = readWorkedMs();
      client.environment.socket.receiveFrame(text);
      // Behind the microtask in which the callbacks run.
      await Promise.resolve();
      chess.follow(readWorkedMs() - workedBefore);
    }
    client.takeSent();
  }
  for (const table of tables) {
    if (client.room(table.roomId).handId !== table.snapshot().handId) throw new Error('The client is behind.');
  }
  return [chess.measure(`${TABLES} tables, no page: a frame is in the record`, FRAME_LIMIT)];
}

/** One hand at each table, with all their frames mixed. */
function* playTogether(tables: readonly RecordedTable[]) {
  let hands = tables.map((table) => table.playHand());
  while (hands.length > 0) {
    const steps = hands.map((hand) => ({ hand, step: hand.next() }));
    for (const { step } of steps) if (!step.done) yield step.value;
    hands = steps.filter(({ step }) => !step.done).map(({ hand }) => hand);
  }
}
