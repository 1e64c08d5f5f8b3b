import styles from './AppearanceMenu.module.css';
import { sanitizeSwatchColor } from './sanitizeSwatchColor';

const MOST_STRIPES = 3;

interface AppearanceSwatchProps {
  swatch: string | readonly string[] | undefined;
  fallback: string;
  /** The attribute by which it is found from outside. */
  marker: `data-${string}`;
}

/** The colours of a look, side by side. */
export function AppearanceSwatch({ swatch, fallback, marker }: AppearanceSwatchProps) {
  const colors = [swatch]
    .flat()
    .map(sanitizeSwatchColor)
    .filter((color) => color !== null);
  const stripes = colors.length > 0 ? colors.slice(0, MOST_STRIPES) : [sanitizeSwatchColor(fallback) ?? 'transparent'];
  return (
    <span className={styles.swatch} {...{ [marker]: 'true' }}>
      {stripes.map((background, index) => (
        // Two stripes may share a colour.
        <i key={index} style={{ background }} />
      ))}
    </span>
  );
}
