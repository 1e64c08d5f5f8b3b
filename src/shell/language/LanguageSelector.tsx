import ChevronDown from 'lucide-react/icons/chevron-down';
import Languages from 'lucide-react/icons/languages';
import type { UserSettingsManager } from '../../core/controller/UserSettingsManager';
import { changeLanguage, getCurrentLanguage, supportedLanguages, useTexts } from '../../i18n';
import { SearchMenu, type SearchMenuItem } from '../../ui/SearchMenu';
import styles from './LanguageSelector.module.css';

interface LanguageSelectorProps {
  /** "full": a row with the language's name, for menus. */
  variant?: 'icon' | 'full';
  /** Absent: the choice stays in this browser. */
  userSettingsManager?: Pick<UserSettingsManager, 'updateSetting'>;
}

const items: readonly SearchMenuItem[] = supportedLanguages.map(({ code, name, flag }) => ({
  value: code,
  label: name,
  icon: <Flag country={flag} />,
}));

export function LanguageSelector({ variant = 'icon', userSettingsManager }: LanguageSelectorProps) {
  const t = useTexts();
  const current = supportedLanguages.find(({ code }) => code === getCurrentLanguage());
  const flag = current ? <Flag country={current.flag} /> : <Languages aria-hidden />;

  const choose = async (code: string): Promise<void> => {
    try {
      await changeLanguage(code);
    } catch (error) {
      console.error('Failed to change language:', error);
    }
    userSettingsManager?.updateSetting('language', code, { immediate: true });
  };

  const trigger =
    variant === 'icon' ? (
      <button type="button" className={styles.icon} aria-label={t('language')}>
        {flag}
      </button>
    ) : (
      <button type="button" className={styles.full}>
        {flag}
        <span>{current?.name ?? 'Language'}</span>
        <ChevronDown aria-hidden />
      </button>
    );

  return (
    <SearchMenu
      trigger={trigger}
      label={t('language')}
      items={items}
      value={current?.code ?? null}
      onChange={choose}
      placeholder="Search..."
      emptyText="No languages found"
    />
  );
}

function Flag({ country }: { country: string }) {
  return <img className={styles.flag} src={`images/flags/${country}.svg`} alt="" draggable={false} />;
}
