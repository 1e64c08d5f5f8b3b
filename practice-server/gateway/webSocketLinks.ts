/*
 * Turns WebSockets into the `Link`s through which the room speaks to its clients, and hands their
 * text frames to the room. A request is checked before the handshake; a socket that gets in stays
 * in `addresses` until it closes, and later requests are counted against that map. A timer for
 * each socket starts anew with every message, and a client silent for too long is probed and cut
 * off if it does not answer. All waiting goes through the room's clock, so a test can drive it.
 */
import type { IncomingMessage } from 'node:http';
import { WebSocket, WebSocketServer, type RawData } from 'ws';
import type { Clock } from '../ground/clock';
import { isOwnPage } from '../ground/isOwnPage';
import { LARGEST_FRAME_BYTES, MOST_LINKS, MOST_LINKS_PER_ADDRESS, MOST_WAITING_BYTES } from '../ground/limits';
import { readServerAddress } from '../ground/serverAddress';
import type { Link } from '../links/Link';
import { nameWholePictures } from '../people/ownPictures';
import type { PracticeRoom } from '../room/PracticeRoom';

export const SOCKET_PATH = '/socket';
/** People play over links on which an answer takes more than a second and a half. */
export const PROBE_MS = 2_500;
/** Clients speak up every ten seconds, but for one whose sign-in was refused: that one is asked. */
const SILENCE_LIMIT_MS = 45_000;

/** Takes clients in. */
export function createLinkServer(room: PracticeRoom): WebSocketServer {
  /** Of each link. */
  const addresses = new Map<WebSocket, string>();
  // With `noServer` nothing listens here. Whoever owns the HTTP server passes upgrades on and
  // emits `connection` with the request, from which the handler below reads address and headers.
  const server = new WebSocketServer({
    noServer: true,
    maxPayload: LARGEST_FRAME_BYTES,
    verifyClient: ({ req }, answer) => {
      const refusal = findRefusal(req, [...addresses.values()]);
      answer(refusal === null, refusal ?? undefined);
    },
  });
  server.on('connection', (socket, request) => {
    const ipAddress = getAddress(request);
    addresses.set(socket, ipAddress);
    const userAgent = request.headers['user-agent'] ?? '';
    const serverAddress = `${readServerAddress(request)}/`;
    const socketLink = createLink(socket, room.clock, { serverAddress, ipAddress, userAgent });
    const link = room.connect(socketLink);
    let silence: unknown = null;
    const noteSound = (): void => {
      room.clock.clearTimeout(silence);
      silence = room.clock.setTimeout(breakSilence, SILENCE_LIMIT_MS);
    };
    const breakSilence = (): void =>
      socketLink.probe((isAlive) => {
        // A dead client is gone after 45 + 2.5 seconds. `terminate` is used because `close` would
        // first wait for the other side to reply.
        if (isAlive) noteSound();
        else socket.terminate();
      });
    // Has to stand below `breakSilence`, which `noteSound` reads as soon as it runs.
    noteSound();
    // A binary frame proves that the client lives, but its content is dropped.
    socket.on('message', (content: RawData, isBinary) => {
      noteSound();
      if (!isBinary) link.receive(String(content));
    });
    // Also runs after `terminate`, so this is the one place that gives the address its place back.
    socket.on('close', () => {
      addresses.delete(socket);
      room.clock.clearTimeout(silence);
      link.closed();
    });
    // What is wrong with a socket closes it, and that is all that matters here.
    socket.on('error', () => {});
  });
  return server;
}

/** The HTTP status that says why a link is not opened. */
function findRefusal(request: IncomingMessage, addresses: readonly string[]): number | null {
  const { host, origin } = request.headers;
  if (!isOwnPage(origin, host)) return 403;
  // With 40 links open from one address its 41st gets a 503, as does the 401st of all.
  const own = addresses.filter((address) => address === getAddress(request));
  return addresses.length >= MOST_LINKS || own.length >= MOST_LINKS_PER_ADDRESS ? 503 : null;
}

function getAddress({ socket }: IncomingMessage): string {
  // Node no longer knows the address of a socket that is already gone.
  return socket.remoteAddress ?? '';
}

function createLink(
  socket: WebSocket,
  clock: Clock,
  origin: Pick<Link, 'serverAddress' | 'ipAddress' | 'userAgent'>,
): Link {
  return {
    ...origin,
    send: (text) => {
      if (socket.readyState !== WebSocket.OPEN) return;
      // Checked before sending, so a single text may still carry the buffer past the limit; the
      // next one then cuts the link.
      if (socket.bufferedAmount > MOST_WAITING_BYTES) socket.terminate();
      else socket.send(nameWholePictures(text, origin.serverAddress));
    },
    close: () => socket.close(),
    probe: (answer) => {
      // Stops the timer and the listening together, so that a late pong can't answer a second
      // time. It reads `timer` and `hear`, which are set below, but runs only once both exist.
      const decide = (isAlive: boolean): void => {
        clock.clearTimeout(timer);
        socket.off('pong', hear);
        answer(isAlive);
      };
      const hear = (): void => decide(true);
      const timer = clock.setTimeout(() => decide(false), PROBE_MS);
      socket.on('pong', hear);
      socket.ping();
    },
  };
}
