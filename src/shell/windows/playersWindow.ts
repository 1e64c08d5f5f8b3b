const inputEvents = ['pointerdown', 'keydown', 'click'] as const;

let playersWindowId: string | null = null;

/** Where the player has last pressed something, by the id of what the window shows. Null: in the main window. */
export function getPlayersWindowId(): string | null {
  return playersWindowId;
}

/** Returns how the window is left alone again. */
export function followPlayer(target: Window, id: string | null): () => void {
  const note = (): void => void (playersWindowId = id);
  for (const type of inputEvents) target.addEventListener(type, note, { capture: true });
  return () => {
    for (const type of inputEvents) target.removeEventListener(type, note, { capture: true });
  };
}
