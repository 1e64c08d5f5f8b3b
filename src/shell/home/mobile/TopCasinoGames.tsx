/*
 * Shows a strip of at most seven games from one casino provider, and passes its errors on as
 * messages to the player. The box around the strip is marked as waiting while the list of
 * providers loads.
 */
import { useCallback } from 'react';
import { CasinoGameStrip } from '../../../account/casino/strip/CasinoGameStrip';
import { useCasinoProviders } from '../../../account/casino/data/useCasinoQueries';
import { useTexts } from '../../../i18n';
import { useInteractionHandler } from '../../AppShellContext';
import styles from './TopCasinoGames.module.css';
import row from './SnapRow.module.css';

const PROVIDER_SLUG = 'slotegrator-hacksawgaming';
const MOST_GAMES = 7;

/** One maker's best games. Its place is kept until it is known that there are none. */
export function TopCasinoGames() {
  const t = useTexts('DesktopHomeLobby');
  const { tell } = useInteractionHandler();
  const { isLoading } = useCasinoProviders();
  // Keeps its identity as long as tell does, so the strip doesn't get a new function at each
  // render.
  const showError = useCallback((message: string) => tell({ message, variant: 'error', urgency: 'important' }), [tell]);
  // React would write a false as data-waiting="false", which a selector for the bare attribute
  // still matches. Undefined leaves the attribute out.
  return (
    <div className={styles.place} data-waiting={isLoading || undefined}>
      <CasinoGameStrip
        providerSlug={PROVIDER_SLUG}
        limit={MOST_GAMES}
        title={t('DesktopHomeLobby:sections.hacksawTopGames')}
        containerClassName={row.row}
        gameBoxClassName={styles.game}
        thumbnailClassName={styles.thumbnail}
        showError={showError}
      />
    </div>
  );
}
