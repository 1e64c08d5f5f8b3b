/*
 * Reads messages from the wheel's page into a typed form. parseWheelMessage accepts only the
 * listed types and gives null for the rest; the details of a notification are left to
 * readNotification.
 */
import { toFlag, toIdentifier, trimmedOrUndefined, type JsonRecord } from '../../protocol/values';
import { readPageMessage, toPositiveNumber } from './operatorPage';

/**
 * Both the list that is checked at runtime and the source of the type union, so a new message type
 * is added here once.
 */
const types = [
  'vlm.wheel.loaded',
  'vlm.wheel.closed',
  'vlm.wheel.depositRequested',
  'vlm.wheel.notification',
  'vlm.wheel.resize',
] as const;

const levels = ['success', 'error', 'info'] as const;

/** What the wheel's page says. */
export interface WheelMessage {
  type: (typeof types)[number];
  wheelSessionId: string | null;
  width?: number;
  height?: number;
  notification?: WheelNotification;
}

export interface WheelNotification {
  level: (typeof levels)[number];
  message: string;
  dismissOn?: string;
  persistent?: boolean;
  /** Milliseconds. */
  timeout?: number;
}

export function parseWheelMessage(data: unknown): WheelMessage | null {
  const message = readPageMessage(data);
  const type = types.find((known) => known === message?.type);
  if (!message || !type) return null;
  return {
    type,
    wheelSessionId: toIdentifier(message.wheelSessionId),
    width: toPositiveNumber(message.width),
    height: toPositiveNumber(message.height),
    notification: type === 'vlm.wheel.notification' ? readNotification(message) : undefined,
  };
}

function readNotification({
  level,
  message,
  dismissOn,
  persistent,
  timeout,
}: JsonRecord): WheelNotification | undefined {
  const text = trimmedOrUndefined(message);
  // Without text there is nothing to show, but the message itself is still returned, with its
  // notification undefined.
  if (!text) return undefined;
  // Case is ignored: 'ERROR' is read as 'error', while a level such as 'warning' is not in the
  // list and becomes 'info'.
  const levelName = trimmedOrUndefined(level)?.toLowerCase();
  return {
    level: levels.find((known) => known === levelName) ?? 'info',
    message: text,
    dismissOn: trimmedOrUndefined(dismissOn),
    persistent: toFlag(persistent),
    timeout: toPositiveNumber(timeout),
  };
}
