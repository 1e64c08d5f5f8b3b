/*
 * Carries each text between client and room through translation, faults and delay. What the room
 * says is translated first, then meets its fault and waits in the queue of its direction; what the
 * client says takes the same steps the other way round. Faults therefore go by the event names
 * that travel on the link, not by those of the room. Once a cut has broken the link, neither
 * direction delivers anything more.
 */
import { toRecord } from '../../src/protocol/values';
import type { Clock } from '../ground/clock';
import { takePlannedFault, type FaultScript, type Frame, type PlannedFault } from './FaultScript';
import { Interpreter } from './Interpreter';
import type { Link } from './Link';
import { SlowWay } from './SlowWay';

type Direction = Frame['direction'];

/** Stands between a link and the room: slow, in another dialect, and with faults, as the script says. */
export class FaultyLink {
  private isBroken = false;
  /**
   * Frames that wait for the next one of their direction. If none follows, they never arrive.
   */
  private readonly overtaken: Record<Direction, (() => void)[]> = { toServer: [], toClient: [] };
  private readonly ways: Record<Direction, SlowWay>;
  private readonly interpreter: Interpreter;

  constructor(
    private readonly link: Link,
    private readonly script: FaultScript,
    private readonly clock: Clock,
  ) {
    this.ways = { toServer: new SlowWay(script, clock), toClient: new SlowWay(script, clock) };
    this.interpreter = new Interpreter(script, clock);
  }

  // The server's end

  readonly send = (text: string, answers?: string): void =>
    this.interpreter.say(text, answers, (said) => this.pass(said, 'toClient', this.link.send));

  /**
   * Closing queues behind the texts still under way to the client, so it can't overtake them.
   */
  readonly close = (): void => this.interpreter.close(() => this.ways.toClient.send(this.link.close));

  // The client's end

  receive(text: string, deliver: (text: string) => void): void {
    this.pass(text, 'toServer', (arrived) => deliver(this.interpreter.hear(arrived)));
  }

  /** The client has gone, and its last words are still on their way. */
  closed(end: () => void): void {
    this.ways.toServer.send(end);
  }

  private pass(text: string, direction: Direction, deliver: (text: string) => void): void {
    const frame = this.readFrame(text, direction);
    const fault = frame && this.chooseFault(frame);
    const arrive = (): void =>
      this.ways[direction].send(() => {
        // Asked on arrival, so a cut also stops what was sent before it.
        if (!this.isBroken) deliver(text);
      });
    if (fault === 'overtaken') {
      this.overtaken[direction].push(arrive);
      return;
    }
    // The second arrival comes from the last branch below.
    if (fault === 'twice') arrive();
    if (fault === 'late') this.clock.setTimeout(arrive, this.script.lateMs);
    else if (fault === 'cutBefore') this.cut();
    else if (fault === 'cutAfter') this.cut(() => deliver(text));
    else if (fault !== 'lose') arrive();
    if (typeof fault === 'function') fault(frame!);
    // Runs after the current frame has been handled. Two overtaken in a row both wait for the
    // third.
    for (const arriveAtLast of this.overtaken[direction].splice(0)) arriveAtLast();
  }

  private cut(lastWords?: () => void): void {
    // Set before the last words are delivered, so that an answer which the room gives to them at
    // once is already lost.
    this.isBroken = true;
    lastWords?.();
    this.link.close();
  }

  private chooseFault(frame: Frame): PlannedFault['fault'] | undefined {
    return takePlannedFault(this.script, frame.event) ?? this.script.decide?.(frame);
  }

  /** Null when nothing can go wrong with it, as with the client's "ping". */
  private readFrame(text: string, direction: Direction): Frame | null {
    const { decide, planned } = this.script;
    if ((planned.length === 0 && !decide) || !text.startsWith('{')) return null;
    const { event, data } = toRecord(parse(text));
    return typeof event === 'string' ? { direction, event, data: toRecord(data) } : null;
  }
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}
