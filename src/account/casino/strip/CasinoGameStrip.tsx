/*
 * Shows a titled row of casino games, each a picture button with its maker below. The props for
 * looks and errors are split off, and the rest goes as the request to the hook that loads the
 * cards. A spinner, an error box or nothing at all can stand in place of the row. A click goes to
 * the launch hook, whose launchingId marks the busy card.
 */
import type { MouseEvent } from 'react';
import { useTexts } from '../../../i18n';
import { classNames } from '../../../ui/classNames';
import { Spinner } from '../../../ui/Spinner';
import { StatusBox } from '../../../ui/StatusBox';
import { casinoGameCardImageUrl, casinoGameTileImageUrl } from '../data/casinoPictures';
import { useGameLaunch } from '../launch/useGameLaunch';
import type { CasinoGameCard } from './casinoGameCard';
import styles from './CasinoGameStrip.module.css';
import { useCasinoStripGames, type CasinoStripRequest } from './useCasinoStripGames';

interface CasinoGameStripProps extends CasinoStripRequest {
  title?: string;
  /**
   * Takes the tile picture instead of the card picture, for the whole row.
   */
  useAlternativeImage?: boolean;
  /** Of the row, of each game in it, and of each game's picture. */
  containerClassName?: string;
  gameBoxClassName?: string;
  thumbnailClassName?: string;
  showError: (message: string) => void;
}

/** A row of casino games. A tap on one starts it, for money. */
export function CasinoGameStrip({
  title,
  useAlternativeImage = false,
  containerClassName,
  gameBoxClassName,
  thumbnailClassName,
  showError,
  ...request
}: CasinoGameStripProps) {
  const t = useTexts('Casino');
  const { cards, error, isLoading } = useCasinoStripGames(request);
  const { launchingId, launch } = useGameLaunch(showError);
  // The early returns follow after the hooks, which must run in the same order in each render.
  if (isLoading) {
    return (
      <p className={styles.loading}>
        <Spinner size={18} />
        {t('Casino:lobby.loadingGames')}
      </p>
    );
  }
  // Tested before the empty list: a request that failed without data has no cards either, and its
  // error would go unseen.
  if (error) return <StatusBox severity="error">{error.message}</StatusBox>;
  if (cards.length === 0) return null;

  const play = (event: MouseEvent, card: CasinoGameCard): void => {
    // Keeps the click from handlers on elements around the strip.
    event.stopPropagation();
    // The button isn't disabled while its game starts, so this test is what ignores a second
    // click. Other cards can still be clicked meanwhile.
    if (card.id !== launchingId) launch(card, false);
  };
  return (
    <section aria-label={title}>
      <h2 className={styles.title}>{title}</h2>
      <div className={containerClassName}>
        {cards.map((card) => (
          <div key={card.id} className={classNames(styles.game, gameBoxClassName)}>
            <button
              type="button"
              className={classNames(styles.thumbnail, thumbnailClassName)}
              aria-label={card.title ?? undefined}
              aria-busy={card.id === launchingId}
              onClick={(event) => play(event, card)}
            >
              <img
                src={useAlternativeImage ? casinoGameTileImageUrl(card) : casinoGameCardImageUrl(card)}
                alt=""
                loading="lazy"
                decoding="async"
                draggable={false}
              />
              {card.id === launchingId && <Spinner size={24} />}
            </button>
            <Caption card={card} />
          </div>
        ))}
      </div>
    </section>
  );
}

/**
 * The icon's alternative text is the maker's name, or a general word if the name is null. With
 * neither icon nor name the paragraph stays, but empty.
 */
function Caption({ card: { providerIconUrl, providerName } }: { card: CasinoGameCard }) {
  const t = useTexts('Casino');
  return (
    <p className={styles.caption}>
      {providerIconUrl && (
        <img src={providerIconUrl} alt={providerName ?? t('Casino:lobby.provider')} height={13} draggable={false} />
      )}
      {providerName}
    </p>
  );
}
