/** Sizes of the table screen around the felt, as its styles take them. */
export const TABLE_LAYOUT = Object.freeze({
  desktopHeaderHeight: '40px',
  paddingInline: '5.5%',
  paddingBlock: 'clamp(6px, 1.4vh, 20px)',
  marginTop: 'clamp(2px, 0.6vh, 6px)',
  heightOffset: '44px',
  detachedMarginTop: '46px',
  seatHeadroom: 'calc(clamp(16px, max(3.5vh, calc(18.5vh - 135px)), 72px) + 9px)',
  actionControlsReserve: 'clamp(136px, 25vh, 216px)',
});
