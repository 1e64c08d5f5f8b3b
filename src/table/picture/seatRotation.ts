/** All-in-or-fold is played by three. */
export function getTableSeatCount(gameType: string): number {
  return gameType === 'aof' ? 3 : 6;
}

const VIEWER_PLACE = { aof: 2, mobile: 3, desktop: 4 };

/** Turns the table so that the viewer sits in front. Without a seat of one's own it stands as the server has it. */
export function rotateSeat(
  seat: number,
  viewerSeat: number | null,
  { isAof, isUpright }: { isAof: boolean; isUpright: boolean },
): number {
  if (viewerSeat === null) return seat;
  if (isAof) {
    if (seat === viewerSeat) return VIEWER_PLACE.aof;
    return seat === VIEWER_PLACE.aof ? viewerSeat : seat;
  }
  const seats = getTableSeatCount('texas');
  const place = isUpright ? VIEWER_PLACE.mobile : VIEWER_PLACE.desktop;
  return (seat + place - viewerSeat + seats) % seats;
}
