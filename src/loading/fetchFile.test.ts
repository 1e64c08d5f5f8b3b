/*
 * Runs `fetchFile` against a scripted `fetch` that gives one prepared answer for each call. A row
 * passes when the text, or null for a failure, is as expected and the calls were exactly as many
 * as the answers, the second with the cache set to "reload". Fake timers let the silent and stuck
 * answers run into their abort without real waiting.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fetchFile } from './fetchFile';

type Answer = (signal: AbortSignal) => Promise<Response>;

const answer =
  (body: string, type: string): Answer =>
  async () =>
    new Response(body, { headers: { 'Content-Type': type } });
const file = answer('the file', 'text/javascript');
const untyped = answer('the file', 'text/plain');
const page = answer('a page', 'text/html; charset=utf-8');
const missing: Answer = async () => new Response(null, { status: 404 });
const cut: Answer = async () => Promise.reject(new TypeError('Failed to fetch'));
/**
 * Never resolves; it ends only when the caller aborts, with the signal's reason as the error.
 */
const untilAborted = (signal: AbortSignal) =>
  new Promise<never>((_, reject) => signal.addEventListener('abort', () => reject(signal.reason as Error)));
const silent: Answer = untilAborted;
const stuck: Answer = async (signal) =>
  new Response(
    new ReadableStream({
      // The headers and 8 bytes arrive, then nothing more, so the response is there while its body
      // hangs until the abort breaks the stream.
      start(controller) {
        controller.enqueue(new Uint8Array(8));
        untilAborted(signal).catch((error) => controller.error(error));
      },
    }),
  );

beforeEach(() => vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it.each<[string, Answer[], string | null]>([
  ['comes at once', [file], 'the file'],
  ['comes after a cut link', [cut, file], 'the file'],
  ['comes after a request without an answer', [silent, file], 'the file'],
  ['comes after an answer that stops in the middle', [stuck, file], 'the file'],
  ['comes after one that the browser has kept with a wrong type', [untyped, file], 'the file'],
  ['is missing', [missing, missing], null],
  ['is missing where a server answers with its page', [page, page], null],
])('a file %s', async (_, answers, text) => {
  // The call is already recorded when this runs, hence the - 1: the first call takes answer 0.
  const fetch = vi.fn((_address: string, { signal }: { signal: AbortSignal; cache?: RequestCache }) =>
    answers[fetch.mock.calls.length - 1]!(signal),
  );
  vi.stubGlobal('fetch', fetch);
  // The failure is turned into null before the timers run, or it would count as an unhandled
  // rejection meanwhile.
  const request = fetchFile('assets/part.js').then(
    (response) => response.text(),
    () => null,
  );
  await vi.runAllTimersAsync();
  expect(await request).toBe(text);
  // What the browser keeps may be the page.
  expect(fetch.mock.calls.map(([, { cache }]) => cache)).toEqual([undefined, 'reload'].slice(0, answers.length));
});
