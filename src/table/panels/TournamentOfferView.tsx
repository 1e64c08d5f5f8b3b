import { formatWideCountdown } from '../../figures/clock';
import { formatMoney } from '../../figures/money';
import { formatNumber } from '../../figures/numbers';
import { useTexts } from '../../i18n';
import { Button } from '../../ui/Button';
import styles from './TournamentOfferView.module.css';
import type { TournamentOffer } from './useTournamentOffer';

const offerKeys = {
  rebuy: { text: 'reenterQuestion', time: 'expiresIn', accept: 'accept', decline: 'decline' },
  addon: { text: 'available', time: 'offerEndsIn', accept: 'buyAddon', decline: 'skip' },
} as const;

export function OfferText({ offer, currency }: { offer: TournamentOffer; currency: string }) {
  const t = useTexts('BuyInModal');
  const { kind, chips, price, secondsLeft } = offer;
  const values = {
    chips: formatNumber(Math.floor(chips)),
    price: formatMoney(price, { currencyType: 'fiat', currency }),
  };
  return (
    <div className={styles.offer}>
      <p>{t(`BuyInModal:${kind}.${offerKeys[kind].text}`, values)}</p>
      <p className={styles.offerTime}>
        {t(`BuyInModal:${kind}.${offerKeys[kind].time}`, { time: formatWideCountdown(secondsLeft) })}
      </p>
    </div>
  );
}

export function OfferButtons({ offer }: { offer: TournamentOffer }) {
  const { kind, secondsLeft, isPending, answer } = offer;
  const t = useTexts('BuyInModal');
  return (
    <>
      <Button size="large" className={styles.half} disabled={isPending} onClick={() => answer('decline')}>
        {t(`BuyInModal:${kind}.${offerKeys[kind].decline}`)}
      </Button>
      <Button
        variant="primary"
        size="large"
        className={styles.half}
        disabled={secondsLeft === 0}
        busy={isPending}
        onClick={() => answer('accept')}
      >
        {t(`BuyInModal:${kind}.${offerKeys[kind].accept}`)}
      </Button>
    </>
  );
}
