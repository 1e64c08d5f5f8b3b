/*
 * Draws a mat as a box that reaches past its container, with overlays stacked inside and, if the
 * preset has trim, a strip at either end. The preset gives the look and potTraySizes the measures,
 * so one preset serves three table sizes. A preset without paint draws nothing.
 */
import type { CSSProperties } from 'react';
import styles from './PotTray.module.css';
import type { PotTrayOverlay, PotTrayPreset, PotTrayTrim } from './PotTrayPreset';
import { potTraySizes, type PotTraySizes } from './potTraySizes';

interface PotTrayProps {
  preset: PotTrayPreset;
  mobile?: boolean;
  /** All pots are shown as one small amount. */
  microDesktop?: boolean;
}

/** The mat under the pots. It reaches a little beyond the box that holds them. */
export function PotTray({ preset, mobile = false, microDesktop = false }: PotTrayProps) {
  if (!preset.paint) return null;
  const { surface, overlays = [], trim } = preset.paint;
  // Mobile wins when both flags are set.
  const sizes = potTraySizes[mobile ? 'mobile' : microDesktop ? 'microDesktop' : 'desktop'];
  return (
    <div
      aria-hidden
      className={styles.tray}
      style={{
        ...surface,
        inset: `${-sizes.blockOutset}px ${-sizes.inlineOutset}px`,
        borderRadius: sizes.borderRadius,
      }}
      data-poker-pot-tray={preset.name}
      data-poker-pot-tray-surface="true"
    >
      {overlays
        .filter(({ fine }) => !(fine && sizes.dropFineDetail))
        .map((overlay, index) => (
          <div
            key={index}
            className={styles.overlay}
            style={styleOverlay(overlay, sizes)}
            data-poker-pot-tray-overlay={overlay.fine ? 'fine' : 'structural'}
          />
        ))}
      {trim && <Trims trim={trim} width={Math.round(trim.extend * sizes.trimScale)} />}
    </div>
  );
}

function styleOverlay({ style, depth = 1, fine }: PotTrayOverlay, sizes: PotTraySizes): CSSProperties {
  // On desktop, depth 2 gives an inset of 3 * 2 = 6 and a radius of 10 - 6 = 4. Inset and radius
  // come after the preset's style so that it cannot override them, while an opacity of its own
  // beats the one for fine detail.
  const inset = sizes.rimInset * depth;
  return {
    ...(fine && { opacity: sizes.fineDetailOpacity }),
    ...style,
    inset,
    borderRadius: Math.max(2, sizes.borderRadius - inset),
  };
}

/**
 * An extend of 9 arrives as 9 on desktop, 7 on mobile (6.75 rounded) and 0 on microDesktop, where
 * nothing is drawn.
 */
function Trims({ trim, width }: { trim: PotTrayTrim; width: number }) {
  if (width <= 0) return null;
  return (
    <>
      <div className={styles.trimStart} style={{ ...trim.style, width }} data-poker-pot-tray-trim="start" />
      <div className={styles.trimEnd} style={{ ...trim.style, width }} data-poker-pot-tray-trim="end" />
    </>
  );
}
