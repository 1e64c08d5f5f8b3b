import { useRef, useState, type PointerEvent, type RefObject } from 'react';
import { followDrag } from './followDrag';
import { moveBox, resizeBox, SIZE_PRESETS, type HeldEdges, type PanelBox, type PanelSize } from './panelBox';

const startingBox: PanelBox = { x: 20, y: 20, ...SIZE_PRESETS.medium };

interface MovablePanel {
  panel: RefObject<HTMLDivElement | null>;
  /** As the player has set it. Where the window is too small for it, the style sheet keeps the panel inside. */
  box: PanelBox;
  setSize: (size: PanelSize) => void;
  startMoving: (press: PointerEvent<HTMLElement>) => void;
  startResizing: (press: PointerEvent<HTMLElement>, held: HeldEdges) => void;
}

export function usePanelBox(): MovablePanel {
  const panel = useRef<HTMLDivElement>(null);
  const [box, setBox] = useState(startingBox);

  const startMoving = (press: PointerEvent<HTMLElement>): void => {
    const element = panel.current!;
    const start = getShownBox(element);
    const window = getWindowSize(element);
    let { x, y } = start;
    followDrag(
      press,
      (byX, byY) => {
        ({ x, y } = moveBox(start, byX, byY, window));
        element.style.setProperty('--x', `${x}px`);
        element.style.setProperty('--y', `${y}px`);
      },
      () => setBox((last) => ({ ...last, x, y })),
    );
  };

  const startResizing = (press: PointerEvent<HTMLElement>, held: HeldEdges): void => {
    const start = getShownBox(panel.current!);
    const window = getWindowSize(panel.current!);
    followDrag(press, (byX, byY) => setBox(resizeBox(start, held, byX, byY, window)));
  };

  return { panel, box, setSize: (size) => setBox((last) => ({ ...last, ...size })), startMoving, startResizing };
}

function getShownBox(element: HTMLElement): PanelBox {
  const { x, y, width, height } = element.getBoundingClientRect();
  return { x, y, width, height };
}

function getWindowSize({ ownerDocument }: HTMLElement): PanelSize {
  const { clientWidth, clientHeight } = ownerDocument.documentElement;
  return { width: clientWidth, height: clientHeight };
}
