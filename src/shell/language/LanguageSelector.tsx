/*
 * Lets the player choose a language from a searchable menu, opened by a flag button or by a
 * control that the caller builds. The current language decides the flag, the name and the selected
 * entry. A choice is loaded through `changeLanguage`, and a caller with a settings manager has its
 * code passed on there.
 */
import Languages from 'lucide-react/icons/languages';
import type { ReactElement, ReactNode } from 'react';
import type { UserSettingsManager } from '../../core/controller/UserSettingsManager';
import { changeLanguage, getCurrentLanguage, supportedLanguages, useTexts } from '../../i18n';
import { SearchMenu, type SearchMenuItem } from '../../ui/SearchMenu';
import { useInteractionHandler } from '../AppShellContext';
import styles from './LanguageSelector.module.css';

interface LanguageSelectorProps {
  /** Absent: the choice stays in this browser. */
  userSettingsManager?: Pick<UserSettingsManager, 'updateSetting'>;
  /** Another control than the flag alone, from the language's flag and name. */
  children?: (flag: ReactNode, name: string) => ReactElement;
}

/**
 * Built once for the module, so every selector and every render shares the same list.
 */
const items: readonly SearchMenuItem[] = supportedLanguages.map(({ code, name, flag }) => ({
  value: code,
  label: name,
  icon: <Flag country={flag} />,
}));

export function LanguageSelector({ userSettingsManager, children }: LanguageSelectorProps) {
  const t = useTexts('common', 'Login');
  // Undefined when the current code isn't among the supported ones. Then a general icon stands in
  // for the flag, the word for language replaces the name, and no entry is selected.
  const current = supportedLanguages.find(({ code }) => code === getCurrentLanguage());
  const flag = current ? <Flag country={current.flag} /> : <Languages aria-hidden />;
  const { tell } = useInteractionHandler();

  const choose = async (code: string): Promise<void> => {
    try {
      await changeLanguage(code);
    } catch (error) {
      console.error('Failed to change language:', error);
      // `changeLanguage` may reject, and the player is told so here, as the menu itself gets no
      // error from `choose`.
      tell({ message: t('languageNotLoaded'), variant: 'error', urgency: 'important' });
    }
    userSettingsManager?.updateSetting('language', code, { immediate: true });
  };

  // The button needs its label because the flag inside has an empty `alt` and gives it no name.
  const icon = (
    <button type="button" className={styles.icon} aria-label={t('language')}>
      {flag}
    </button>
  );

  return (
    <SearchMenu
      trigger={children?.(flag, current?.name ?? t('language')) ?? icon}
      label={t('language')}
      items={items}
      value={current?.code ?? null}
      onChange={choose}
      placeholder={t('Login:languages.search')}
      emptyText={t('Login:languages.none')}
    />
  );
}

/**
 * Expects the country code that names the picture file, not the language code. The picture is
 * decorative: the name stands beside it or in a label.
 */
function Flag({ country }: { country: string }) {
  return <img className={styles.flag} src={`images/flags/${country}.svg`} alt="" draggable={false} />;
}
