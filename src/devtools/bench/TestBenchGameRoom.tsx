import FlaskConical from 'lucide-react/icons/flask-conical';
import { useMemo, useRef, useState } from 'react';
import { appearanceMenuModes, type ExpandedSections } from '../../appearance/menu/appearanceMenuModes';
import type { UserState } from '../../core/model/AppState';
import type { GameRoomHeaderAction } from '../../table/model/GameRoomViewProps';
import type { TestBenchRevisions } from './prepareTestBenchStage';
import { normalizeTestBenchConfiguration } from './state/normalizeTestBenchConfiguration';
import { testBenchRoomId } from './state/testBenchRoomId';
import { testBenchViewerUser } from './state/testBenchViewerUser';
import type { TestBenchConfiguration } from './TestBenchConfiguration';
import { TestBenchGameRoomStage } from './TestBenchGameRoomStage';

export interface TestBenchGameRoomProps {
  /** Each bench on the page needs one of its own. */
  roomId?: string;
  /** Absent: a made-up developer. */
  userState?: UserState | null;
  heroName?: string;
  configuration?: Partial<TestBenchConfiguration>;
  isDetached?: boolean;
  /** Deals the board street by street whenever it has risen. */
  streetRevision?: number;
  /** Puts down the blinds or antes whenever it has risen. */
  forcedBetRevision?: number;
  controlsOpen?: boolean;
  /** Absent: the table offers no button for the bench's controls. */
  onControlsOpenChange?: (open: boolean) => void;
}

/** The bench's table. All that has to outlast a change of its configuration is kept here. */
export function TestBenchGameRoom(props: TestBenchGameRoomProps) {
  const { roomId = testBenchRoomId, userState, heroName = userState?.username, isDetached = false } = props;
  const { streetRevision = 0, forcedBetRevision = 0, controlsOpen = true, onControlsOpenChange } = props;
  const [isAppearanceOpen, setIsAppearanceOpen] = useState(false);
  const [appearanceSections, setAppearanceSections] = useState<ExpandedSections>(
    appearanceMenuModes.debug.expandedSections,
  );
  const played = useRef<TestBenchRevisions>({ street: 0, forcedBets: 0 });
  const viewer = useMemo(() => {
    const isSignedIn = userState && userState.id.trim() && userState.username.trim();
    return isSignedIn ? userState : testBenchViewerUser(heroName, './');
  }, [userState, heroName]);
  const configuration = normalizeTestBenchConfiguration(props.configuration);
  const revisions = { street: streetRevision, forcedBets: forcedBetRevision };
  const headerActions = useControlsAction(
    controlsOpen,
    configuration.winnerPresentationVisible ? undefined : onControlsOpenChange,
  );
  return (
    <TestBenchGameRoomStage
      // Whatever is named here begins a table of its own when it changes.
      key={JSON.stringify([roomId, viewer.id, configuration, revisions, isDetached])}
      roomId={roomId}
      userState={viewer}
      configuration={configuration}
      revisions={revisions}
      played={played}
      isDetached={isDetached}
      additionalHeaderActions={headerActions}
      appearanceSelectorOpen={isAppearanceOpen}
      onAppearanceSelectorOpenChange={setIsAppearanceOpen}
      appearanceSelectorExpandedSections={appearanceSections}
      onAppearanceSelectorExpandedSectionsChange={setAppearanceSections}
    />
  );
}

function useControlsAction(
  isOpen: boolean,
  onOpenChange: TestBenchGameRoomProps['onControlsOpenChange'],
): readonly GameRoomHeaderAction[] | undefined {
  return useMemo(() => {
    if (!onOpenChange) return undefined;
    return [
      {
        id: 'test-bench-controls',
        label: `${isOpen ? 'Hide' : 'Show'} GameRoom Test Bench controls`,
        pressed: isOpen,
        icon: <FlaskConical />,
        onClick: () => onOpenChange(!isOpen),
      },
    ];
  }, [isOpen, onOpenChange]);
}
