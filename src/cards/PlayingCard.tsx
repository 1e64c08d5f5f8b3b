import { memo, useEffect, useState, type CSSProperties } from 'react';
import { isValidCardCode, normalizeCardCode } from '../protocol/cards';
import { classNames } from '../ui/classNames';
import { haveSameFields } from '../ui/useStore';
import { useWindowContext } from '../ui/WindowContext';
import { useCardDeck } from './CardDeckContext';
import type { CardDeck, Suit } from './cardDecks';
import { resolveCardImageSource, resolveDeckBackSource, resolveSuitImageSource } from './cardImages';
import styles from './PlayingCard.module.css';
import { retryImage } from './retryImage';
import { SuitGlyph } from './SuitGlyph';

/** Of no deck, and no file: it is there when a back can't be had. */
const PLAIN_BACK = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" width="63" height="88"><rect width="63" height="88" rx="4" fill="#fff"/>' +
    '<rect x="3" y="3" width="57" height="82" rx="2" fill="#8c1d36"/></svg>',
)}`;

/** The first size that is given counts, in this order; without one a card is 106 pixels wide. */
interface CardSize {
  /** Pixels. */
  size?: number;
  extraSmall?: boolean;
  tiny?: boolean;
  small?: boolean;
  medium?: boolean;
  /** As wide as its place on the board. */
  community?: boolean;
}

export interface PlayingCardProps extends CardSize {
  /** A card such as "10H", or a back: "1B", "2B". */
  card: string;
  /** As text, for lines in which a picture could not be read. */
  micro?: boolean;
  hole?: boolean;
  highlighted?: boolean;
  winner?: boolean;
  /** Whether it is one of the cards that won; absent: nothing is decided. */
  isWinning?: boolean;
  /** Which back stands in for a face that can't be loaded. */
  type?: 'light' | 'dark';
  className?: string;
  alt?: string;
  style?: CSSProperties;
}

/** One card of the deck that is current here. */
export const PlayingCard = memo(function PlayingCard(props: PlayingCardProps) {
  const deck = useCardDeck();
  return props.micro ? <CardText {...props} deck={deck} /> : <CardImage {...props} deck={deck} />;
}, haveSameLook);

export default PlayingCard;

function CardImage({ card, deck, type = 'light', className = 'card-front', alt = card, ...look }: DeckCardProps) {
  const source = resolveCardImageSource(card, deck);
  const backSource = resolveDeckBackSource(deck, type === 'dark' ? 'secondary' : 'primary');
  const picture = useImageFailure(source);
  const back = useImageFailure(backSource);
  const isBackShown = picture.hasFailed && source !== backSource && !back.hasFailed;
  const standIn = isBackShown ? backSource : PLAIN_BACK;
  return (
    <img
      // In another deck the same card keeps its element, which shows the old face until the new one has come.
      key={card}
      className={classNames(className, styles.image, look.highlighted && styles.highlighted)}
      src={picture.hasFailed ? standIn : source}
      alt={alt}
      draggable={false}
      data-winning-card={look.isWinning}
      style={{ width: resolveWidth(look), ...(look.tiny && { borderRadius: 0 }), ...look.style }}
      onError={isBackShown ? back.markAsFailed : picture.markAsFailed}
    />
  );
}

function CardText({ card, deck, style }: DeckCardProps) {
  const code = normalizeCardCode(card);
  const rank = code.slice(0, -1);
  if (deck.face.kind === 'image-set' && isValidCardCode(code)) {
    const suit = code.slice(-1) as Suit;
    const { suitColors, fontFamily } = deck.face.microStyle;
    return (
      <span className={styles.micro} style={{ color: suitColors[suit], fontFamily, ...style }}>
        {rank}
        <SuitGlyph suit={suit} color={suitColors[suit]} className={styles.suit} />
      </span>
    );
  }
  const color = /[HD]$/.test(code) ? '#ff0000' : '#000000';
  return (
    <span className={styles.micro} style={{ color, ...style }}>
      {rank}
      <img className={styles.suit} src={resolveSuitImageSource(code)} alt="" />
    </span>
  );
}

type DeckCardProps = PlayingCardProps & { deck: CardDeck };

/** After a failure the picture is tried again, and shown as soon as it comes. */
function useImageFailure(source: string): { hasFailed: boolean; markAsFailed: () => void } {
  const { document } = useWindowContext();
  const [failedSource, setFailedSource] = useState<string | null>(null);
  const hasFailed = failedSource === source;

  useEffect(() => {
    if (!hasFailed) return undefined;
    let isWaiting = true;
    const loadImage = (address: string): Promise<void> => {
      const image = document.createElement('img');
      image.src = address;
      return image.decode();
    };
    void retryImage(source, loadImage).then((hasCome) => {
      if (isWaiting && hasCome) setFailedSource(null);
    });
    return () => {
      isWaiting = false;
    };
  }, [hasFailed, source, document]);

  return { hasFailed, markAsFailed: () => setFailedSource(source) };
}

function resolveWidth({ size, extraSmall, tiny, small, medium, community, winner }: Partial<PlayingCardProps>) {
  if (size !== undefined) return size;
  if (extraSmall) return 20;
  if (tiny) return 17;
  if (small) return winner ? 80 : 48;
  if (medium) return 'var(--playing-card-medium-width, 40px)';
  return community ? '100%' : 106;
}

/** A style that is written out in its place is a new record each time, with the same values. */
function haveSameLook(before: PlayingCardProps, after: PlayingCardProps): boolean {
  const { style: styleBefore = {}, ...propsBefore } = before;
  const { style: styleAfter = {}, ...propsAfter } = after;
  return haveSameFields(propsBefore, propsAfter) && haveSameFields(styleBefore, styleAfter);
}
