import { Suspense, useEffect, useState } from 'react';
import { useTexts } from '../../i18n';
import { lazyPart } from '../../ui/lazyPart';
import { MaintenanceRobot } from './MaintenanceRobot';
import { nextPokerFactIndex, pokerFactAt, reconnectPokerFacts, type PokerFact } from './pokerFacts';
import { ReconnectingStatus } from './ReconnectingStatus';
import styles from './MaintenancePage.module.css';

interface MaintenancePageProps {
  reason?: 'server-unavailable' | 'scheduled';
}

const FACT_MS = 8000;

/** The page's server may be as far away as the game's; then the chips are missing, and nothing else. */
const ChipStack = lazyPart<{ amount: number; chipWidth: number }>(
  () => import('../../table/chips/ChipStack'),
  () => null,
);

const chips = [
  { place: styles.leftRack, amount: 14_500, chipWidth: 21 },
  { place: styles.leftStack, amount: 5, chipWidth: 19 },
  { place: styles.rightStack, amount: 25, chipWidth: 19 },
  { place: styles.rightRack, amount: 178_000, chipWidth: 21 },
];

/** Stands in for the whole client while the server can't be reached. It ends by itself, so it asks for nothing. */
export function MaintenancePage({ reason = 'scheduled' }: MaintenancePageProps) {
  const isReconnecting = reason === 'server-unavailable';
  const fact = usePokerFact(isReconnecting);
  return (
    <main className={styles.page} data-maintenance-reason={reason}>
      <img className={styles.wordmark} src="images/logo.svg" alt="Velmora" draggable={false} />
      {isReconnecting && <FactCard fact={fact} />}
      <div className={styles.stage}>
        <MaintenanceRobot />
        <div aria-hidden>
          {chips.map(({ place, amount, chipWidth }) => (
            <span key={amount} className={place}>
              <Suspense>
                <ChipStack amount={amount} chipWidth={chipWidth} />
              </Suspense>
            </span>
          ))}
        </div>
      </div>
      {isReconnecting ? <ReconnectingStatus /> : <MaintenanceStatus />}
    </main>
  );
}

function FactCard({ fact }: { fact: PokerFact }) {
  const t = useTexts('Login');
  return (
    <section
      key={fact.id}
      className={styles.fact}
      aria-label={t('Login:reconnecting.label')}
      aria-live="off"
      data-poker-reconnect-message={fact.id}
      data-poker-reconnect-kind={fact.kind}
    >
      <p className={styles.kind}>{t(`Login:reconnecting.kinds.${fact.kind}`)}</p>
      <p>{t(fact.textKey)}</p>
    </section>
  );
}

function MaintenanceStatus() {
  const t = useTexts('Login');
  return (
    <div className={styles.maintenance}>
      <p className={styles.pill}>
        <span className={styles.pulse} aria-hidden />
        {t('Login:reconnecting.inProgress')}
      </p>
      <h1>{t('Login:reconnecting.title')}</h1>
      <p>{t('Login:reconnecting.text')}</p>
    </div>
  );
}

/** Starts anywhere in the list, so that short outages do not always tell the same. */
function usePokerFact(isRotating: boolean): PokerFact {
  const [index, setIndex] = useState(() => Math.floor(Math.random() * reconnectPokerFacts.length));
  useEffect(() => {
    if (!isRotating) return;
    const rotation = setInterval(() => setIndex((current) => nextPokerFactIndex(current)), FACT_MS);
    return () => clearInterval(rotation);
  }, [isRotating]);
  return pokerFactAt(index);
}
