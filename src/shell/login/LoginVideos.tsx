/*
 * Provides the two decorative videos of the sign-in page and the random choice of a mascot. Both
 * components ask the same preference hook and fall back to the still picture that otherwise serves
 * as the video's poster. They are muted, since browsers commonly block autoplay with sound, and
 * hidden from assistive technology.
 */
import { useMediaQueryMatch } from '../../ui/useMediaQueryMatch';
import { usePreferStaticMedia } from './usePreferStaticMedia';
import styles from './LoginVideos.module.css';

const FOLDER = 'images/login';

/** Fills the page. `onCanPlay` also comes when the video can't be loaded, for whatever waits behind it. */
export function LoginBackgroundVideo({ onCanPlay }: { onCanPlay: () => void }) {
  const isStill = usePreferStaticMedia();
  const layout = useMediaQueryMatch('(max-width: 768px)') ? 'mobile' : 'desktop';
  const placeholder = `${FOLDER}/${layout}-placeholder.webp`;
  // `onCanPlay` isn't called on this path.
  if (isStill) return <img className={styles.background} src={placeholder} alt="" draggable={false} aria-hidden />;
  // The key gives each layout its own element, so crossing 768 pixels starts afresh with the other
  // file.
  return (
    <video
      key={layout}
      className={styles.background}
      src={`${FOLDER}/${layout}-video.webm`}
      poster={placeholder}
      preload="auto"
      autoPlay
      muted
      loop
      playsInline
      aria-hidden
      tabIndex={-1}
      onCanPlay={onCanPlay}
      onError={onCanPlay}
    />
  );
}

interface LoginMascotVideoProps {
  video: string;
  placeholder: string;
  /** False: the still picture holds its place. */
  loadVideo: boolean;
}

export function LoginMascotVideo({ video, placeholder, loadVideo }: LoginMascotVideoProps) {
  const isStill = usePreferStaticMedia();
  const hasRoom = useMediaQueryMatch('(min-width: 900px)');
  // Below 900 pixels nothing is rendered, so neither the video nor its picture is requested.
  if (!hasRoom) return null;
  if (isStill) return <img className={styles.mascot} src={placeholder} alt="" draggable={false} aria-hidden />;
  // Without a `src` the element shows its poster and loads no video.
  return (
    <video
      className={styles.mascot}
      src={loadVideo ? video : undefined}
      poster={placeholder}
      preload="auto"
      autoPlay
      muted
      loop
      playsInline
      aria-hidden
      tabIndex={-1}
    />
  );
}

export interface Mascot {
  video: string;
  placeholder: string;
}

const mascots: readonly Mascot[] = ['black', 'white', 'pink'].map((colour) => ({
  video: `${FOLDER}/mascot-${colour}-video.webm`,
  placeholder: `${FOLDER}/mascot-${colour}-placeholder.webp`,
}));

export function drawMascot(): Mascot {
  // `Math.random` stays below 1, so the index stays in range: 0.99 times 3 is 2.97, which gives 2.
  // The assertion rests on the list not being empty.
  return mascots[Math.floor(Math.random() * mascots.length)]!;
}
