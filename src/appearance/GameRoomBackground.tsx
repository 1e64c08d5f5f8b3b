import { useMemo, useRef, useState } from 'react';
import { useViewportMode } from '../ui/useViewportMode';
import styles from './AppearanceLayers.module.css';
import type { GameRoomBackgroundContext, GameRoomBackgroundPreset } from './backgrounds/GameRoomBackgroundPreset';
import { resolveNativeRoomBackground } from './backgrounds/nativeRoomBackground';

interface GameRoomBackgroundProps {
  preset: GameRoomBackgroundPreset;
  context: GameRoomBackgroundContext;
}

/** Lies behind everything else in its box, which needs a stacking context of its own. */
export function GameRoomBackground({ preset, context }: GameRoomBackgroundProps) {
  const root = useRef<HTMLDivElement>(null);
  const viewport = useViewportMode(root, context.viewport);
  const [failedPicture, setFailedPicture] = useState<string | null>(null);
  const { isTournamentTable, isFinalTournamentTable } = context;
  // The table draws with every event, and an address takes longer to write than all else here.
  const picture = useMemo(
    () => resolveNativeRoomBackground({ viewport, isTournamentTable, isFinalTournamentTable }),
    [viewport, isTournamentTable, isFinalTournamentTable],
  );
  return (
    <div
      ref={root}
      aria-hidden
      className={styles.background}
      data-game-room-background={preset.name}
      data-game-room-background-kind={preset.source.kind}
    >
      {picture !== failedPicture && (
        <img src={picture} alt="" draggable={false} onError={() => setFailedPicture(picture)} />
      )}
    </div>
  );
}
