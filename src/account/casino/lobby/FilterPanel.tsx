/*
 * Shows the lobby's search field and two pickers, one for providers and one for categories. It
 * keeps no state of its own: values come from the filters object, and each change goes back
 * through that object's setters. Both pickers take the same props, so the layout alone decides
 * whether they are open lists of checkboxes or menus. In either form the chosen options are moved
 * to the front.
 */
import Search from 'lucide-react/icons/search';
import X from 'lucide-react/icons/x';
import { useTexts } from '../../../i18n';
import { Checkbox } from '../../../ui/Checkbox';
import { IconButton } from '../../../ui/IconButton';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import { MultiSelect } from '../../../ui/MultiSelect';
import { TextField } from '../../../ui/TextField';
import styles from './FilterPanel.module.css';
import { putChosenFirst, type GroupOption } from './groupOptions';
import type { CasinoLobbyFilters } from './useCasinoLobbyFilters';

interface FilterPanelProps {
  filters: CasinoLobbyFilters;
  providers: readonly GroupOption[];
  categories: readonly GroupOption[];
  isLoading: boolean;
}

/** Beside the games; on a telephone above them. */
export function FilterPanel({ filters, providers, categories, isLoading }: FilterPanelProps) {
  const t = useTexts('Casino');
  // The two components are interchangeable here because both accept GroupPickerProps;
  // isMobileLayout is a plain value, so no hook is involved.
  const Picker = isMobileLayout ? GroupMenu : GroupList;
  return (
    <aside className={styles.panel} data-mobile={isMobileLayout || undefined}>
      <SearchField text={filters.searchInput} onChange={filters.setSearchInput} />
      <Picker
        label={t('Casino:lobby.providers')}
        options={providers}
        chosenIds={filters.providerIds}
        onChange={filters.setProviderIds}
        isLoading={false}
      />
      <Picker
        label={t('Casino:lobby.categories')}
        options={categories}
        chosenIds={filters.categoryIds}
        onChange={filters.setCategoryIds}
        isLoading={isLoading}
      />
    </aside>
  );
}

function SearchField({ text, onChange }: { text: string; onChange: (text: string) => void }) {
  const t = useTexts('Casino');
  // Clearing goes through the same onChange as typing, with an empty text. The button is passed on
  // only in the mobile layout and only while there is text to clear.
  const clear = (
    <IconButton label={t('Casino:lobby.clearSearch')} size="small" onClick={() => onChange('')}>
      <X />
    </IconButton>
  );
  return (
    <TextField
      label={t('Casino:lobby.searchGames')}
      hideLabel
      className={styles.search}
      placeholder={t('Casino:lobby.searchGames')}
      value={text}
      onChange={(event) => onChange(event.target.value)}
      start={<Search aria-hidden />}
      end={isMobileLayout && text !== '' && clear}
      autoComplete="off"
      enterKeyHint="search"
    />
  );
}

interface GroupPickerProps {
  label: string;
  options: readonly GroupOption[];
  chosenIds: readonly string[];
  onChange: (ids: string[]) => void;
  isLoading: boolean;
}

function GroupList({ label, options, chosenIds, onChange }: GroupPickerProps) {
  // Builds a new array and leaves chosenIds untouched. With a and b chosen, toggling a gives only
  // b, while toggling c gives a, b, c.
  const toggle = (id: string): void =>
    onChange(chosenIds.includes(id) ? chosenIds.filter((chosen) => chosen !== id) : [...chosenIds, id]);
  return (
    <fieldset className={styles.group}>
      <legend className={styles.label}>{label}</legend>
      <ul className={styles.list}>
        {putChosenFirst(options, chosenIds).map((option) => (
          <li key={option.id}>
            <Checkbox
              className={styles.option}
              checked={chosenIds.includes(option.id)}
              onChange={() => toggle(option.id)}
            >
              <Badge option={option} />
              <span className={styles.name}>{option.name}</span>
            </Checkbox>
          </li>
        ))}
      </ul>
    </fieldset>
  );
}

/** Of what is chosen, so much is shown on the closed menu. */
const MOST_SHOWN = 2;

/**
 * Here MultiSelect hands over the complete new selection, so unlike the list this needs no toggle
 * of its own.
 */
function GroupMenu({ label, options, chosenIds, onChange, isLoading }: GroupPickerProps) {
  // Filtering the options gives the chosen ones in the order of the options, not in that of
  // choosing, and passes over ids that have no option, as while the options are still loading.
  // With three chosen, the closed menu shows the first two.
  const chosen = options.filter(({ id }) => chosenIds.includes(id));
  return (
    <MultiSelect
      label={label}
      options={putChosenFirst(options, chosenIds).map((option) => ({
        value: option.id,
        label: option.name,
        icon: <Badge option={option} />,
      }))}
      values={chosenIds}
      onChange={onChange}
      isLoading={isLoading}
    >
      <span className={styles.chosen}>
        {chosen
          .slice(0, MOST_SHOWN)
          .map(({ id, icon, name }) =>
            icon ? <img key={id} src={icon} alt={name} height={16} /> : <span key={id}>{name}</span>,
          )}
      </span>
    </MultiSelect>
  );
}

/**
 * The picture has an empty alt text because both pickers give the option's name besides. Without
 * an icon the name itself fills the badge.
 */
function Badge({ option: { icon, name } }: { option: GroupOption }) {
  return <span className={styles.badge}>{icon ? <img src={icon} alt="" loading="lazy" /> : name}</span>;
}
