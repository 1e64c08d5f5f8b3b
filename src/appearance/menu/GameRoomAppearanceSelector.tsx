/*
 * Shows the palette button, with the present look in its tooltip and label, and mounts the menu
 * beside it from the first opening on. Pointing at the button or focusing it asks for the menu's
 * code ahead of the click. The open state lives here unless the caller gives it, and button and
 * menu both change it through setOpen. The menu is placed by the button's element, so it is not
 * drawn until that element exists.
 */
import Palette from 'lucide-react/icons/palette';
import { Suspense, useId, useState } from 'react';
import { useTexts, type TextLookUp } from '../../i18n';
import { IconButton } from '../../ui/IconButton';
import { lazyPart } from '../../ui/lazyPart';
import { MenuFailure } from '../../ui/MenuFailure';
import { Tooltip } from '../../ui/Tooltip';
import { findChosen, type AppearanceChoices } from './AppearanceChoices';
import type { AppearanceMenuProps } from './AppearanceMenu';
import { appearanceMenuModes, type AppearanceMenuModeName, type ExpandedSections } from './appearanceMenuModes';
import { describeLook } from './describeLook';

/** Whoever gives `open` or `expandedSections` keeps them, and is told of the changes that the player wishes. */
export interface AppearanceMenuControl {
  readonly mode?: AppearanceMenuModeName;
  readonly expandedSections?: ExpandedSections;
  readonly onExpandedSectionsChange?: (sections: ExpandedSections) => void;
  readonly open?: boolean;
  readonly onOpenChange?: (open: boolean) => void;
}

interface GameRoomAppearanceSelectorProps extends AppearanceMenuControl {
  readonly choices: AppearanceChoices;
}

/**
 * Made once, outside the component: made during a render it would be a new component type each
 * time, and the menu would lose its state.
 */
const AppearanceMenu = lazyPart<AppearanceMenuProps>(() => import('./AppearanceMenu'), MenuFailure);

/** The button from which a player changes how the table looks. Its menu is fetched when he reaches for it. */
export function GameRoomAppearanceSelector({ choices, mode = 'game', ...control }: GameRoomAppearanceSelectorProps) {
  const t = useTexts('Appearance');
  // State and not a ref, because the arrival of the element must bring another render, in which
  // the menu can be drawn.
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  // Read on the first render only: a later change of mode leaves the menu open or closed as it
  // was, though its key mounts it afresh.
  const [isOwnOpen, setIsOwnOpen] = useState<boolean>(appearanceMenuModes[mode].initiallyOpen);
  const [wasOpened, setWasOpened] = useState(false);
  const menuId = useId();
  // A false from the caller counts as an answer and keeps the menu closed, whatever isOwnOpen
  // says; only an absent value falls through.
  const isOpen = control.open ?? isOwnOpen;
  // It stays from then on, so that it can leave with a transition.
  if (isOpen && !wasOpened) setWasOpened(true);

  const setOpen = (next: boolean): void => {
    // Written even when the caller keeps the open state, but then without effect on isOpen: the
    // menu stays as it is until the caller passes another value for open.
    setIsOwnOpen(next);
    control.onOpenChange?.(next);
  };
  return (
    <>
      <Tooltip content={t('Appearance:button', { name: describeLook(nameOfProfile(choices), t) })} side="bottom">
        <IconButton
          ref={setAnchor}
          label={describeChoices(choices, t)}
          size="small"
          aria-haspopup="menu"
          aria-expanded={isOpen}
          aria-controls={isOpen ? menuId : undefined}
          onPointerEnter={AppearanceMenu.preload}
          onFocus={AppearanceMenu.preload}
          onClick={() => setOpen(!isOpen || AppearanceMenu.isAwaited())}
        >
          <Palette />
        </IconButton>
      </Tooltip>
      {anchor && wasOpened && (
        <Suspense>
          <AppearanceMenu
            key={mode}
            id={menuId}
            anchor={anchor}
            choices={choices}
            mode={appearanceMenuModes[mode]}
            expandedSections={control.expandedSections}
            onExpandedSectionsChange={control.onExpandedSectionsChange}
            open={isOpen}
            onClose={() => setOpen(false)}
          />
        </Suspense>
      )}
    </>
  );
}

function nameOfProfile({ profiles, selectedProfileName }: AppearanceChoices): string {
  // An exact match, without the step to the first entry that findChosen takes. Null, or a name
  // that is not listed, reads Custom, just as the menu then marks no preset; naming the first
  // profile would claim a combination that is not worn.
  return profiles.find(({ name }) => name === selectedProfileName)?.displayName ?? 'Custom';
}

function describeChoices(choices: AppearanceChoices, t: TextLookUp): string {
  const { effects, tables, potTrays, cardDecks, flopRevealAnimations, backgrounds } = choices;
  // The label agrees with the marks in the menu, since both go through findChosen: a table name
  // that is not listed reads as the first table. The words after ?? are reached only when a list
  // is empty. They pass through describeLook like any display name, so None and Classic are
  // translated, while Default has no text there and stays as it is.
  return t('Appearance:choices', {
    profile: describeLook(nameOfProfile(choices), t),
    effect: describeLook(findChosen(effects, choices.selectedEffectName)?.displayName ?? 'None', t),
    table: describeLook(findChosen(tables, choices.selectedTableName)?.displayName ?? 'Default', t),
    potTray: describeLook(findChosen(potTrays, choices.selectedPotTrayName)?.displayName ?? 'None', t),
    cardDeck: describeLook(findChosen(cardDecks, choices.selectedCardDeckName)?.displayName ?? 'Classic', t),
    flopReveal: describeLook(
      findChosen(flopRevealAnimations, choices.selectedFlopRevealAnimationName)?.displayName ?? 'Classic Deal',
      t,
    ),
    background: describeLook(findChosen(backgrounds, choices.selectedBackgroundName)?.displayName ?? 'Default', t),
  });
}
