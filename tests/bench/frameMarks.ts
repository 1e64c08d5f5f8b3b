import type { BrowserContext } from 'playwright-core';

declare global {
  interface Window {
    /** For each turn that began: in which animation frame of its table's window it was painted, from 1. */
    framesUntilTurn: number[];
  }
}

interface TableFrame {
  event: string;
  roomId: string;
  /** Of a gameplay event. */
  kind?: string;
  state?: { activePlayerId?: string | null; stateName?: string };
}

/**
 * Marks in the page's timeline what the client does for each frame of a table: "t1 gameplayEvent playerAction arrived",
 * or "t1 stateUpdate flop arrived"; "t1 frame handled" when its script is through and the table is drawn. Before the
 * window's next picture, between "t1 layout begins" and "t1 layout done", its layout is worked out: by this program,
 * ahead of everything in the client that would do so in that frame.
 */
export async function markFrames(context: BrowserContext): Promise<void> {
  await context.addInitScript(() => {
    // Popup windows have no link of their own.
    if (window.opener) return;
    window.framesUntilTurn = [];
    const activePlayers = new Map<string, string | null>();

    const readTableFrame = (text: string): TableFrame | null => {
      if (!text.startsWith('{"type":"room"')) return null;
      const { event, data } = JSON.parse(text) as { event: string; data: Omit<TableFrame, 'event'> };
      return { ...data, event };
    };
    const findWindow = (roomId: string) => window.__VLM_DETACHED_WINDOW_MANAGER?.activeWindows.get(roomId);

    const watchTurn = ({ roomId, state }: TableFrame): void => {
      const userId = state?.activePlayerId;
      const popup = findWindow(roomId);
      if (userId === undefined || userId === activePlayers.get(roomId) || !popup) return;
      activePlayers.set(roomId, userId);
      if (userId === null) return;
      let frames = 0;
      const look = (): void => {
        frames += 1;
        if (activePlayers.get(roomId) !== userId) return;
        const timer = popup.document.querySelector(`[data-turn-timer-player-id="${CSS.escape(userId)}"]`);
        if (timer) window.framesUntilTurn.push(frames);
        else popup.requestAnimationFrame(look);
      };
      popup.requestAnimationFrame(look);
    };

    const roomsToLayOut = new Set<string>();
    const watchLayout = (roomId: string): void => {
      const popup = findWindow(roomId);
      if (!popup || roomsToLayOut.has(roomId)) return;
      roomsToLayOut.add(roomId);
      popup.requestAnimationFrame(() => {
        roomsToLayOut.delete(roomId);
        performance.mark(`${roomId} layout begins`);
        popup.document.body.getBoundingClientRect();
        performance.mark(`${roomId} layout done`);
        performance.clearMarks();
      });
    };

    window.WebSocket = class extends WebSocket {
      constructor(url: string | URL, protocols?: string | string[]) {
        super(url, protocols);
        let frame: TableFrame | null = null;
        // Before the client's own listener, which joins after this constructor …
        this.addEventListener('message', ({ data }) => {
          frame = readTableFrame(String(data));
          if (!frame) return;
          const { roomId, event, kind, state } = frame;
          watchLayout(roomId);
          performance.mark(`${roomId} ${event} ${kind ?? state?.stateName ?? ''} arrived`);
        });
        // … and after it.
        const noteEnd = (): void => {
          if (!frame) return;
          performance.mark(`${frame.roomId} frame handled`);
          performance.clearMarks();
          watchTurn(frame);
        };
        this.addEventListener('open', () => this.addEventListener('message', noteEnd));
      }
    };
  });
}
