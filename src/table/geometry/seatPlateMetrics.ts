import { SEAT_SLOT_SIZE } from './seatPlacement';
import { buildRoundedPolygonPath } from './roundedPolygon';

/** Sizes of a seat in pixels. */
const desktopPlate = {
  plateWidth: 124,
  plateHeight: 54,
  plateRadius: 10,
  /** The bottom edge as a share of the top edge. */
  plateTaper: 0.86,
  platePaddingInline: 8,
  platePaddingBlock: 5,
  plateRowGap: 3,
  avatarSize: 96,
  /** How far the avatar reaches down into the plate. */
  avatarDip: 27,
  nameFontSize: 15,
  balanceFontSize: 15,
  cardWidth: 56,
  cardOverlap: 10,
  /** Degrees. */
  cardTilt: 2,
  badgeHeight: 21,
  badgeFontSize: 14,
  badgeMinWidth: 28,
  flagWidth: 21,
  timerBarHeight: 6,
  timerBarOffset: 2,
  timerBarShift: -2,
  timerBarRightTrim: 4,
  statusFontSize: 10,
  emptySeatSize: 96,
};

const mobilePlate: typeof desktopPlate = {
  plateWidth: 92,
  plateHeight: 42,
  plateRadius: 8,
  plateTaper: 0.86,
  platePaddingInline: 5,
  platePaddingBlock: 4,
  plateRowGap: 2,
  avatarSize: 70,
  avatarDip: 19,
  nameFontSize: 11,
  balanceFontSize: 12,
  cardWidth: 44,
  cardOverlap: 8,
  cardTilt: 2,
  badgeHeight: 17,
  badgeFontSize: 11,
  badgeMinWidth: 21,
  flagWidth: 17,
  timerBarHeight: 5,
  timerBarOffset: 2,
  timerBarShift: -1,
  timerBarRightTrim: 3,
  statusFontSize: 8,
  emptySeatSize: 80,
};

const CARD_HEIGHT_PER_WIDTH = 174 / 123;
/** How much of a hole card stands above the plate. */
const HOLE_CARD_RISE = 0.56;
const FACE_UP_CARD_RISE = 0.89;
const GLOW_PER_PLATE_WIDTH = 1.45;
const WINNER_RING_PER_AVATAR = 2.2;

export type SeatPlateMetrics = ReturnType<typeof deriveMetrics>;

const desktopMetrics = deriveMetrics(desktopPlate);
const mobileMetrics = deriveMetrics(mobilePlate);

export function getSeatPlateMetrics(isUpright: boolean): SeatPlateMetrics {
  return isUpright ? mobileMetrics : desktopMetrics;
}

/** What follows from the sizes. Tops are measured from the top of the plate, unless they say otherwise. */
function deriveMetrics(plate: typeof desktopPlate) {
  const { plateWidth, plateHeight, plateRadius, avatarSize } = plate;
  const cardHeight = Math.round(plate.cardWidth * CARD_HEIGHT_PER_WIDTH);
  const avatarTop = plate.avatarDip - avatarSize;
  const avatarCenter = avatarTop + avatarSize / 2;
  const plateTopInSlot = (SEAT_SLOT_SIZE - plateHeight) / 2;
  const taperInset = (plateWidth * (1 - plate.plateTaper)) / 2;
  return Object.freeze({
    ...plate,
    cardHeight,
    avatarTop,
    avatarCenter,
    holeCardTop: -Math.round(cardHeight * HOLE_CARD_RISE),
    faceUpCardTop: -Math.round(cardHeight * FACE_UP_CARD_RISE),
    plateTopInSlot,
    plateLeftInSlot: (SEAT_SLOT_SIZE - plateWidth) / 2,
    avatarCenterInSlot: plateTopInSlot + avatarCenter,
    /** Squares, centred over the plate. */
    glowSize: Math.round(plateWidth * GLOW_PER_PLATE_WIDTH),
    glowCenter: (avatarTop + plateHeight) / 2,
    winnerRingSize: Math.round(avatarSize * WINNER_RING_PER_AVATAR),
    /** How far each end of the bottom edge is drawn in. */
    taperInset,
    platePath: buildRoundedPolygonPath(
      [
        [0.5, 0.5],
        [plateWidth - 0.5, 0.5],
        [plateWidth - taperInset - 0.5, plateHeight - 0.5],
        [taperInset + 0.5, plateHeight - 0.5],
      ],
      plateRadius,
    ),
  });
}
