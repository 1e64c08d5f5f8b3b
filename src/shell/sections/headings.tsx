import { useTexts } from '../../i18n';
import page from '../FullPage.module.css';

function TextHeading({ textKey }: { textKey: string }) {
  const t = useTexts();
  return (
    <div className={page.page}>
      <h1 className={page.title}>{t(textKey)}</h1>
    </div>
  );
}

export const BettingSection = () => <TextHeading textKey="comingSoon.betting" />;
export const GamesSection = () => <TextHeading textKey="comingSoon.games" />;
export const SpinsSection = () => <TextHeading textKey="comingSoon.spins" />;
export const ErrorSection = () => <TextHeading textKey="errors.title" />;
