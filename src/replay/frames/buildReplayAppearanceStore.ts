import {
  createGameRoomAppearancePreferenceStore,
  type AppearanceUpdateResult,
  type GameRoomAppearancePreferenceStore,
} from '../../appearance/profiles/GameRoomAppearancePreferenceStore';
import type { ReplayAppearance } from '../document/HandReplayDocument';

/** A replay that can't look as it should isn't shown at all. */
export class HandReplayAppearanceError extends Error {
  override readonly name = 'HandReplayAppearanceError';

  /** The selection says what was asked for: "table:vegas". */
  constructor(readonly selection: string) {
    super(`Unknown hand replay appearance selection '${selection}'.`);
  }
}

/** The look that the document asks for, apart from what the viewer has chosen for any table. */
export function buildReplayAppearanceStore(appearance: ReplayAppearance): GameRoomAppearancePreferenceStore {
  const store = createGameRoomAppearancePreferenceStore();
  const { background, table, overlayEffect, potTray, cardDeck, flopRevealAnimation } = appearance.overrides ?? {};
  choose('profile', appearance.profile, store.applyProfile);
  choose('background', background, store.setBackground);
  choose('table', table, store.setTable);
  choose('overlayEffect', overlayEffect, store.setOverlayEffect);
  choose('potTray', potTray, store.setPotTray);
  choose('cardDeck', cardDeck, store.setCardDeck);
  choose('flopRevealAnimation', flopRevealAnimation, store.setFlopRevealAnimation);
  return store;
}

function choose(kind: string, name: string | undefined, apply: (name: string) => AppearanceUpdateResult): void {
  if (name !== undefined && !apply(name).accepted) throw new HandReplayAppearanceError(`${kind}:${name}`);
}
