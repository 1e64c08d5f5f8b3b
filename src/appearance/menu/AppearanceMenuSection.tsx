/*
 * Draws one section of the menu: a title that folds its rows and, while unfolded, a row for each
 * look. Rows have the role menuitemradio and titles menuitem: MenuKeys finds both by the shared
 * beginning, and the menu tells a choice from a fold by the difference. Both have tabIndex -1, so
 * the focus moves among them by script. A folded section has no rows in the page, which keeps them
 * out of the arrow keys and the letter search too.
 */
import Check from 'lucide-react/icons/check';
import ChevronDown from 'lucide-react/icons/chevron-down';
import { memo } from 'react';
import { useTexts } from '../../i18n';
import styles from './AppearanceMenu.module.css';
import type { AppearanceSectionKey } from './appearanceMenuModes';
import type { AppearanceOption, AppearanceSection } from './appearanceSections';
import { AppearanceSwatch } from './AppearanceSwatch';
import { describeLook } from './describeLook';

interface AppearanceMenuSectionProps {
  section: AppearanceSection;
  isExpanded: boolean;
  onToggle: (key: AppearanceSectionKey) => void;
}

/** Entries under a title that folds them away. */
export function AppearanceMenuSection({ section, isExpanded, onToggle }: AppearanceMenuSectionProps) {
  const t = useTexts('Appearance');
  const { key, label, options, chosenName, onSelect } = section;
  const title = t(`Appearance:sections.${key}`);
  return (
    <div className={styles.section} role="group" aria-label={title}>
      <button
        type="button"
        role="menuitem"
        tabIndex={-1}
        className={styles.heading}
        aria-expanded={isExpanded}
        data-game-room-appearance-section={label}
        onClick={() => onToggle(key)}
      >
        {title}
        <ChevronDown aria-hidden />
      </button>
      {isExpanded &&
        options.map(({ name, displayName, swatch, icon }) => (
          <Option
            key={name}
            name={name}
            displayName={describeLook(displayName, t)}
            swatch={swatch}
            icon={icon}
            isChosen={name === chosenName}
            optionMarker={section.optionMarker}
            swatchMarker={section.swatchMarker}
            fallbackSwatch={section.fallbackSwatch}
            onSelect={onSelect}
          />
        ))}
    </div>
  );
}

interface OptionProps
  extends AppearanceOption, Pick<AppearanceSection, 'optionMarker' | 'swatchMarker' | 'fallbackSwatch' | 'onSelect'> {
  isChosen: boolean;
}

/**
 * Drawn again only when a prop changes, so a new choice touches just the row that loses its check
 * and the row that gains it. That holds as long as swatch, icon and onSelect stay the same
 * objects; a handler made afresh on each render would redraw the whole section.
 */
const Option = memo(function Option(props: OptionProps) {
  const { name, displayName, icon: Icon, isChosen, onSelect } = props;
  return (
    <button
      type="button"
      role="menuitemradio"
      tabIndex={-1}
      className={styles.option}
      aria-checked={isChosen}
      title={displayName}
      {...{ [props.optionMarker]: name }}
      onClick={() => onSelect(name)}
    >
      {isChosen ? <Check aria-hidden /> : <Icon aria-hidden />}
      <span className={styles.name}>{displayName}</span>
      <AppearanceSwatch swatch={props.swatch} fallback={props.fallbackSwatch} marker={props.swatchMarker} />
    </button>
  );
});
