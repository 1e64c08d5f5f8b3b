import { classNames } from '../ui/classNames';
import styles from './AppearanceLayers.module.css';
import type { PotTrayPreset } from './potTrays';

interface PotTrayProps {
  preset: PotTrayPreset;
  mobile?: boolean;
  /** All pots are shown as one small amount. */
  microDesktop?: boolean;
}

/** The mat under the pots. It reaches a little beyond the box that holds them. */
export function PotTray({ preset, mobile = false, microDesktop = false }: PotTrayProps) {
  if (!preset.paint) return null;
  const layout = mobile ? styles.mobile : microDesktop && styles.microDesktop;
  return (
    <div
      aria-hidden
      className={classNames(styles.potTray, layout)}
      style={preset.paint.surface}
      data-poker-pot-tray={preset.name}
      data-poker-pot-tray-surface="true"
    />
  );
}
