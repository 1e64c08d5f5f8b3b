import type { BoxPlacement, TableShape } from './seatPlacement';

/** How the chips of a seat's bet lie, and where their amount stands. */
export interface ChipRack {
  /** In the seat's box. */
  readonly placement: BoxPlacement;
  readonly direction: 'horizontal' | 'vertical';
  readonly labelPlacement: 'after-rack' | 'before-rack' | 'below-rack' | 'below-rack-fixed';
  readonly labelAlignment: 'center' | 'start' | 'end';
  /** Pixels, downwards. */
  readonly amountOffsetY: number;
  /** Moves the button of the seat while nobody sits there; pixels, downwards. */
  readonly emptySeatOffsetY: number;
}

// A seat drawn larger than its box pushes its chips away by what it stands over.
const beside = 'calc(100% + 15px + var(--poker-seat-visual-overhang-x, 0px))';
const rightOfSeat = { left: beside };
const leftOfSeat = { right: beside };
const centred = { left: '50%', transform: 'translateX(-50%)' };
const belowAvatar = {
  top: 'calc(19px + var(--poker-seat-visual-avatar-offset-y, 0px))',
  transform: 'translateY(-50%)',
};

const centredLabel = { labelAlignment: 'center', amountOffsetY: 0 } as const;
const vertical = { direction: 'vertical', labelPlacement: 'below-rack', ...centredLabel } as const;
const horizontal = { direction: 'horizontal', labelPlacement: 'after-rack', ...centredLabel } as const;
const before = { ...horizontal, labelPlacement: 'before-rack' } as const;

const topSeat = { top: 'calc(50% - 5px)', transform: 'translateY(-50%)' };
const topAofSeat = { top: 'calc(50% + 8px)', transform: 'translateY(-50%)' };
const desktopRacks: readonly ChipRack[] = [
  { placement: { ...rightOfSeat, ...topSeat }, ...horizontal, amountOffsetY: 3, emptySeatOffsetY: -48 },
  { placement: { ...leftOfSeat, ...topSeat }, ...before, amountOffsetY: 3, emptySeatOffsetY: -48 },
  { placement: { ...leftOfSeat, ...belowAvatar }, ...vertical, emptySeatOffsetY: -48 },
  { placement: { ...leftOfSeat, top: '-23px' }, ...before, labelAlignment: 'start', emptySeatOffsetY: -2.5 },
  { placement: { ...rightOfSeat, top: '-23px' }, ...horizontal, labelAlignment: 'start', emptySeatOffsetY: -2.5 },
  { placement: { ...rightOfSeat, ...belowAvatar }, ...vertical, emptySeatOffsetY: -48 },
];
const desktopAofRacks: readonly ChipRack[] = [
  { placement: { ...rightOfSeat, ...topAofSeat }, ...horizontal, amountOffsetY: 3, emptySeatOffsetY: -48 },
  { placement: { ...leftOfSeat, ...topAofSeat }, ...before, amountOffsetY: 3, emptySeatOffsetY: -48 },
  { placement: { ...rightOfSeat, top: '-52px' }, ...horizontal, emptySeatOffsetY: -26.5 },
];

const besideAvatar = { top: '30px', transform: 'translateY(-50%)' };
const atRightEdge = { placement: { left: '100%', ...besideAvatar }, ...vertical, emptySeatOffsetY: 0 };
const atLeftEdge = { placement: { right: '100%', ...besideAvatar }, ...vertical, emptySeatOffsetY: 0 };
/** On a low screen it comes closer to the cards, and out from between the bets of both sides. */
const IN_FRONT_OF_VIEWER = 'clamp(-67px, 432px - 100cqh, -54px)';

const mobileRacks: readonly ChipRack[] = [
  { placement: { ...centred, top: '80px' }, ...horizontal, emptySeatOffsetY: 0 },
  atLeftEdge,
  { ...atLeftEdge, placement: { ...atLeftEdge.placement, transform: 'translate(-5%, -50%)' } },
  { placement: { ...centred, top: IN_FRONT_OF_VIEWER }, ...horizontal, emptySeatOffsetY: 0 },
  { ...atRightEdge, placement: { ...atRightEdge.placement, transform: 'translate(5%, -50%)' } },
  atRightEdge,
];
const mobileAofRacks: readonly ChipRack[] = [
  atRightEdge,
  atLeftEdge,
  { placement: { ...centred, top: '-65px' }, ...horizontal, emptySeatOffsetY: 0 },
];

/** The bet of a seat, or null where the table has no such seat. `isMicro`: a small desktop table. */
export function resolveChipRack(
  visualSeat: number,
  { isUpright, isAof }: TableShape,
  isMicro = false,
): ChipRack | null {
  if (isUpright) return (isAof ? mobileAofRacks : mobileRacks)[visualSeat] ?? null;
  const rack = (isAof ? desktopAofRacks : desktopRacks)[visualSeat] ?? null;
  const isAtTheTop = visualSeat <= 1;
  if (!rack || !isMicro || !isAtTheTop) return rack;
  const label = isAof ? { labelPlacement: 'below-rack-fixed' as const } : { labelAlignment: 'end' as const };
  return { ...rack, ...label, amountOffsetY: 0 };
}
