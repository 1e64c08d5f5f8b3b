/*
 * Gathers what the room says until a timer of zero milliseconds fires, and gives it to the dialect
 * as one batch. The client's messages are translated singly. Without a dialect, texts pass
 * unchanged.
 */
import { isRecord, parseJson, toRecord } from '../../src/protocol/values';
import type { Clock } from '../ground/clock';
import type { Message } from './dialects/Dialect';
import type { FaultScript } from './FaultScript';

/** Stands between the room and one link, and speaks the dialect of the script. */
export class Interpreter {
  /** At this moment. */
  private said: Message[] = [];

  constructor(
    private readonly script: FaultScript,
    private readonly clock: Clock,
  ) {}

  say(text: string, answers: string | undefined, deliver: (text: string) => void): void {
    const { dialect } = this.script;
    if (!dialect || !text.startsWith('{')) {
      deliver(text);
      return;
    }
    this.said.push({ ...(JSON.parse(text) as Message), answers });
    // The first message has set the timer, and later ones join its batch.
    if (this.said.length > 1) return;
    this.clock.setTimeout(() => {
      const say = ({ type, event, data }: Message): void => deliver(JSON.stringify({ type, event, data }));
      dialect.say(this.said.splice(0), { link: this, clock: this.clock, say }).forEach(say);
    }, 0);
  }

  /** Whatever was said before comes first. */
  close(end: () => void): void {
    // The batch's timer was set earlier and is due no later, so it fires first.
    if (this.said.length > 0) this.clock.setTimeout(end, 0);
    else end();
  }

  hear(text: string): string {
    const hear = this.script.dialect?.hear;
    const message = hear && toRecord(parseJson(text));
    return message && isRecord(message.data) ? JSON.stringify(hear(message as unknown as Message)) : text;
  }
}
