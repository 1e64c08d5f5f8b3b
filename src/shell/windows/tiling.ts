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

/** A table can't be played in less. */
const SMALLEST_WINDOW: Size = { width: 720, height: 480 };
const MAIN_SHARE = 0.62;

/** The chrome is what a window's frame adds to its content. With too many windows, tiles run off the screen. */
export function getTileGeometry(windowCount: number, chrome: Size, area: WorkArea): TileGeometry {
  const columns = Math.ceil(Math.sqrt(windowCount));
  const rows = Math.ceil(windowCount / columns);
  const cellWidth = Math.floor(area.screenWidth / columns);
  const cellHeight = Math.floor(area.screenHeight / rows);
  const resizeWidth = Math.max(SMALLEST_WINDOW.width, cellWidth - chrome.width);
  const resizeHeight = Math.max(SMALLEST_WINDOW.height, cellHeight - chrome.height);
  return {
    screenLeft: area.screenLeft,
    screenTop: area.screenTop,
    columns,
    tileWidth: Math.max(cellWidth, resizeWidth + chrome.width),
    tileHeight: Math.max(cellHeight, resizeHeight + chrome.height),
    resizeWidth,
    resizeHeight,
  };
}

/** Row by row, all of one size. */
export function layOutGrid(windowCount: number, chrome: Size, area: WorkArea): Cell[] {
  const { screenLeft, screenTop, columns, tileWidth, tileHeight } = getTileGeometry(windowCount, chrome, area);
  return Array.from({ length: windowCount }, (_, index) => ({
    left: screenLeft + (index % columns) * tileWidth,
    top: screenTop + Math.floor(index / columns) * tileHeight,
    width: tileWidth,
    height: tileHeight,
  }));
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

/** What a window in this cell is resized to: never below the smallest size, unless the cell itself is smaller. */
export function fitInCell(cell: Size, chrome: Size): Size {
  return {
    width: Math.min(cell.width, Math.max(SMALLEST_WINDOW.width, cell.width - chrome.width)),
    height: Math.min(cell.height, Math.max(SMALLEST_WINDOW.height, cell.height - chrome.height)),
  };
}
