import { isMobileLayout } from '../../ui/isMobileLayout';
import { lazyPart } from '../../ui/lazyPart';
import { useAppState, useInteractionHandler } from '../AppShellContext';
import { TournamentsStandIn } from './standIns';

const DesktopSchedule = lazyPart(() => import('../../tournaments/schedule/desktop/DesktopTournamentLobby'));
const ComingSoon = lazyPart(() => import('../../tournaments/schedule/desktop/comingSoon/DesktopMttLobby'));

export const TournamentScheduleSection = isMobileLayout ? TournamentsStandIn : DesktopScheduleSection;
/** Telephones have one schedule for both. */
export const TexasTournamentsSection = isMobileLayout ? TournamentsStandIn : ComingSoon;

function DesktopScheduleSection() {
  const userState = useAppState(({ user }) => user);
  return <DesktopSchedule userState={userState} interactionHandler={useInteractionHandler()} />;
}
