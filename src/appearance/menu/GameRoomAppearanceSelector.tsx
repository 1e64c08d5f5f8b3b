import Palette from 'lucide-react/icons/palette';
import { Suspense, useId, useState } from 'react';
import { IconButton } from '../../ui/IconButton';
import { lazyPart } from '../../ui/lazyPart';
import { MenuFailure } from '../../ui/MenuFailure';
import { Tooltip } from '../../ui/Tooltip';
import { findChosen, type AppearanceChoices } from './AppearanceChoices';
import type { AppearanceMenuProps } from './AppearanceMenu';
import { appearanceMenuModes, type AppearanceMenuModeName, type ExpandedSections } from './appearanceMenuModes';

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

const AppearanceMenu = lazyPart<AppearanceMenuProps>(() => import('./AppearanceMenu'), MenuFailure);

/** The button from which a player changes how the table looks. Its menu is fetched when he reaches for it. */
export function GameRoomAppearanceSelector({ choices, mode = 'game', ...control }: GameRoomAppearanceSelectorProps) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const [isOwnOpen, setIsOwnOpen] = useState<boolean>(appearanceMenuModes[mode].initiallyOpen);
  const [wasOpened, setWasOpened] = useState(false);
  const menuId = useId();
  const isOpen = control.open ?? isOwnOpen;
  // It stays from then on, so that it can leave with a transition.
  if (isOpen && !wasOpened) setWasOpened(true);

  const setOpen = (next: boolean): void => {
    setIsOwnOpen(next);
    control.onOpenChange?.(next);
  };
  return (
    <>
      <Tooltip content={`Appearance: ${nameOfProfile(choices)}`} side="bottom">
        <IconButton
          ref={setAnchor}
          label={describeChoices(choices)}
          size="small"
          aria-haspopup="menu"
          aria-expanded={isOpen}
          aria-controls={isOpen ? menuId : undefined}
          onPointerEnter={AppearanceMenu.preload}
          onFocus={AppearanceMenu.preload}
          onClick={() => setOpen(!isOpen)}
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
  return profiles.find(({ name }) => name === selectedProfileName)?.displayName ?? 'Custom';
}

function describeChoices(choices: AppearanceChoices): string {
  const { effects, tables, potTrays, cardDecks, flopRevealAnimations, backgrounds } = choices;
  return [
    `Appearance, profile ${nameOfProfile(choices)}`,
    `effect ${findChosen(effects, choices.selectedEffectName)?.displayName ?? 'None'}`,
    `table ${findChosen(tables, choices.selectedTableName)?.displayName ?? 'Default'}`,
    `pot tray ${findChosen(potTrays, choices.selectedPotTrayName)?.displayName ?? 'None'}`,
    `card deck ${findChosen(cardDecks, choices.selectedCardDeckName)?.displayName ?? 'Classic'}`,
    `flop reveal ${findChosen(flopRevealAnimations, choices.selectedFlopRevealAnimationName)?.displayName ?? 'Classic Deal'}`,
    `GameRoom BG ${findChosen(backgrounds, choices.selectedBackgroundName)?.displayName ?? 'Default'}`,
  ].join(', ');
}
