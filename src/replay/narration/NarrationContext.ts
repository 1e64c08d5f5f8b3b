/*
 * Gathers, once for each hand, the facts the automatic narrator needs, with names and codes
 * sanitized and labels already put into words. The formatting of stakes and amounts is exported
 * too, and both follow one rule: tournament chips are counted in words, other currencies get their
 * code after the amount.
 */
import { setApart } from '../../i18n/setApart';
import { t } from '../../i18n/textFiles';
import type { HandReplayDocument, ReplayCurrency, ReplaySource } from '../document/HandReplayDocument';
import { elideNarrationText, sanitizeNarrationText } from './narrationText';
import { hasBlinds, isZeroAmount, nameToldHand } from './narrationWords';

/** What the narrator knows of a hand before it begins. */
export interface NarrationContext {
  readonly tableName: string;
  readonly playerCount: number;
  readonly playerNames: ReadonlyMap<string, string>;
  readonly currencyCode: string;
  readonly currencyType: ReplayCurrency['type'];
  readonly siteName?: string;
  readonly gameLabel: string;
  readonly stakesLabel: string;
  readonly winners: ReadonlyMap<string, NarratedWinner>;
}

export interface NarratedWinner {
  readonly totalAward: string;
  readonly handCategory?: string;
  /**
   * When empty, the win is told by its total alone.
   */
  readonly potIds: readonly string[];
}

/**
 * Holds for each amount in the label, not for the label as a whole.
 */
const STAKE_LENGTH = 18;

/**
 * Optional facts are left out rather than set to `undefined`. Players and winners are keyed by
 * player id, so of two entries with the same id the later one stays.
 */
export function buildNarrationContext(replay: HandReplayDocument): NarrationContext {
  const { source, table, players, currency, result } = replay;
  const { siteName } = source.provenance;
  return {
    tableName: sanitizeNarrationText(table.name),
    playerCount: players.length,
    playerNames: new Map(players.map(({ id, displayName }) => [id, sanitizeNarrationText(displayName)])),
    currencyCode: sanitizeNarrationText(currency.code),
    currencyType: currency.type,
    ...(siteName !== undefined && { siteName: sanitizeNarrationText(siteName) }),
    gameLabel: t(`Narration:games.${nameMode(source)}.${source.variant}.${source.bettingStructure}`),
    stakesLabel: formatNarrationStakesLabel(replay),
    winners: new Map(
      result.winners.map(({ playerId, totalAward, handCategory, awards }) => [
        playerId,
        {
          totalAward,
          ...(handCategory !== undefined && { handCategory: sanitizeNarrationText(nameToldHand(handCategory)) }),
          potIds: awards.map(({ potId }) => potId),
        },
      ]),
    ),
  };
}

/** "blinds 1/2 USD", "blinds 50/100, ante 10 chips", "ante 1 chip". */
export function formatNarrationStakesLabel({ stakes, currency }: HandReplayDocument): string {
  const shorten = (amount: string): string => elideNarrationText(amount, STAKE_LENGTH);
  const ante = shorten(stakes.ante);
  // Without blinds the ante is the whole label, so it carries the unit itself.
  if (!hasBlinds(stakes)) return t('Narration:stakes.ante', { amount: formatNarrationAmount(ante, currency) });
  const blinds = setApart(`${shorten(stakes.smallBlind)}/${shorten(stakes.bigBlind)}`);
  const unit = isInChips(currency) ? t('Narration:stakes.chips') : sanitizeNarrationText(currency.code);
  // Compared by value, so "0.00" is no ante.
  const key = isZeroAmount(stakes.ante) ? 'Narration:stakes.blinds' : 'Narration:stakes.blindsAndAnte';
  return t(key, { blinds, ante, unit });
}

type NarratedCurrency = Pick<ReplayCurrency, 'code' | 'type'>;

/** "2.50 USD", "1500 chips", "1 chip". */
export function formatNarrationAmount(amount: string, currency: NarratedCurrency): string {
  // The number only chooses between "chip" and "chips"; the amount is shown as it was written, as
  // in "1.0 chip".
  if (isInChips(currency)) return t('Narration:chips', { amount, count: Number(amount) });
  return setApart(`${amount} ${sanitizeNarrationText(currency.code)}`);
}

const isInChips = ({ type }: NarratedCurrency): boolean => type === 'tournament_chips';

function nameMode({ mode, tournamentStage }: ReplaySource): string {
  if (mode === 'cash') return 'cash';
  // The stage matters in tournaments only, and anything but the final is told as a plain
  // tournament.
  return tournamentStage === 'final' ? 'finalTable' : 'tournament';
}
