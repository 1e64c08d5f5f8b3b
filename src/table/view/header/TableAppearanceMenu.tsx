/*
 * Brings a table's appearance into the form that the general appearance selector takes. Catalogs
 * and the names of what is chosen go in, and a pick comes back through the store's methods.
 * Nothing is kept here: the present choice is read from the appearance that is passed in. The
 * tables on offer come from that appearance too, and not from a fixed catalog like the other
 * lists.
 */
import { memo, useMemo } from 'react';
import { gameRoomBackgroundCatalog } from '../../../appearance/backgrounds/gameRoomBackgroundCatalog';
import type { AppearanceChoices } from '../../../appearance/menu/AppearanceChoices';
import {
  GameRoomAppearanceSelector,
  type AppearanceMenuControl,
} from '../../../appearance/menu/GameRoomAppearanceSelector';
import { defaultOverlayEffectRegistry } from '../../../appearance/effects/OverlayEffectRegistry';
import { potTrayCatalog } from '../../../appearance/potTrays/potTrayCatalog';
import { appearanceProfileCatalog } from '../../../appearance/profiles/appearanceProfileCatalog';
import { cardDeckCatalog } from '../../../cards/cardDecks';
import { flopRevealAnimationCatalog } from '../../../cards/flopRevealAnimations';
import type { TableAppearance } from '../useTableAppearance';

/**
 * All props other than appearance pass straight through to the selector.
 */
interface TableAppearanceMenuProps extends AppearanceMenuControl {
  appearance: TableAppearance;
}

/** What can be chosen for this table goes to the menu, and what is chosen there to the table's store. */
export const TableAppearanceMenu = memo(function TableAppearanceMenu({
  appearance,
  ...control
}: TableAppearanceMenuProps) {
  const { store, choices, tablePreset, availableTables } = appearance;
  // Rebuilt only when one of the four inputs changes. The selected table's name comes from
  // tablePreset, which the screen also draws with, and the other names from choices. The store's
  // methods are handed over without their object, so they must work without relying on this.
  const menuChoices = useMemo<AppearanceChoices>(
    () => ({
      profiles: appearanceProfileCatalog,
      effects: defaultOverlayEffectRegistry.list(),
      tables: availableTables,
      potTrays: potTrayCatalog,
      cardDecks: cardDeckCatalog,
      flopRevealAnimations: flopRevealAnimationCatalog,
      backgrounds: gameRoomBackgroundCatalog,
      selectedProfileName: choices.profileName,
      selectedEffectName: choices.overlayEffectName,
      selectedTableName: tablePreset.name,
      selectedPotTrayName: choices.potTrayName,
      selectedCardDeckName: choices.cardDeckName,
      selectedFlopRevealAnimationName: choices.flopRevealAnimationName,
      selectedBackgroundName: choices.backgroundName,
      onSelectProfile: store.applyProfile,
      onSelectEffect: store.setOverlayEffect,
      onSelectTable: store.setTable,
      onSelectPotTray: store.setPotTray,
      onSelectCardDeck: store.setCardDeck,
      onSelectFlopRevealAnimation: store.setFlopRevealAnimation,
      onSelectBackground: store.setBackground,
    }),
    [store, choices, tablePreset, availableTables],
  );
  return <GameRoomAppearanceSelector {...control} choices={menuChoices} />;
});
