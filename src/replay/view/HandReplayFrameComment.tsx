/*
 * Shows the comment on a frame in a bubble, with the card codes in it drawn as cards. The text is
 * trimmed, split into rows of cards and the words between them, and each piece is split again into
 * text and single cards. The bubble is a polite live region read as a whole, so a new comment is
 * announced without cutting off other speech, and each card brings its name as alternative text.
 */
import type { ReactNode } from 'react';
import { CardDeckProvider } from '../../cards/CardDeckContext';
import { DEFAULT_CARD_DECK_NAME } from '../../cards/cardDecks';
import { describeCards } from '../../cards/describeCards';
import { PlayingCard } from '../../cards/PlayingCard';
import { getCurrentLanguage } from '../../i18n';
import { FALLBACK_LANGUAGE } from '../../i18n/languages';
import type { HandReplayMetadataLayout } from './buildReplayMetadataPresentation';
import {
  holdSignsToWords,
  isLongComment,
  spokenCardName,
  splitCardRows,
  splitCommentCardCodes,
  type CommentSegment,
} from './commentCards';
import styles from './HandReplayFrameComment.module.css';

interface HandReplayFrameCommentProps {
  comment: string;
  metadataLayout?: HandReplayMetadataLayout;
  commentatorVisible?: boolean;
}

/**
 * In em, so that the cards grow and shrink with the font of the comment.
 */
const cardSize = { width: 'auto', height: '1.7em' };

/** What is said about the current frame. Its cards are pictures, of the deck that everybody knows. */
export function HandReplayFrameComment({
  comment,
  metadataLayout = 'standard',
  commentatorVisible = false,
}: HandReplayFrameCommentProps) {
  const text = comment.trim();
  // A comment of nothing but spaces gives no bubble at all.
  if (!text) return null;
  return (
    <div
      className={styles.bubble}
      role="status"
      aria-live="polite"
      aria-atomic="true"
      title={text}
      data-hand-replay-frame-comment
      data-long={isLongComment(text) || undefined}
      data-commentator-visible={commentatorVisible}
      data-hand-replay-metadata-layout={metadataLayout}
    >
      <CardDeckProvider deckName={DEFAULT_CARD_DECK_NAME}>
        {splitCardRows(holdSignsToWords(text)).map((piece, index) => (
          <span key={index} className={index % 2 === 1 ? styles.cards : undefined}>
            {splitCommentCardCodes(piece).map(drawSegment)}
          </span>
        ))}
      </CardDeckProvider>
    </div>
  );
}

function drawSegment(segment: CommentSegment, index: number): ReactNode {
  // A bare string needs no key in a React list; the card elements do.
  if (segment.kind === 'text') return segment.value;
  const { cardCode } = segment;
  return <PlayingCard key={index} card={cardCode} alt={nameCard(cardCode)} className={styles.card} style={cardSize} />;
}

/** English has a word for each rank; the table's texts, which all languages have, leave the numbers as figures. */
function nameCard(code: string): string {
  return getCurrentLanguage() === FALLBACK_LANGUAGE ? spokenCardName(code) : describeCards([code]);
}
