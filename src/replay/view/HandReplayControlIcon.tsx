/*
 * Draws the small pictures of the control bar as inline SVG. A name picks a drawing from one
 * table, and its filled part is painted first, with the outlines over it. Both take the colour of
 * the surrounding text through currentColor. The picture is hidden from screen readers, so the
 * button around it has to carry the label.
 */
import { findByName } from '../../protocol/values';

/**
 * Either part may be missing, and some icons have both: volumeOn is a filled speaker with two
 * outlined waves.
 */
interface IconDrawing {
  /** Outlines, drawn with a round pen. */
  lines?: string;
  filled?: string;
}

/**
 * Shared by both volume icons, so that the speaker stays in place when the sound is switched and
 * only the signs beside it change.
 */
const SPEAKER = 'M12 4.2v15.6a.7.7 0 0 1-1.2.5L6.5 16H3.2a1 1 0 0 1-1-1V9a1 1 0 0 1 1-1h3.3l4.3-4.3a.7.7 0 0 1 1.2.5Z';

/** On a grid of 24 by 24. */
const icons = {
  play: { filled: 'M7 4.6v14.8a1.2 1.2 0 0 0 1.8 1L20.9 13a1.2 1.2 0 0 0 0-2L8.8 3.6a1.2 1.2 0 0 0-1.8 1Z' },
  pause: {
    filled:
      'M6.5 4h2.8a1 1 0 0 1 1 1v14a1 1 0 0 1-1 1H6.5a1 1 0 0 1-1-1V5a1 1 0 0 1 1-1Zm8.2 0h2.8a1 1 0 0 1 1 1v14a1 1 0 0 1-1 1h-2.8a1 1 0 0 1-1-1V5a1 1 0 0 1 1-1Z',
  },
  previous: { lines: 'M15 5l-7 7 7 7' },
  next: { lines: 'M9 5l7 7-7 7' },
  restart: { lines: 'M3.5 3.5V9H9M4.2 8.7A8.7 8.7 0 1 1 3.3 12.5' },
  loop: {
    lines: 'M17.5 2.5L21 6l-3.5 3.5M3 11.5V10a4 4 0 0 1 4-4h13.5M6.5 21.5L3 18l3.5-3.5M21 12.5V14a4 4 0 0 1-4 4H3.5',
  },
  volumeOn: { filled: SPEAKER, lines: 'M15.5 8.7a4.7 4.7 0 0 1 0 6.6M18.6 5.6a9 9 0 0 1 0 12.8' },
  volumeOff: { filled: SPEAKER, lines: 'M16 9.2l5.6 5.6M21.6 9.2L16 14.8' },
  autoplay: {
    filled: 'M10 8.8v6.4a.6.6 0 0 0 .9.5l5.1-3.2a.6.6 0 0 0 0-1l-5.1-3.2a.6.6 0 0 0-.9.5Z',
    lines:
      'M3.5 10.5A8.8 8.8 0 0 1 19 6.6L20.5 8.5M20.8 3.8v4.7h-4.7M20.5 13.5A8.8 8.8 0 0 1 5 17.4L3.5 15.5M3.2 20.2v-4.7h4.7',
  },
  fullscreen: { lines: 'M8.5 3.5h-5v5M15.5 3.5h5v5M20.5 15.5v5h-5M8.5 20.5h-5v-5' },
  fullscreenExit: { lines: 'M3.5 8.5h5v-5M20.5 8.5h-5v-5M15.5 20.5v-5h5M3.5 15.5h5v5' },
} satisfies Record<string, IconDrawing>;

/**
 * Follows the keys of the table, which "satisfies" keeps as literals: an icon added there is a
 * valid name here.
 */
export type HandReplayControlIconName = keyof typeof icons;

interface HandReplayControlIconProps {
  name: HandReplayControlIconName;
  className?: string;
}

export function HandReplayControlIcon({ name, className }: HandReplayControlIconProps) {
  // The wider type lets both parts be read, though single entries lack one. A name without a
  // drawing renders nothing.
  const icon: IconDrawing | undefined = findByName(icons, name);
  if (!icon) return null;
  return (
    <svg
      className={className}
      viewBox="0 0 24 24"
      fill="none"
      aria-hidden="true"
      focusable="false"
      data-hand-replay-control-icon={name}
    >
      {icon.filled && <path fill="currentColor" d={icon.filled} />}
      {icon.lines && (
        <path stroke="currentColor" strokeWidth="2" strokeLinecap="round" strokeLinejoin="round" d={icon.lines} />
      )}
    </svg>
  );
}
