/*
 * Shows one fact at a time in a box and moves through a fixed list of text keys for as long as it
 * is mounted. The hook below owns both timers and hands back an index and a visibility flag. The
 * component turns the index into a translated text and the flag into a `data-hidden` attribute for
 * the stylesheet.
 */
import { useEffect, useState } from 'react';
import { useTexts } from '../../i18n';
import styles from './DidYouKnow.module.css';

const factKeys = ['Login:facts.tilt', 'Login:facts.televised', 'Login:facts.deadMansHand'];

const FACT_MS = 30_000;
/**
 * How long a fact stays marked as hidden before its successor takes the place, so the text changes
 * out of sight.
 */
const FADE_MS = 500;

/** Something to read beside the form, another every half minute. */
export function DidYouKnow() {
  const t = useTexts('Login');
  const { index, isVisible } = useRotation(factKeys.length);
  // The translators write line breaks as markup; nothing else in the text is taken for any.
  const lines = t(factKeys[index]!).split(/<br\s*\/?>/i);
  return (
    <aside className={styles.box}>
      <img className={styles.badge} src="images/login/did-you-know.svg" alt={t('Login:didYouKnow')} draggable={false} />
      <h2 className={styles.title}>{t('Login:didYouKnow')}</h2>
      <div className={styles.fact} data-hidden={!isVisible || undefined}>
        {lines.map((line) => (
          <p key={line}>{line.trim()}</p>
        ))}
      </div>
    </aside>
  );
}

function useRotation(length: number): { index: number; isVisible: boolean } {
  const [index, setIndex] = useState(0);
  const [isVisible, setVisible] = useState(true);
  useEffect(() => {
    // Unset until the first tick of the interval; `clearTimeout` ignores undefined, so an early
    // unmount does no harm.
    let fade: ReturnType<typeof setTimeout>;
    const rotation = setInterval(() => {
      setVisible(false);
      fade = setTimeout(() => {
        // The updater form is needed because the effect doesn't run again when the index changes.
        // With three facts the index goes 0, 1, 2 and back to 0.
        setIndex((current) => (current + 1) % length);
        setVisible(true);
      }, FADE_MS);
    }, FACT_MS);
    return () => {
      clearInterval(rotation);
      clearTimeout(fade);
    };
  }, [length]);
  return { index, isVisible };
}
