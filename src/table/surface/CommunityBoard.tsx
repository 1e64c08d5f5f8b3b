import { memo, useState, type CSSProperties } from 'react';
import { useTexts } from '../../i18n';
import { classNames } from '../../ui/classNames';
import '../../cards/boardCards.css';
import { describeCards } from '../../cards/describeCards';
import type { FlopRevealAnimation } from '../../cards/flopRevealAnimations';
import { PlayingCard } from '../../cards/PlayingCard';
import { SEAT_EXIT_FADE_MS } from '../presentation/timings';
import { normalizeWinningCardCode } from '../presentation/winningCards';
import styles from './CommunityBoard.module.css';
import { usePresenceWithExit } from './usePresenceWithExit';

const FLOP_CARDS = 3;

interface CommunityBoardProps {
  cards: readonly string[];
  /** Empty: nothing is highlighted. */
  winningCards: readonly string[];
  /** By place: the cards that are on their way. */
  animatedDelaysMs: ReadonlyMap<number, number>;
  flopReveal: FlopRevealAnimation;
  isFadingOut: boolean;
  isUpright: boolean;
  isMicroDesktop: boolean;
  /** Changes with the hand: its board then comes without a fade. */
  resetKey: string;
}

export const CommunityBoard = memo(function CommunityBoard(props: CommunityBoardProps) {
  const { cards, winningCards, animatedDelaysMs, flopReveal, isFadingOut, isUpright, isMicroDesktop, resetKey } = props;
  const t = useTexts('GameRoom');
  const { rendered, isExiting } = usePresenceWithExit(
    cards.length > 0 ? cards : null,
    SEAT_EXIT_FADE_MS,
    // A board that has faded out with its hand doesn't do so again.
    `${resetKey}:${isFadingOut}`,
  );
  // Another way of dealing that is chosen now is for the next flop: the cards of this one would start anew.
  const [dealtReveal, setDealtReveal] = useState(flopReveal);
  if (cards.length === 0 && dealtReveal !== flopReveal) setDealtReveal(flopReveal);
  if (!rendered) return null;
  const isHighlighting = winningCards.length > 0;
  const slots = isUpright ? mobileSlots : desktopSlots;
  const backName = t('GameRoom:cards.back');
  return (
    <div
      className={styles.board}
      role="img"
      aria-label={t('GameRoom:board.name', { cards: describeCards(rendered) })}
      data-lit={isHighlighting || undefined}
      data-micro={isMicroDesktop || undefined}
      data-exiting={isExiting || undefined}
      data-fading={isFadingOut || undefined}
      data-poker-table-center="community-board"
    >
      {rendered.map((card, index) => (
        <BoardCard
          key={`${index}-${card}`}
          card={card}
          backName={backName}
          slot={slots[index]}
          delayMs={animatedDelaysMs.get(index)}
          revealClass={index < FLOP_CARDS ? dealtReveal.className : undefined}
          isWinning={isHighlighting ? winningCards.includes(normalizeWinningCardCode(card) ?? '') : undefined}
        />
      ))}
    </div>
  );
});

interface BoardCardProps {
  card: string;
  backName: string;
  slot: CSSProperties | undefined;
  /** Absent: the card lies there. */
  delayMs: number | undefined;
  revealClass: string | undefined;
  isWinning: boolean | undefined;
}

const BoardCard = memo(function BoardCard({ card, backName, slot, delayMs, revealClass, isWinning }: BoardCardProps) {
  const isMoving = delayMs !== undefined;
  return (
    <div
      className={classNames(
        styles.slot,
        'community-card-container',
        isMoving && 'community-card-container--animated',
        isMoving && revealClass,
      )}
      style={{ ...slot, '--delay': isMoving ? `${delayMs}ms` : undefined }}
      data-winning-card={isWinning}
    >
      <div className="card">
        <PlayingCard card="1B" community className="card-back" alt={backName} />
        <PlayingCard card={card} community type="dark" className="card-front" />
      </div>
    </div>
  );
});

const desktopSlots = describeSlots(18, 20.5);
const mobileSlots = describeSlots(18.4, 20);

/**
 * Where each card lies, and from where it may come; shifts in percent of its own width. Given are the width of a card
 * and the way from one card to the next, in percent of the board.
 */
function describeSlots(width: number, step: number): readonly CSSProperties[] {
  return [0, 1, 2, 3, 4].map((index) => describeSlot(index, width, step));
}

function describeSlot(index: number, width: number, step: number): CSSProperties {
  const center = index * step + width / 2;
  const shiftTo = (place: number): string => `${(((place - center) / width) * 100).toFixed(2)}%`;
  return {
    '--x': `${index * step}%`,
    width: `${width}%`,
    '--vlm-community-center-offset-x': shiftTo(50),
    '--vlm-flop-sweep-offset-x': shiftTo(-18),
    '--vlm-flop-fan-rotation': `${(index - 1) * 9}deg`,
    '--vlm-flop-cascade-offset-x': `${(index - 1) * 34}%`,
    '--vlm-flop-cascade-rotation': `${(index - 1) * 5}deg`,
  };
}
