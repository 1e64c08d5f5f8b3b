export interface Size {
  width: number;
  height: number;
}

export interface Cell extends Size {
  left: number;
  top: number;
}

/** The part of the screen that windows may cover. */
export interface WorkArea {
  screenLeft: number;
  screenTop: number;
  screenWidth: number;
  screenHeight: number;
}

export interface TileGeometry {
  screenLeft: number;
  screenTop: number;
  columns: number;
  tileWidth: number;
  tileHeight: number;
  resizeWidth: number;
  resizeHeight: number;
}

/** Only a window that is larger leaves a gap in its cell. */
const COMFORTABLE_WINDOW: Size = { width: 720, height: 480 };
/** In less, a table's buttons cover the player's cards, or these can't be read. */
const SMALLEST_TABLE: Size = { width: 480, height: 240 };
const MAIN_SHARE = 0.62;

/** The chrome is what a window's frame adds to its content. */
export function getTileGeometry(windowCount: number, chrome: Size, area: WorkArea): TileGeometry {
  const columns = Math.ceil(Math.sqrt(windowCount));
  const rows = Math.ceil(windowCount / columns);
  const tileWidth = Math.max(Math.floor(area.screenWidth / columns), SMALLEST_TABLE.width + chrome.width);
  const tileHeight = Math.max(Math.floor(area.screenHeight / rows), SMALLEST_TABLE.height + chrome.height);
  const { width: resizeWidth, height: resizeHeight } = fitInCell({ width: tileWidth, height: tileHeight }, chrome);
  const { screenLeft, screenTop } = area;
  return { screenLeft, screenTop, columns, tileWidth, tileHeight, resizeWidth, resizeHeight };
}

/** Row by row, all of one size. Where there is no room for that many, they overlap rather than leave the screen. */
export function layOutGrid(windowCount: number, chrome: Size, area: WorkArea): Cell[] {
  const { screenLeft, screenTop, columns, tileWidth, tileHeight } = getTileGeometry(windowCount, chrome, area);
  const columnStep = getStep(columns, tileWidth, area.screenWidth);
  const rowStep = getStep(Math.ceil(windowCount / columns), tileHeight, area.screenHeight);
  return Array.from({ length: windowCount }, (_, index) => ({
    left: screenLeft + (index % columns) * columnStep,
    top: screenTop + Math.floor(index / columns) * rowStep,
    width: tileWidth,
    height: tileHeight,
  }));
}

/** From the start of one tile to the next one's. */
function getStep(count: number, length: number, room: number): number {
  return count === 1 ? 0 : Math.min(length, Math.floor((room - length) / (count - 1)));
}

/** The last window stands large on the left, the others in a column beside it. */
export function layOutMainStack(windowCount: number, area: WorkArea): Cell[] {
  const { screenLeft: left, screenTop: top, screenWidth: width, screenHeight: height } = area;
  const stackCount = windowCount - 1;
  if (stackCount === 0) return [{ left, top, width, height }];
  const mainWidth = Math.round(width * MAIN_SHARE);
  const stackHeight = Math.floor(height / stackCount);
  const stack = Array.from({ length: stackCount }, (_, index) => ({
    left: left + mainWidth,
    top: top + index * stackHeight,
    width: width - mainWidth,
    height: stackHeight,
  }));
  return [...stack, { left, top, width: mainWidth, height }];
}

/** The last window stands large at the top, the others in a row below it. */
export function layOutMainRow(windowCount: number, area: WorkArea): Cell[] {
  const { screenLeft: left, screenTop: top, screenWidth: width, screenHeight: height } = area;
  const rowCount = windowCount - 1;
  if (rowCount === 0) return [{ left, top, width, height }];
  const mainHeight = Math.round(height * MAIN_SHARE);
  const rowWidth = Math.floor(width / rowCount);
  const row = Array.from({ length: rowCount }, (_, index) => ({
    left: left + index * rowWidth,
    top: top + mainHeight,
    width: rowWidth,
    height: height - mainHeight,
  }));
  return [...row, { left, top, width, height: mainHeight }];
}

/** What a window in this cell is resized to. */
export function fitInCell(cell: Size, chrome: Size): Size {
  return {
    width: Math.min(cell.width, Math.max(COMFORTABLE_WINDOW.width, cell.width - chrome.width)),
    height: Math.min(cell.height, Math.max(COMFORTABLE_WINDOW.height, cell.height - chrome.height)),
  };
}
