import ChevronUp from 'lucide-react/icons/chevron-up';
import { useCashQuickJoin } from '../../cash/context/CashQuickJoinContext';
import { useTexts } from '../../i18n';
import { FundingNoticeLine } from '../../lobbies/FundingNoticeLine';
import { Button } from '../../ui/Button';
import { useAppState, useInteractionHandler, useShellState } from '../AppShellContext';
import page from '../FullPage.module.css';
import { GameRoomHost } from '../windows/GameRoomHost';
import styles from './SingleRoomView.module.css';

const shownTypes = ['aof', 'texas'];

/** One joined table in the main window. */
export default function SingleRoomView() {
  const room = useAppState(({ joinedRooms, user }) =>
    joinedRooms.find(({ roomId }) => roomId === user.singleViewRoomId),
  );
  const isDetached = useShellState(
    ({ detachedRooms }) => room !== undefined && detachedRooms.get(room.roomId) === true,
  );
  if (!room) return <NoRoom />;
  if (isDetached) return <RoomElsewhere />;
  if (!shownTypes.includes(room.type)) return null;
  return <GameRoomHost key={room.roomId} roomState={room} />;
}

function NoRoom() {
  const t = useTexts('RoomInformation');
  return (
    <div className={page.page}>
      <h1 className={page.title}>{t('RoomInformation:noRoomSelected')}</h1>
      <p className={page.text}>{t('RoomInformation:returningToLobby')}</p>
      <ReturnToLobby />
    </div>
  );
}

function RoomElsewhere() {
  const t = useTexts();
  const { fundingNotice } = useCashQuickJoin();
  return (
    <div className={page.page}>
      <p className={styles.hint}>
        {t('table.findOpenTables')}
        <ChevronUp aria-hidden />
      </p>
      <h1 className={page.title}>{t('table.roomDetached')}</h1>
      <FundingNoticeLine notice={fundingNotice === 'checking' ? null : fundingNotice} />
      <ReturnToLobby />
    </div>
  );
}

function ReturnToLobby() {
  const t = useTexts();
  const { switchToLobby } = useInteractionHandler();
  return (
    <Button variant="primary" onClick={switchToLobby}>
      {t('actions.returnToLobby')}
    </Button>
  );
}
