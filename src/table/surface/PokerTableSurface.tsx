import { useEffect, useEffectEvent, useMemo, useRef, type ReactNode } from 'react';
import type { AppearanceViewport } from '../../appearance/AppearanceViewport';
import { resolveNativeTableArtwork } from '../../appearance/tables/nativeTableArtwork';
import type { OverlayEffectPreset } from '../../appearance/effects/OverlayEffectPreset';
import type { PotTrayPreset } from '../../appearance/potTrays/PotTrayPreset';
import { plainFelts } from '../../appearance/tables/plainFelt';
import type { TableAppearancePreset } from '../../appearance/tables/TableAppearancePreset';
import {
  presetReplacesNativeArtwork,
  presetUsesFreeformClip,
  resolvePresetNativeArtworkUrl,
} from '../../appearance/tables/tableSurface';
import { TableAppearanceLayer } from '../../appearance/tables/TableAppearanceLayer';
import { useFeltAtHand } from '../../appearance/tables/useFeltAtHand';
import { TableOverlayEffectLayer } from '../../appearance/effects/TableOverlayEffectLayer';
import { formatMoney, type TableCurrency } from '../../figures/money';
import { useTexts } from '../../i18n';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { FlopRevealAnimation } from '../../cards/flopRevealAnimations';
import { ChipFlightLayer } from '../chips/ChipFlightLayer';
import type { TableMoney } from '../chips/ChipFlightDetector';
import { ChipScale } from '../chips/ChipScale';
import { buildTableScaleVariables, MAX_TABLE_BOX, staticChipScaleForScale } from '../geometry/tableScale';
import type { TableTheme } from '../geometry/tableThemes';
import { useTableScale } from '../geometry/useTableScale';
import { getSeatSizes } from '../seat/seatSizes';
import { CommunityBoard } from './CommunityBoard';
import type { EligiblePlayer } from './EligiblePlayers';
import { PotBand } from './PotBand';
import type { PotPicture } from './potPicture';
import styles from './PokerTableSurface.module.css';
import { useViewportMode } from '../../ui/useViewportMode';

/** Pots are drawn by this much smaller in a low window. */
const COMPACT_POT_SCALE = 0.94;

interface PokerTableSurfaceProps extends Pick<TableMoney, 'players' | 'winnerIndicators'> {
  /** What stands around the table. */
  children: ReactNode;
  room: IJoinedRoomState;
  currency: TableCurrency;
  stakeLevel: string;
  pots: PotPicture;
  eligiblePlayers: readonly EligiblePlayer[];
  communityCards: readonly string[];
  /** Empty: nothing is highlighted. */
  winningCards: readonly string[];
  animatedCommunityCardDelaysMs: ReadonlyMap<number, number>;
  isHandPresentationFadingOut: boolean;
  /** Changes with the hand, and whenever its presentation begins anew. */
  presentationKey: string;

  theme: TableTheme;
  appearancePreset: TableAppearancePreset;
  overlayEffect: OverlayEffectPreset;
  potTrayPreset: PotTrayPreset;
  flopRevealAnimation: FlopRevealAnimation;
  /** Width over height; absent: the theme's. */
  desktopAspectRatioOverride?: string;
  /** It stands upright, as on a telephone. */
  isUpright: boolean;
  microDesktopPresentation: boolean;
  onResponsiveScaleChange: (scale: number) => void;
}

/** Under a chosen felt lies the room's own, and under that a plain one: any of them may come late, or never. */
const stackFelts = (chosen: string, own: string, viewport: AppearanceViewport): string =>
  [...new Set([chosen, own, plainFelts[viewport]])].map((felt) => `url("${felt}")`).join();

/** The table itself: the felt, and everything that lies on it. */
export function PokerTableSurface(props: PokerTableSurfaceProps) {
  const { room, currency, pots, theme, appearancePreset, presentationKey, isUpright, microDesktopPresentation } = props;
  const { type, isTournamentTable, isFinalTournamentTable } = room;
  const t = useTexts('GameRoom');
  const box = useRef<HTMLDivElement>(null);
  const viewport = useViewportMode(box, isUpright ? 'mobile' : 'desktop');
  const scale = useTableScale(box, !isUpright);
  const scaleVariables = useMemo(() => buildTableScaleVariables(scale, COMPACT_POT_SCALE), [scale]);
  const reportScale = useEffectEvent(props.onResponsiveScaleChange);
  useEffect(() => reportScale(scale), [scale]);

  const ownArtwork = resolveNativeTableArtwork({
    viewport,
    gameType: type,
    ...currency,
    stakeLevel: props.stakeLevel,
    isTournamentTable,
    isFinalTournamentTable,
  });
  const roomArtwork = useFeltAtHand(ownArtwork, viewport);
  const nativeArtwork = resolvePresetNativeArtworkUrl(appearancePreset, viewport, roomArtwork);
  const isFreeform = presetUsesFreeformClip(appearancePreset);
  const hasWinner = props.winnerIndicators.size > 0;
  return (
    <ChipScale value={staticChipScaleForScale(scale)}>
      <div
        ref={box}
        className={styles.table}
        style={{
          ...getSeatSizes(isUpright),
          ...scaleVariables,
          '--widest': `${MAX_TABLE_BOX.width}px`,
          '--table-aspect': props.desktopAspectRatioOverride ?? theme.tableAspectRatio,
          '--pot-value-color': theme.potValueColor,
          border: theme.tableBorder,
          borderColor: isFreeform ? 'transparent' : undefined,
          boxShadow: isFreeform ? undefined : theme.tableBoxShadow,
        }}
        data-poker-micro-desktop-presentation={microDesktopPresentation}
      >
        {!isFreeform && <div className={styles.shadow} />}
        {!presetReplacesNativeArtwork(appearancePreset, nativeArtwork) && (
          <div className={styles.felt} style={{ backgroundImage: stackFelts(nativeArtwork, roomArtwork, viewport) }} />
        )}
        <TableAppearanceLayer preset={appearancePreset} viewport={viewport} nativeArtworkUrl={nativeArtwork} />
        <TableOverlayEffectLayer
          effect={props.overlayEffect}
          appearance={appearancePreset}
          viewport={viewport}
          // All felts have one outline, and the room's own is at hand: the light stays on while another one is fetched.
          nativeArtworkUrl={roomArtwork}
          baseUsesFreeformCanvas={isFreeform}
        />
        {isFinalTournamentTable && !isUpright && (
          <img
            className={styles.trophy}
            src="./images/table/table-trophy.png"
            alt={t('GameRoom:pictures.trophy')}
            draggable={false}
          />
        )}
        {props.children}
        <div
          className={styles.scrim}
          style={isFreeform ? undefined : { maskImage: `url("${roomArtwork}")` }}
          data-freeform={isFreeform || undefined}
          data-shown={hasWinner || undefined}
        />
        <ChipFlightLayer
          key={presentationKey}
          players={props.players}
          pot={pots.mainPot}
          winnerIndicators={props.winnerIndicators}
          collapsePotLayers={microDesktopPresentation}
        />
        {!microDesktopPresentation && (
          <div
            className={styles.totalPot}
            data-tournament={isTournamentTable || undefined}
            data-poker-table-center="total-pot"
          >
            {t('GameRoom:gameInfo.labels.pot')}: {formatMoney(pots.totalPot, currency)}
          </div>
        )}
        <PotBand
          pots={pots}
          players={props.eligiblePlayers}
          currency={currency}
          isAof={type === 'aof'}
          isUpright={isUpright}
          isMicroDesktop={microDesktopPresentation}
          tray={props.potTrayPreset}
          resetKey={presentationKey}
        />
        <CommunityBoard
          cards={props.communityCards}
          winningCards={props.winningCards}
          animatedDelaysMs={props.animatedCommunityCardDelaysMs}
          flopReveal={props.flopRevealAnimation}
          isFadingOut={props.isHandPresentationFadingOut}
          isUpright={isUpright}
          isMicroDesktop={microDesktopPresentation}
          resetKey={presentationKey}
        />
      </div>
    </ChipScale>
  );
}
