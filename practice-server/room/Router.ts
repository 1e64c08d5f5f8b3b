/*
 * Passes each text frame through brakes, size limits and sign-in checks, then turns it into a
 * message for one handler. The cheap checks run first, so that a frame refused by them is never
 * parsed. Frames that arrive during a sign-in wait in the session's heldBack list until
 * workOffHeldBack sends them through receive again. Readers and handlers are two tables keyed by
 * type and event, and an event needs an entry in both.
 */
import { PING_FRAME, PONG_FRAME } from '../../src/protocol/envelope';
import { toRecord } from '../../src/protocol/values';
import { Brake } from '../ground/Brake';
import { FRAMES, FRAMES_PER_ADDRESS, LONGEST_FRAME, MOST_STRANGERS_CHARACTERS } from '../ground/limits';
import type { Reader } from '../ground/readers';
import type { Session } from '../links/Session';
import { messageReaders } from './clientMessages';
import { createHandlers } from './messageHandlers';
import type { PracticeRoom } from './PracticeRoom';
import type { Reception } from './Reception';

type AnyHandler = (session: Session, message: unknown) => void;
type ByEvent<Entry> = Record<string, Record<string, Entry>>;

/** Takes a client's frames in order, reads them, and hands each to whom it concerns. */
export class Router {
  /**
   * The cast gives up the tie between an event and its message type; handle keeps it by looking up
   * reader and handler under the same two keys.
   */
  private readonly readers = messageReaders as unknown as ByEvent<Reader<unknown>>;
  private readonly handlers: ByEvent<AnyHandler>;
  private readonly frames: Brake;
  private readonly framesOfAddresses: Brake;

  constructor(room: PracticeRoom, reception: Reception) {
    const handlers = { ...createHandlers(room), authentication: reception.handlers };
    this.handlers = handlers as unknown as ByEvent<AnyHandler>;
    this.frames = new Brake(room.clock, FRAMES);
    this.framesOfAddresses = new Brake(room.clock, FRAMES_PER_ADDRESS);
  }

  receive(session: Session, text: string): void {
    // Sessions with the same userId share one allowance; an empty userId falls back to the
    // session's own id. The address is asked about only if the first brake allows the frame.
    const isTooMuch =
      !this.frames.allows(session.userId || session.id) || !this.framesOfAddresses.allows(session.link.ipAddress);
    if (isTooMuch) {
      session.close();
      return;
    }
    if (text === PING_FRAME) {
      session.link.send(PONG_FRAME);
      return;
    }
    if (session.phase !== 'signedIn' && isTooMuchOfStranger(session, text)) {
      session.close();
      return;
    }
    const isLong = text.length > LONGEST_FRAME;
    // A long frame that fails the cheap look becomes null unparsed, and the next check ends the
    // link; a short unreadable one only earns a complaint.
    const frame = isLong && !isOneLongText(text) ? null : parseFrame(text);
    if (isLong && !isPicture(frame)) {
      session.close();
      return;
    }
    if (!frame) {
      session.complain('The server could not read this message.');
      return;
    }
    const { type, event, data } = frame;
    if (type !== 'authentication' && session.phase === 'signingIn') {
      // What comes behind a sign-in belongs to it.
      session.heldBack.push(text);
      return;
    }
    if (type !== 'authentication' && session.phase !== 'signedIn') {
      if (!session.wasRefused) session.tell('authentication', 'notAuthenticated', {});
      session.wasRefused = true;
      return;
    }
    this.handle(session, type, event, data);
  }

  workOffHeldBack(session: Session): void {
    const frames = session.heldBack;
    // Replaced before the loop, because receive may hold frames back again: pushing onto the list
    // being walked would keep the loop from ending.
    session.heldBack = [];
    for (const frame of frames) this.receive(session, frame);
  }

  private handle(session: Session, type: string, event: string, data: unknown): void {
    const read = findEntry(this.readers, type, event);
    const handler = findEntry(this.handlers, type, event);
    if (!read || !handler) {
      session.complain(`The practice server does not know ${type}/${event}.`);
      return;
    }
    const message = read(data);
    // Only undefined means refused, so an empty text or a 0 would still reach its handler.
    if (message === undefined) {
      session.complain(`The practice server could not use ${type}/${event}: something is missing or wrong in it.`);
      return;
    }
    try {
      handler(session, message);
    } catch (error) {
      console.error(`${type}/${event} failed:`, error);
      session.complain('Something went wrong on the practice server. Nothing was changed.');
    }
  }
}

/**
 * One long frame may wait during a sign-in; a second one, or one in any other phase, is too much.
 * Short frames share a budget that leaves the long one out: with 300 and 200 characters waiting, a
 * new frame of 100 is judged as 600.
 */
function isTooMuchOfStranger({ heldBack, phase }: Session, text: string): boolean {
  const isLong = (frame: string): boolean => frame.length > LONGEST_FRAME;
  if (isLong(text)) return phase !== 'signingIn' || heldBack.some(isLong);
  const waiting = heldBack.filter((frame) => !isLong(frame));
  return waiting.reduce((sum, frame) => sum + frame.length, text.length) > MOST_STRANGERS_CHARACTERS;
}

interface Frame {
  type: string;
  event: string;
  data: unknown;
}

function isPicture(frame: Frame | null): boolean {
  return frame?.type === 'player' && frame.event === 'updateAvatar';
}

/** As a picture's frame is. Any other of that length may take a hundred times longer to parse, and all tables wait. */
function isOneLongText(text: string): boolean {
  // Finds the quotes nearest the middle. With quotes at 99 and 950 in 1,000 characters, start is
  // 100 and end 950, which leaves 150 outside the text. Without a closing quote end is -1, the
  // rest comes out longer than the frame, and the answer is false.
  const middle = Math.floor(text.length / 2);
  const start = text.lastIndexOf('"', middle) + 1;
  const end = text.indexOf('"', middle);
  return text.length - (end - start) <= LONGEST_FRAME && !/[^\w+/=-]/.test(text.slice(start, end));
}

function parseFrame(text: string): Frame | null {
  try {
    const { type, event, data } = toRecord(JSON.parse(text));
    return typeof type === 'string' && typeof event === 'string' ? { type, event, data } : null;
  } catch {
    return null;
  }
}

function findEntry<Entry>(entries: ByEvent<Entry>, type: string, event: string): Entry | undefined {
  // Looks at own keys only; otherwise "constructor" or "toString" would be found on the prototype
  // that objects share.
  const events = Object.hasOwn(entries, type) ? entries[type]! : {};
  return Object.hasOwn(events, event) ? events[event] : undefined;
}
