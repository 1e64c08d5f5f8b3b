/*
 * Draws the desktop home page's card for a first deposit. Its words come from the DesktopHomeLobby
 * texts, and its button opens the cashier taken from the framed pages context. It shares its
 * stylesheet with the highlighted tournament's card, and the data-offer attribute tells the two
 * apart.
 */
import Wallet from 'lucide-react/icons/wallet';
import { useTexts } from '../../../i18n';
import { Button } from '../../../ui/Button';
import { useFramedPages } from '../../framedPages/FramedPagesContext';
import styles from './PromoCard.module.css';

/** What the first deposit brings, and the way to the cashier. */
export function DepositCard() {
  const t = useTexts('DesktopHomeLobby');
  // The button hands the click straight to the cashier's own open, so the card keeps no state
  // about whether the cashier is showing.
  const { cashier } = useFramedPages();
  return (
    <section className={styles.card} data-offer="deposit">
      <header className={styles.header}>
        <span className={styles.badge}>{t('DesktopHomeLobby:depositCard.multiplier')}</span>
      </header>
      <div className={styles.pictures}>
        <img className={styles.graphic} src="images/lobby/home/deposit-graphic.webp" alt="" draggable={false} />
      </div>
      <h3 className={styles.title}>{t('DesktopHomeLobby:depositCard.title')}</h3>
      <p className={styles.subtitle}>{t('DesktopHomeLobby:depositCard.subtitle')}</p>
      <Button fullWidth icon={<Wallet aria-hidden />} className={styles.deposit} onClick={cashier.open}>
        {t('DesktopHomeLobby:depositCard.cta')}
      </Button>
    </section>
  );
}
