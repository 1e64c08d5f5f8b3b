/*
 * Mounts the Quick Join controls in a browser page over a real AppModel and quote controller, with
 * the server played by functions on window.stage. The query string picks the scene and decides
 * between the launcher and a single table button. A quote request is recorded in queries and,
 * unless the scene is silent, answered 30 ms later through the quote controller. A join is noted
 * in calls and then written to the model as a submitting participation, from which the controls
 * redraw.
 */
import { createRoot } from 'react-dom/client';
import CashQuickJoinButton from '../../../src/cash/joinButton/CashQuickJoinButton';
import { QuickJoinLauncher } from '../../../src/cash/launcher/QuickJoinLauncher';
import { CashQuickJoinProvider, type QuickJoinController } from '../../../src/cash/context/CashQuickJoinProvider';
import { CashQuickJoinQuoteController } from '../../../src/cash/quotes/CashQuickJoinQuoteController';
import { isQuickJoinParticipationActive } from '../../../src/cash/vocabulary/quickJoinRules';
import { createBrowserEnvironment } from '../../../src/core/browserEnvironment';
import { AppModel } from '../../../src/core/model/AppModel';
import type { CashQuickJoinAccountState, QuickJoinParticipation } from '../../../src/core/model/cashState';
import type { LobbyRoom } from '../../../src/protocol/lobby';
import { SamplePopup } from '../../../src/ui/gallery/SamplePopup';
import '../../../src/ui/styles';
import { useStore } from '../../../src/ui/useStore';
import { scenes } from './scenes';

declare global {
  interface Window {
    stage: {
      /** What the controls have asked for, by name. */
      calls: unknown[][];
      /** What the server has been asked, newest last. */
      queries: { queryId: string; quickJoinGroupId: string }[];
      /** The server's answer for a pool, over normal terms. */
      answer(query: { queryId: string; quickJoinGroupId: string }, changes?: Record<string, unknown>): void;
      pools: LobbyRoom[];
      showPools(pools: LobbyRoom[]): void;
      showParticipations(participations: QuickJoinParticipation[]): void;
    };
  }
}

const parameters = new URLSearchParams(location.search);
/**
 * An unknown scene name falls back to the pools scene, just as a missing parameter does.
 */
const scene = scenes[parameters.get('scene') ?? 'pools'] ?? scenes.pools!;
const model = new AppModel();
const calls: unknown[][] = [];
const queries: { queryId: string; quickJoinGroupId: string }[] = [];

const note =
  (name: string) =>
  (...values: unknown[]): void =>
    void calls.push([name, ...values]);

const quotes = new CashQuickJoinQuoteController({
  timers: createBrowserEnvironment(window).timers,
  // The length is read before send records the query, so the first id is quote:1 and the next
  // quote:2.
  createQueryId: () => `quote:${queries.length + 1}`,
  send: (query) => {
    queries.push(query);
    const { quote } = scene;
    // The delay lets send return true before the result arrives, so the controls pass through
    // their waiting state. A scene without a quote gets the plain ok answer, since undefined
    // selects the default changes.
    if (quote !== 'silence') setTimeout(() => answer(query, quote), 30);
    return true;
  },
});
quotes.setSession('u1', 'socket');

function answer(query: { queryId: string; quickJoinGroupId: string }, changes: Record<string, unknown> = {}): void {
  // The pool must already be in the model. The assertion checks nothing at run time, so an unknown
  // group id throws on the next line.
  const pool = model.getState().cashQuickJoinPools.find((room) => room.quickJoinGroupId === query.quickJoinGroupId)!;
  const { minBuyIn: normalMinBuyIn, maxBuyIn: normalMaxBuyIn } = pool;
  const { status = 'ok', ...details } = changes;
  const terms = {
    normalMinBuyIn,
    normalMaxBuyIn,
    minBuyIn: normalMinBuyIn,
    maxBuyIn: normalMaxBuyIn,
    currency: 'USD',
    currencyPrecision: 2,
    amountStep: 0.01,
    ratholeProtected: false,
    ...details,
  };
  // This runs after the changes are spread in, so it sees the quoted minimum. With a normal range
  // of 20 to 200, a minimum raised to 350 gives a maximum of 350, and the range never turns upside
  // down.
  terms.maxBuyIn = Math.max(normalMaxBuyIn, terms.minBuyIn);
  const heading = { version: 1, serverBootId: 'b1', quotedAt: new Date().toISOString(), ...query, status };
  // With a status other than ok there are no terms, and the remaining changes go to the top level
  // of the result.
  quotes.handleResult(status === 'ok' ? { ...heading, terms } : { ...heading, ...details });
}

function describeAccount(participations: QuickJoinParticipation[]): CashQuickJoinAccountState {
  const active = participations.filter(isQuickJoinParticipationActive);
  // Participations that are no longer active stay in the list but get no entry by group. Of two
  // active ones in the same group, the later wins.
  return {
    participations,
    activeRequestIdsByGroup: Object.fromEntries(active.map((join) => [join.quickJoinGroupId, join.requestId])),
    inventoryComplete: true,
    fundingBlocked: participations.some(({ reconciliationRequired }) => reconciliationRequired),
  };
}

const showParticipations = (participations: QuickJoinParticipation[]): void =>
  model.setState({ cashQuickJoinAccount: describeAccount(participations) });
/**
 * Both places are needed: answer looks pools up in cashQuickJoinPools, while Stage draws
 * lobby.rooms.
 */
const showPools = (pools: LobbyRoom[]): void =>
  model.setState((state) => ({ cashQuickJoinPools: pools, lobby: { ...state.lobby, rooms: pools } }));

const { user } = model.getState();
model.setState({
  user: { ...user, authenticated: true, id: 'u1', balance: scene.balance ?? 1234.5 },
  connected: true,
  cashQuickJoinDiscoveryAvailable: true,
});
showPools(scene.pools);
// A scene that is checking leaves the account as AppModel created it, without inventoryComplete
// being set here.
if (!scene.isChecking) showParticipations(scene.participations ?? []);

const controller: QuickJoinController = {
  cashQuickJoinQuoteController: quotes,
  isCashQuickJoinFundingBlocked: () => model.getState().cashQuickJoinAccount.fundingBlocked,
  quickJoin: (table, amount, options) => {
    // Noting the call comes first because the request id below counts calls: a join that is the
    // first call becomes join1.
    note('quickJoin')(table.quickJoinGroupId, amount, options);
    const { selectionId } = quotes.getState();
    if (selectionId) quotes.suspendSelection(selectionId);
    const { participations } = model.getState().cashQuickJoinAccount;
    const requestId = `join${calls.length}`;
    const quickJoinGroupId = table.quickJoinGroupId!;
    // Nothing here moves the join on from submitting. A test does that through showParticipations.
    showParticipations([...participations, { requestId, quickJoinGroupId, status: 'submitting' }]);
    return true;
  },
  cancelQuickJoin: note('cancelQuickJoin'),
  dismissQuickJoinReentry: (requestId) => {
    const { participations } = model.getState().cashQuickJoinAccount;
    showParticipations(
      participations.map((join) => (join.requestId === requestId ? { ...join, reentryOfferDismissed: true } : join)),
    );
    return true;
  },
  requestQuickJoinStatus: note('requestQuickJoinStatus'),
  focusQuickJoinRoom: note('focusQuickJoinRoom'),
  requestLeaveRoom: note('requestLeaveRoom'),
};

window.stage = { calls, queries, answer, pools: scene.pools, showPools, showParticipations };

function Stage() {
  const rooms = useStore(model, ({ lobby }) => lobby.rooms);
  if (!parameters.has('table')) return <QuickJoinLauncher rooms={rooms} />;
  const place = { display: 'grid', height: '100vh', placeItems: 'end center', paddingBottom: 16 };
  const button = (
    <div style={place}>
      <CashQuickJoinButton room={scene.pools[0]!} />
    </div>
  );
  // This runs during rendering, but the fixed window name makes a later render get the same popup
  // back. If the browser blocks it, the result is null and the button is drawn in the page itself.
  const popup = parameters.has('popup') ? window.open('', 'quick-join-popup', 'width=1024,height=640') : null;
  return popup ? (
    <SamplePopup window={popup} onClose={() => undefined}>
      {button}
    </SamplePopup>
  ) : (
    button
  );
}

createRoot(document.getElementById('root')!).render(
  <CashQuickJoinProvider model={model} controller={controller}>
    <Stage />
  </CashQuickJoinProvider>,
);
