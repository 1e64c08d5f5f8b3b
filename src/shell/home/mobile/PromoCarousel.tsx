/*
 * Shows one promotional slide at a time and moves on by a timer. The hook owns the index of the
 * current slide and the ref to the box, which it searches for keyboard focus before moving on. All
 * slides stay mounted, and the index only decides which one can be used. A press leads either to a
 * page of the operator's site or to the tournament section of the app.
 */
import { useEffect, useRef, useState } from 'react';
import { AppSection } from '../../../core/model/AppSection';
import { useTexts } from '../../../i18n';
import { MarkedText } from '../../../ui/MarkedText';
import { useInteractionHandler } from '../../AppShellContext';
import { openSitePage } from '../../header/openSitePage';
import { breakLineBefore } from './breakLineBefore';
import styles from './PromoCarousel.module.css';

interface Slide {
  /**
   * Serves as React key, as data-slide for the style sheet and as part of the picture's file name:
   * vegas gives hero-promo-background-vegas-mobile.webp. A new slide needs a unique name and a
   * picture to match.
   */
  name: string;
  titleKey: string;
  labelKey: string;
  /**
   * File names in images/lobby without their ending. They are also the React keys within a slide,
   * so the two must differ.
   */
  icons: readonly [string, string];
  /** Of the operator's site; without one the slide leads to the tournaments. */
  sitePath?: string;
}

const slides: readonly Slide[] = [
  {
    name: 'freerolls',
    titleKey: 'DesktopHomeLobby:promo.freerollsEveryHour',
    labelKey: 'DesktopHomeLobby:promo.keepPlaying',
    icons: ['lightning', 'trophy-hero'],
  },
  {
    name: 'schedule',
    titleKey: 'DesktopHomeLobby:promo.mttSchedule',
    labelKey: 'DesktopHomeLobby:promo.hugePrizes',
    icons: ['dollar', 'trophy-hero'],
    sitePath: '/poker-schedule',
  },
  {
    name: 'vegas',
    titleKey: 'DesktopHomeLobby:promo.winYourWay',
    labelKey: 'DesktopHomeLobby:promo.velmoraVegas',
    icons: ['velmora', 'crown'],
    sitePath: '/poker-schedule',
  },
];

const SLIDE_MS = 10_000;

/** What the house is proud of, one after the other. */
export function PromoCarousel() {
  const { setSection } = useInteractionHandler();
  const { box, currentPromoSlide } = usePromoCarousel();
  const open = ({ sitePath }: Slide): void => {
    if (sitePath) openSitePage(sitePath);
    else setSection(AppSection.LOBBY_TOURNAMENT);
  };
  return (
    <div ref={box} className={styles.carousel}>
      {slides.map((slide, index) => (
        <PromoSlide key={slide.name} slide={slide} isShown={index === currentPromoSlide} onOpen={() => open(slide)} />
      ))}
    </div>
  );
}

/**
 * A slide that isn't shown is inert: it takes neither focus nor clicks and is hidden from screen
 * readers, although it remains in the page.
 */
function PromoSlide({ slide, isShown, onOpen }: { slide: Slide; isShown: boolean; onOpen: () => void }) {
  const t = useTexts('DesktopHomeLobby');
  const { icons, labelKey, name, titleKey } = slide;
  // The title breaks before its first " TO ", in capitals: "PLAY TO WIN" becomes "PLAY<br>TO WIN".
  // A title without these words stays in one piece.
  return (
    <button type="button" className={styles.slide} data-slide={name} inert={!isShown} onClick={onOpen}>
      <img
        className={styles.picture}
        src={`images/lobby/hero-promo-background-${name}-mobile.webp`}
        alt=""
        draggable={false}
      />
      <MarkedText className={styles.title} text={breakLineBefore(t(titleKey), ' TO ')} />
      <span className={styles.labels}>
        {icons.map((icon) => (
          <span key={icon} className={styles.icon}>
            <img src={`images/lobby/${icon}.svg`} alt="" width={16} height={16} draggable={false} />
          </span>
        ))}
        <span className={styles.label}>{t(labelKey)}</span>
      </span>
    </button>
  );
}

/** Waits on the slide that somebody has reached with the keyboard. */
function usePromoCarousel() {
  const box = useRef<HTMLDivElement>(null);
  const [currentPromoSlide, setCurrentPromoSlide] = useState(0);
  useEffect(() => {
    const showNext = (): void => {
      // The turn is skipped, not put off: after the focus has gone, the slide stays until the next
      // tick, up to ten seconds later.
      if (box.current?.querySelector(':focus-visible')) return;
      // The effect runs once, so a directly read index would remain 0 for good; the updater gets
      // the present one. The remainder leads from the last slide to the first: with three slides,
      // index 2 gives 3 % 3 = 0.
      setCurrentPromoSlide((current) => (current + 1) % slides.length);
    };
    const promoCarouselTimer = setInterval(showNext, SLIDE_MS);
    // Without this the timer would go on after the carousel has left the page.
    return () => clearInterval(promoCarouselTimer);
  }, []);
  return { box, currentPromoSlide };
}
