import type { ControllerContext } from '../../core/controller/ControllerContext';
import { findNoticeText } from '../../core/controller/findNoticeText';
import { findRefusalText } from '../../core/controller/findRefusalText';
import { codeOf, isRebuyFailure, isTournamentFailure } from '../../core/controller/tournamentFailures';
import { formatNumber } from '../../figures/numbers';
import { toAmount, toIdentifier, toRecord, toText, type JsonRecord } from '../../protocol/values';
import { OpenOffers, type ChipOffer, type OfferKind } from './OpenOffers';

const PURCHASE_NOTICE_MS = 4000;
const FAILURE_NOTICE_MS = 5000;
/** Short, since it may lie over the room bar, from which one comes back to the offer. */
const REBUY_NOTICE_MS = 3000;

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

/** So long after the end of an offer the answer to the player's yes can still come. */
const LATE_ANSWER_MS = 3000;

/** An offer that is told again ends when it did. The next one comes a hand later. */
const SAME_OFFER_MS = 3000;

/** Rebuys and add-ons: what the server offers at a tournament's table, and what the player answers. */
export class ChipOffers {
  /** When the last rebuy ends that was offered in each tournament. */
  private readonly rebuyEnds = new Map<string, number>();
  /** Request ids of purchases. */
  private readonly unanswered = new Set<string>();
  /** Events and the request ids that they answered. */
  private readonly knownAnswers = new Set<string>();
  private readonly offers: OpenOffers;

  constructor(private readonly context: ControllerContext) {
    this.offers = new OpenOffers(context, this.waitForLateAnswer);
  }

  // The player's answers

  readonly requestTournamentAddonGetOffer = (tournament: string): void => {
    const { connection, names } = this.context;
    connection.send('tournament', 'addonGetOffer', { gameId: names.toGameId(tournament) });
  };

  readonly sendTournamentRebuyAccept = (tournament: string): void => {
    const gameId = this.context.names.toGameId(tournament);
    // Who has lost his new chips, too, buys anew, even if nobody knows what became of the last time.
    this.accept('rebuy', gameId, `rebuy ${gameId} ${this.rebuyEnds.get(gameId)}`);
  };

  readonly sendTournamentRebuyDecline = (gameId: string): void => this.offers.decline('rebuy', gameId);

  readonly sendTournamentAddonAccept = (tournament: string): void => {
    const gameId = this.context.names.toGameId(tournament);
    // The same offer can be asked for again, while the answer to the last purchase is still to come.
    this.accept('addon', gameId, `addon ${gameId}`);
  };

  readonly sendTournamentAddonDecline = (gameId: string): void => this.offers.decline('addon', gameId);

  // The server's offers

  readonly attachRebuyOfferToTournamentRoom = (data: unknown): void => {
    const offer = toRecord(data);
    const tournamentId = this.context.names.findTournament(data);
    if (!tournamentId) return;
    const secondsToExpire = toAmount(offer.secondsToExpire) ?? 0;
    const end = this.context.serverClock.now() + Math.max(0, secondsToExpire) * 1000;
    this.noteRebuyEnd(this.context.names.toGameId(tournamentId), end);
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
  };

  readonly handleTournamentRebuyResult = (data: unknown): void => {
    const result = toRecord(data);
    if (this.isRepeated('rebuyResult', result)) return;
    if (!isRefused(result)) {
      this.offers.end('rebuy', this.context.names.findTournament(data));
      return;
    }
    const textKey = rebuyFailures.get(codeOf(result));
    const message = textKey ? this.context.texts.t(textKey) : result.message;
    this.reportFailure({ ...result, message });
  };

  readonly handleTournamentAddonResult = (data: unknown): void => {
    const { names, texts } = this.context;
    const answer = toRecord(data);
    const tournament = names.findTournament(data);
    if (this.isRepeated('addonResult', answer)) return;
    if (!names.findTable(tournament) && !this.offers.find('addon', tournament)) return;
    if (isRefused(answer)) {
      const message = texts.t(addonFailures.get(codeOf(answer)) ?? 'Notifications:addon.purchaseFailed');
      this.tell(tournament, message, 'error');
      return;
    }
    this.offers.end('addon', tournament);
    const chips = formatNumber(toAmount(answer.chipsGranted) ?? 0);
    this.tell(tournament, texts.t('Notifications:addon.purchased', { chips }), 'success');
  };

  readonly handleTournamentError = (data: unknown): void => {
    const { names, texts } = this.context;
    const failure = toRecord(data);
    if (this.isRepeated('error', failure)) return;
    if (!isRebuyFailure(failure)) {
      this.reportFailure(failure);
      return;
    }
    const tournament = names.findTournament(data);
    this.offers.end('rebuy', tournament);
    this.tell(tournament, texts.t('Notifications:rebuy.notEnoughBalance'), 'error');
  };

  private reportFailure(failure: JsonRecord): void {
    const { names, texts } = this.context;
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

  private noteRebuyEnd(gameId: string, end: number): void {
    const formerEnd = this.rebuyEnds.get(gameId) ?? -Infinity;
    if (Math.abs(end - formerEnd) > SAME_OFFER_MS) this.rebuyEnds.set(gameId, end);
  }

  /** Who accepts more than once, since the link is slow, is answered as often, for one purchase. */
  private isRepeated(event: string, { requestId }: JsonRecord): boolean {
    const id = toIdentifier(requestId);
    if (!id) return false;
    this.unanswered.delete(id);
    const answer = `${event} ${id}`;
    const isKnown = this.knownAnswers.has(answer);
    this.knownAnswers.add(answer);
    return isKnown;
  }

  private tell(tournament: string | null, message: string, variant: 'success' | 'error'): void {
    const { names, operations } = this.context;
    const autoHideDuration = variant === 'error' ? FAILURE_NOTICE_MS : PURCHASE_NOTICE_MS;
    operations.tell({ message, roomId: names.findTable(tournament)?.roomId, variant, autoHideDuration });
  }

  /** However often the player accepts, it is one purchase until the server has answered. */
  private accept(kind: OfferKind, gameId: string, purchase: string): void {
    const { connection, operations } = this.context;
    const requestId = operations.sendWithTournamentAccess({ kind, gameId, purchase }, (requestId) =>
      connection.send('tournament', `${kind}Accept`, { gameId, requestId }),
    );
    if (!requestId) return;
    this.unanswered.add(requestId);
    this.offers.noteAcceptance(kind, gameId, requestId);
  }

  /** Else he would take it for bought, since the offer has gone. */
  private readonly waitForLateAnswer = (requestId: string, { tournamentId }: ChipOffer): void => {
    const { texts, timers } = this.context;
    timers.setTimeout(() => {
      if (!this.unanswered.delete(requestId)) return;
      this.tell(tournamentId, texts.t('Notifications:tournament.purchaseNotConfirmed'), 'error');
    }, LATE_ANSWER_MS);
  };
}

/** Of all words for what came of a purchase, one is a yes. */
function isRefused(answer: JsonRecord): boolean {
  return (toText(answer.result) ?? 'success') !== 'success' || isTournamentFailure(answer);
}

function readTerms({ chips, price }: Record<string, unknown>): { chips: number; price: number } {
  return { chips: toAmount(chips) ?? 0, price: toAmount(price) ?? 0 };
}
