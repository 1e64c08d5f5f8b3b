/*
 * A button that lays out the tables' windows as a grid when pressed and opens a menu of layouts
 * when held. Pointer events go through `PressAndHold`, which tells the two apart; the keyboard
 * goes round it, with a click for the grid and the down arrow for the menu. Each way to a layout
 * ends in `applyTilePreset`.
 */
import LayoutGrid from 'lucide-react/icons/layout-grid';
import LayoutPanelLeft from 'lucide-react/icons/layout-panel-left';
import LayoutPanelTop from 'lucide-react/icons/layout-panel-top';
import { useEffect, useState } from 'react';
import { createBrowserEnvironment } from '../../core/browserEnvironment';
import { useTexts } from '../../i18n';
import { IconButton } from '../../ui/IconButton';
import { Menu, MenuItem } from '../../ui/Menu';
import { Tooltip } from '../../ui/Tooltip';
import { windowFocusManager } from '../windows/pageWindows';
import type { TilePreset } from '../windows/WindowFocusManager';
import { PressAndHold } from './PressAndHold';

/**
 * Let go after 300 ms, it tiles. At 400 ms the menu opens with the pointer still down, and the
 * release that follows does nothing, as the press is over by then.
 */
const HOLD_MS = 400;

const tilePresets: readonly { preset: TilePreset; textKey: string; Icon: typeof LayoutGrid }[] = [
  { preset: 'grid', textKey: 'RoomBar:tile', Icon: LayoutGrid },
  { preset: 'main-stack', textKey: 'RoomBar:mainAndStack', Icon: LayoutPanelLeft },
  { preset: 'main-row', textKey: 'RoomBar:mainAndRow', Icon: LayoutPanelTop },
];

const tile = (): number => windowFocusManager.applyTilePreset('grid');

/** Lays out the tables' windows; held, it offers other layouts. */
export function TileButton() {
  const t = useTexts('RoomBar');
  const [isMenuOpen, setMenuOpen] = useState(false);
  // Made once and kept in state. A new one with each render would know nothing of a press that
  // began before it, and the release would be lost.
  const [button] = useState(
    () =>
      new PressAndHold({
        timers: createBrowserEnvironment(window).timers,
        holdMs: HOLD_MS,
        onPress: tile,
        onHold: () => setMenuOpen(true),
      }),
  );
  // The effect does nothing but hand back `cancel` as its cleanup, so a button that goes away
  // while held opens no menu afterwards.
  useEffect(() => button.cancel, [button]);
  return (
    <Tooltip content={t('RoomBar:tileWindowsHint')} side="bottom">
      <span>
        <Menu
          open={isMenuOpen}
          onOpenChange={(isOpen) => {
            // Takes the menu's word for closing alone. Opening is left to the hold and the down
            // arrow.
            if (!isOpen) setMenuOpen(false);
          }}
          trigger={
            <IconButton
              label={t('RoomBar:tileWindows')}
              onPointerDown={(event) => event.button === 0 && button.press()}
              onPointerUp={button.release}
              onPointerLeave={button.cancel}
              // A click that no pointer has made comes from the keyboard.
              onClick={(event) => event.detail === 0 && tile()}
              onKeyDown={(event) => event.key === 'ArrowDown' && setMenuOpen(true)}
            >
              <LayoutGrid />
            </IconButton>
          }
        >
          {tilePresets.map(({ preset, textKey, Icon }) => (
            <MenuItem key={preset} icon={<Icon />} onSelect={() => windowFocusManager.applyTilePreset(preset)}>
              {t(textKey)}
            </MenuItem>
          ))}
        </Menu>
      </span>
    </Tooltip>
  );
}
