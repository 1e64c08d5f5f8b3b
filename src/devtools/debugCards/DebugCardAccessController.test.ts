/*
 * Drives the access controller against a fake server and checks what it asks, in which order, and
 * which snapshot it shows. The fakes share three variables with the tests: answers holds the reply
 * to each operation, steps logs the calls, and socketId is the current link. Replies come a timer
 * turn after the question, so a test can look at the state in between, or change the link or the
 * session while a request is on its way.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { DebugCardAccessController } from './DebugCardAccessController';
import { DebugCardAccessRequestError, type DebugCardAccessStatus } from './debugCardRequests';

const on = { eligible: true, enabled: true };
const off = { eligible: true, enabled: false };
const notEligible = { eligible: false, enabled: false };
const offline = new DebugCardAccessRequestError('connection');

type Outcome = DebugCardAccessStatus | Error;
/**
 * Resolves in a later timer turn, after the promise callbacks that are already queued have run.
 */
const settle = (): Promise<void> => new Promise((resolve) => setTimeout(resolve));

/** What the server answers, and what it is asked, in order. */
let answers: { status: Outcome; enable: Outcome; disable: Outcome };
let steps: string[];
let socketId: string;
let access: DebugCardAccessController;

/**
 * The step is logged before the wait and the answer is read after it, so the order in steps is
 * that of asking. An Error among the answers is thrown, as a failed request would be.
 */
async function ask(operation: keyof typeof answers): Promise<DebugCardAccessStatus> {
  steps.push(operation);
  await settle();
  const answer = answers[operation];
  if (answer instanceof Error) throw answer;
  return answer;
}

beforeEach(() => {
  // By default the server still remembers the access as on, so a new session has something to
  // switch off.
  answers = { status: on, enable: on, disable: off };
  steps = [];
  socketId = 's1';
  access = new DebugCardAccessController({
    getSocketId: () => socketId,
    revokeVisibility: () => steps.push('revoke'),
    disableKeepalive: () => steps.push('keepalive'),
    requestStatus: () => ask('status'),
    enableAccess: () => ask('enable'),
    disableAccess: () => ask('disable'),
  });
});

/**
 * Revoking is a local step that comes with every withdrawal; a keepalive stays in the list because
 * it stands for a request to the server.
 */
const requests = (): string[] => steps.filter((step) => step !== 'revoke');

describe('the beginning of a session', () => {
  // Only a status that says "not eligible" spares the disable request; an unknown status doesn't.
  // An error is shown when disabling isn't confirmed, and the phase becomes 'error' only when
  // neither reply told whether the account is eligible.
  it.each<{ status: Outcome; disable: Outcome; asked: string[]; master: object }>([
    { status: notEligible, disable: off, asked: ['status'], master: { phase: 'ready', eligible: false, error: null } },
    { status: on, disable: off, asked: ['status', 'disable'], master: { phase: 'ready', eligible: true, error: null } },
    {
      status: on,
      disable: on,
      asked: ['status', 'disable'],
      master: { phase: 'ready', eligible: true, error: 'unavailable' },
    },
    {
      status: on,
      disable: offline,
      asked: ['status', 'disable'],
      master: { phase: 'ready', eligible: true, error: 'unavailable' },
    },
    {
      status: offline,
      disable: off,
      asked: ['status', 'disable'],
      master: { phase: 'ready', eligible: true, error: null },
    },
    {
      status: offline,
      disable: notEligible,
      asked: ['status', 'disable'],
      master: { phase: 'ready', eligible: false, error: null },
    },
    {
      status: offline,
      disable: offline,
      asked: ['status', 'disable'],
      master: { phase: 'error', eligible: false, error: 'unavailable' },
    },
  ])('finds access off: $status, then $disable', async ({ status, disable, asked, master }) => {
    answers = { ...answers, status, disable };
    const started = access.startAuthenticatedSession();
    // Checked before the await, because 'loading' is published before the first request goes out.
    expect(access.getSnapshot().master.phase).toBe('loading');
    await started;
    expect(requests()).toEqual(asked);
    expect(access.getSnapshot()).toMatchObject({ master: { ...master, enabled: false }, presentationEnabled: false });
  });

  it('waits for what the former one has still to switch off', async () => {
    await access.startAuthenticatedSession();
    steps = [];
    // Not awaited, so its disable is still pending when the next session starts. The first
    // 'disable' below belongs to the former session, and the new status request has to come after
    // it.
    void access.endAuthenticatedSession();
    socketId = 's2';
    await access.startAuthenticatedSession();
    expect(requests()).toEqual(['disable', 'status', 'disable']);
  });
});

describe('switching', () => {
  // Starting a session switches the access off, so each test begins eligible but not enabled, and
  // showing cards is refused.
  beforeEach(async () => {
    await access.startAuthenticatedSession();
    expect(access.setPresentationEnabled(true)).toBe('master_disabled');
  });

  it('lets the tables show all cards once the server has agreed, and when the player asks for it', async () => {
    const enabling = access.enableMasterAccess('secret');
    expect(access.getSnapshot().master).toMatchObject({ operation: 'enable', enabled: false });
    // A pending operation is enough for a refusal, whatever the server will answer.
    expect(access.setPresentationEnabled(true)).toBe('master_disabled');
    await enabling;
    // The server's consent doesn't show the cards yet; presentation stays false until it is asked
    // for separately.
    expect(access.getSnapshot()).toMatchObject({ master: { enabled: true }, presentationEnabled: false });
    expect(access.setPresentationEnabled(true)).toBe('changed');
    expect(access.setPresentationEnabled(true)).toBe('unchanged');
  });

  it.each([
    { error: new DebugCardAccessRequestError('denied'), shown: 'denied' },
    { error: offline, shown: 'unavailable' },
  ])('stays off, and says $shown, when the server refuses', async ({ error, shown }) => {
    answers.enable = error;
    await access.enableMasterAccess('secret');
    // Apart from the error, this is the state from before the attempt.
    expect(access.getSnapshot().master).toEqual({ phase: 'ready', ...off, operation: null, error: shown });
  });

  it('takes no more cards from the moment in which they are switched off to the next time', async () => {
    await access.enableMasterAccess('secret');
    const disabling = access.disableMasterAccess();
    // Withdrawing an access that was on closes this at once, before the server has answered.
    expect(access.acceptsCards()).toBe(false);
    await disabling;
    expect(access.acceptsCards()).toBe(false);
    const enabling = access.enableMasterAccess('secret');
    // The access has ended and isn't enabled again yet, so the pending 'enable' alone makes this
    // true.
    expect(access.acceptsCards()).toBe(true);
    await enabling;
    expect(access.acceptsCards()).toBe(true);
    access.clearSession();
    expect(access.acceptsCards()).toBe(false);

    // To somebody else the server shows what everybody may see.
    answers.status = notEligible;
    await access.startAuthenticatedSession();
    expect(access.acceptsCards()).toBe(true);
  });

  it('stays on when the server can’t be told, but shows no cards', async () => {
    await access.enableMasterAccess('secret');
    access.setPresentationEnabled(true);
    answers.disable = offline;
    // The failed request puts the former master state back, so enabled is true again, but the
    // presentation that was withdrawn at the start doesn't return.
    await access.disableMasterAccess();
    expect(access.getSnapshot()).toMatchObject({
      master: { enabled: true, operation: null, error: 'unavailable' },
      presentationEnabled: false,
    });
    expect(access.acceptsCards()).toBe(true);
  });

  // A changed link leaves the session's generation as it was and differs in the socket ID; the
  // other two cases move the generation on, even if the link is the same.
  it.each([
    { name: 'the link has changed', change: () => (socketId = 's2') },
    { name: 'the session was cleared', change: () => access.clearSession() },
    { name: 'the next session has begun', change: () => void access.startAuthenticatedSession() },
  ])('ignores an answer when $name', async ({ change }) => {
    const enabling = access.enableMasterAccess('secret');
    change();
    const { master } = access.getSnapshot();
    await enabling;
    // Compares identity, so even an equal state published by the late answer would fail here.
    expect(access.getSnapshot().master).toBe(master);
  });
});

describe('the end', () => {
  beforeEach(async () => {
    await access.startAuthenticatedSession();
    steps = [];
  });

  // The keepalive request follows unless the server has confirmed that the access is off.
  it.each([
    { disable: off, asked: ['disable'] },
    { disable: on, asked: ['disable', 'keepalive'] },
    { disable: offline, asked: ['disable', 'keepalive'] },
  ])('of a session switches off once: $disable', async ({ disable, asked }) => {
    answers.disable = disable;
    const ending = access.endAuthenticatedSession();
    // The second caller gets the very same promise, so disable is asked only once.
    expect(access.endAuthenticatedSession()).toBe(ending);
    expect(access.getSnapshot().master.phase).toBe('hidden');
    await ending;
    expect(requests()).toEqual(asked);
  });

  it('of the page comes before and after an “enable” that is on its way', async () => {
    const enabling = access.enableMasterAccess('secret');
    // One microtask lets the queued "enable" go out, so the page exit finds it sent but
    // unanswered.
    await Promise.resolve();
    access.handlePageExit();
    access.handlePageExit();
    await enabling;
    await settle();
    // The first keepalive goes out at once, the second waits in the queue behind the "enable".
    // Two, not four, because the repeated page exit does nothing.
    expect(requests()).toEqual(['enable', 'keepalive', 'keepalive']);
    expect(access.getSnapshot().master.phase).toBe('hidden');
  });
});
