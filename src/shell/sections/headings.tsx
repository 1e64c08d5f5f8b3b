import { useTexts } from '../../i18n';
import page from '../FullPage.module.css';

function ComingSoon({ textKey }: { textKey: string }) {
  const t = useTexts();
  return <SectionHeading>{t(textKey)}</SectionHeading>;
}

function SectionHeading({ children }: { children: string }) {
  return (
    <div className={page.page}>
      <h1 className={page.title}>{children}</h1>
    </div>
  );
}

export const BettingSection = () => <ComingSoon textKey="comingSoon.betting" />;
export const GamesSection = () => <ComingSoon textKey="comingSoon.games" />;
export const SpinsSection = () => <ComingSoon textKey="comingSoon.spins" />;
export const ErrorSection = () => <SectionHeading>Error</SectionHeading>;
