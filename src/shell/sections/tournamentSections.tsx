import { useTexts } from '../../i18n';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { lazyPart } from '../../ui/lazyPart';
import { SpokenHeading } from '../../ui/SpokenHeading';
import { useAppState, useInteractionHandler } from '../AppShellContext';

const Schedule = isMobileLayout
  ? lazyPart(() => import('../../tournaments/schedule/mobile/MobileMttLobby'))
  : lazyPart(() => import('../../tournaments/schedule/desktop/DesktopTournamentLobby'));
const ComingSoon = lazyPart(() => import('../../tournaments/schedule/desktop/comingSoon/DesktopMttLobby'));

export function TournamentScheduleSection() {
  const t = useTexts('Tournament');
  const userState = useAppState(({ user }) => user);
  return (
    <>
      <SpokenHeading>{t('Tournament:schedule.title')}</SpokenHeading>
      <Schedule userState={userState} interactionHandler={useInteractionHandler()} />
    </>
  );
}

/** Telephones have one schedule for both. */
export const TexasTournamentsSection = isMobileLayout ? TournamentScheduleSection : ComingSoon;
