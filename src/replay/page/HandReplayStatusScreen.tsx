import { Suspense } from 'react';
import { hasText, useTexts } from '../../i18n';
import styles from './HandReplayStatusScreen.module.css';
import type { HandReplayFailure } from './ParentMessageHandReplaySource';

type HandReplayStatusScreenProps =
  | { state: 'loading'; textKey?: string }
  | { state: 'error'; failure: HandReplayFailure };

/**
 * What the viewer should know, by the failure's code. The others are for who made the hand or the page around it: he
 * reads what that page is told, and in English.
 */
const failureTexts = new Map([
  ['not_embedded', 'HandReplay:failures.notEmbedded'],
  ['source_timeout', 'HandReplay:failures.timeout'],
  ['replay_renderer_failed', 'HandReplay:failures.renderer'],
]);

/** What is seen until there is a replay, or instead of it. It has no words before the texts are there, or can't be had. */
export function HandReplayStatusScreen(props: HandReplayStatusScreenProps) {
  if (props.state === 'loading') return <LoadingScreen textKey={props.textKey} />;
  return (
    <Suspense fallback={<LoadingScreen />}>
      <FailureScreen failure={props.failure} />
    </Suspense>
  );
}

function LoadingScreen({ textKey = 'HandReplay:waiting' }: { textKey?: string }) {
  return (
    <div className={styles.screen} data-hand-replay-state="loading" aria-busy="true">
      <span className={styles.dealing} aria-hidden="true">
        <i />
        <i />
        <i />
      </span>
      <p className={styles.message}>
        <Suspense>
          <LoadingText textKey={textKey} />
        </Suspense>
      </p>
    </div>
  );
}

function LoadingText({ textKey }: { textKey: string }) {
  const t = useTexts('HandReplay');
  return hasText(textKey) && t(textKey);
}

function FailureScreen({ failure }: { failure: HandReplayFailure }) {
  const t = useTexts('HandReplay');
  const titleKey = 'HandReplay:failures.title';
  const textKey = failureTexts.get(failure.code);
  return (
    <div className={styles.screen} data-hand-replay-state="error" role="alert">
      <h1 className={styles.heading}>{hasText(titleKey) ? t(titleKey) : 'Replay unavailable'}</h1>
      {textKey && hasText(textKey) ? (
        <p className={styles.message}>{t(textKey)}</p>
      ) : (
        <p className={styles.details} lang="en">
          {failure.message}
        </p>
      )}
    </div>
  );
}
