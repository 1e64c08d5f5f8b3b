/*
 * Links the server's messages about rebuys and add-ons with the player's answers and the notices
 * he reads. An incoming offer is matched to its tournament, brought into a fixed form and handed
 * to `OpenOffers`, which keeps it at the right table and times it out. Accepting and declining go
 * through the same object, and results and errors are noted there before anything is told. An
 * offer whose tournament can't be found is dropped.
 */
import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { TournamentOperations } from '../../core/controller/operations';
import { findNoticeText } from '../../core/controller/findNoticeText';
import { findRefusalText } from '../../core/controller/findRefusalText';
import { codeOf, isRebuyFailure, readOutcome } from '../../core/controller/outcomes';
import { formatNumber } from '../../figures/numbers';
import { toAmount, toRecord, toText, type JsonRecord } from '../../protocol/values';
import { OpenOffers } from './OpenOffers';

const PURCHASE_NOTICE_MS = 4000;
const FAILURE_NOTICE_MS = 5000;
/** Short, since it may lie over the room bar, from which one comes back to the offer. */
const REBUY_NOTICE_MS = 3000;

/**
 * The keys are `unknown` so that whatever `codeOf` returns can be looked up as it is. A code that
 * isn't listed gives undefined, and the handler falls back to a general text.
 */
const addonFailures = new Map<unknown, string>([
  ['ADDON_WINDOW_CLOSED', 'Notifications:addon.offerExpired'],
  ['ADDON_MAX_REACHED', 'Notifications:addon.limitReached'],
  ['INSUFFICIENT_FUNDS', 'Notifications:addon.insufficientFunds'],
  ['TX_ERROR', 'Notifications:addon.transactionError'],
]);

const rebuyFailures = new Map<unknown, string>([
  ['INSUFFICIENT_FUNDS', 'Notifications:rebuy.notEnoughBalance'],
  ['OFFER_EXPIRED', 'Notifications:tournamentRefusals.offerExpired'],
  ['LIMIT_REACHED', 'Notifications:tournamentRefusals.limitReached'],
]);

/** Rebuys and add-ons: what the server offers at a tournament's table, and what the player answers. */
export class ChipOffers implements Partial<TournamentOperations> {
  private readonly offers: OpenOffers;

  constructor(private readonly context: ControllerContext) {
    // It subscribes to the model when it is made, so one instance has to serve both kinds of
    // offer; each also looks at the other's purchase.
    this.offers = new OpenOffers(context);
  }

  // The player's answers

  readonly requestTournamentAddonGetOffer = (tournament: string): void => {
    const { connection, names } = this.context;
    connection.send('tournament', 'addonGetOffer', { gameId: names.toGameId(tournament) });
  };

  /**
   * The kind picks both the message, here `rebuyAccept`, and the field in which the table keeps
   * the offer.
   */
  readonly sendTournamentRebuyAccept = (gameId: string): void => this.offers.accept('rebuy', gameId);

  /**
   * The offer is taken from the table at once, without waiting for the server to answer.
   */
  readonly sendTournamentRebuyDecline = (gameId: string): void => this.offers.decline('rebuy', gameId);

  readonly sendTournamentAddonAccept = (gameId: string): void => this.offers.accept('addon', gameId);

  readonly sendTournamentAddonDecline = (gameId: string): void => this.offers.decline('addon', gameId);

  // The server's offers

  readonly attachRebuyOfferToTournamentRoom = (data: unknown): void => {
    const offer = toRecord(data);
    const tournamentId = this.context.names.findTournament(data);
    if (!tournamentId) return;
    const secondsToExpire = toAmount(offer.secondsToExpire) ?? 0;
    // Counted on the server's clock, because `OpenOffers` subtracts that same clock to set its
    // timer. At 1,000,000 ms an offer of 20 seconds ends at 1,020,000. A missing or negative time
    // ends it right away.
    const end = this.context.serverClock.now() + Math.max(0, secondsToExpire) * 1000;
    const expiresAt = new Date(end).toISOString();
    this.offers.open('rebuy', { tournamentId, ...readTerms(offer), secondsToExpire, expiresAt });
    this.announceRebuy(tournamentId);
  };

  readonly attachAddonOfferToTournamentRoom = (data: unknown): void => {
    const offer = toRecord(data);
    const tournamentId = this.context.names.findTournament(data);
    if (!tournamentId) return;
    const endsAt = offer.endsAt as string | number;
    const maxPerPlayer = toAmount(offer.maxPerPlayer) ?? 0;
    this.offers.open('addon', { tournamentId, endsAt, ...readTerms(offer), maxPerPlayer });
    // The offer is itself the answer to `addonGetOffer`. Requests of that kind are settled
    // whichever tournament they named.
    this.context.names.requests.settle(({ kind }) => kind === 'tournament/addonGetOffer');
  };

  readonly handleTournamentRebuyResult = (data: unknown): void => {
    const result = toRecord(data);
    const outcome = readOutcome('rebuyResult', result);
    // Noted before the early return below, since success has to end the offer too. A refusal only
    // forgets the purchase: the offer stays, and he can accept it again under a new id.
    this.offers.noteAnswer(data, outcome);
    if (outcome === 'done') return;
    const textKey = rebuyFailures.get(codeOf(result));
    const message = textKey ? this.context.texts.t(textKey) : result.message;
    // The other fields are kept, because `reportFailure` still needs them to find the tournament
    // and the notice.
    this.reportFailure({ ...result, message });
  };

  readonly handleTournamentAddonResult = (data: unknown): void => {
    const { names, texts } = this.context;
    const answer = toRecord(data);
    const tournament = names.findTournament(data);
    // A result counts if this client asked for it or has a table in that tournament. With neither
    // it is passed over in silence.
    const isAwaited = names.requests.findRequest(data) !== undefined;
    // What another device has bought.
    if (!isAwaited && !names.findTable(tournament)) return;
    const outcome = readOutcome('addonResult', answer);
    this.offers.noteAnswer(data, outcome);
    if (outcome !== 'done') {
      const message = texts.t(addonFailures.get(codeOf(answer)) ?? 'Notifications:addon.purchaseFailed');
      this.tell(tournament, message, 'error');
      return;
    }
    const chips = formatNumber(toAmount(answer.chipsGranted) ?? 0);
    this.tell(tournament, texts.t('Notifications:addon.purchased', { chips }), 'success');
  };

  readonly handleTournamentError = (data: unknown): void => {
    const { names, texts } = this.context;
    const failure = toRecord(data);
    if (!isRebuyFailure(failure)) {
      // Only the purchase that this error answers is dropped, if there is one; its offer stays
      // open.
      this.offers.noteAnswer(data, 'refused');
      this.reportFailure(failure);
      return;
    }
    // Here the offer itself ends, unlike with other failures. If the error answers no purchase,
    // nothing is ended, but the notice still comes.
    this.offers.end(this.offers.findAnswered(data));
    this.tell(names.findTournament(data), texts.t('Notifications:rebuy.notEnoughBalance'), 'error');
  };

  private reportFailure(failure: JsonRecord): void {
    const { names, texts } = this.context;
    // The order is the preference: a notice text found for the failure, then its own message, then
    // a refusal text, and last a general one.
    const notice =
      findNoticeText(failure, texts) ??
      toText(failure.message) ??
      findRefusalText(failure, texts) ??
      texts.t('Notifications:tournament.error');
    this.tell(names.findTournament(failure), notice, 'error');
  }

  /** Who has gone on to another table sees only a mark on this one's tab, and he is out when the offer ends. */
  private announceRebuy(tournament: string): void {
    const { names, operations, texts } = this.context;
    const table = names.findTable(tournament);
    // Without a table there is no tab to mark. The offer isn't lost: `OpenOffers` places it when a
    // table for the tournament turns up.
    if (!table) return;
    operations.tell({
      message: texts.t('RoomBar:rebuyAvailable'),
      roomId: table.roomId,
      type: 'SYSTEM_INFO',
      variant: 'warning',
      autoHideDuration: REBUY_NOTICE_MS,
      urgency: 'urgent',
    });
  }

  private tell(tournament: string | null, message: string, variant: 'success' | 'error'): void {
    const { names, operations } = this.context;
    const autoHideDuration = variant === 'error' ? FAILURE_NOTICE_MS : PURCHASE_NOTICE_MS;
    // Undefined when the player has no table there; the notice is told all the same, without a
    // room.
    const roomId = names.findTable(tournament)?.roomId;
    // He has pressed, and waits for it.
    operations.tell({ message, roomId, variant, autoHideDuration, urgency: 'important' });
  }
}

/**
 * A missing amount becomes 0. `OpenOffers` takes a rise in the balance for the purchase if it is
 * above half of `chips` and no more than all of them: 501 to 1000 for an offer of 1000. With 0
 * chips no rise fits, and only the answer or the offer's end settles it.
 */
function readTerms({ chips, price }: Record<string, unknown>): { chips: number; price: number } {
  return { chips: toAmount(chips) ?? 0, price: toAmount(price) ?? 0 };
}
