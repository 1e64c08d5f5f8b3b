/*
 * Lists the manager's audio presets in a menu behind a speaker button and ticks the selected one.
 * The choice itself lives in the manager; the component keeps a copy of the id in state, so that a
 * pick redraws the tick and the button's title.
 */
import Speaker from 'lucide-react/icons/speaker';
import { memo, useState } from 'react';
import { useTexts } from '../../i18n';
import { IconButton } from '../../ui/IconButton';
import { Menu, MenuCheckItem } from '../../ui/Menu';
import type { AudioPresetManager } from '../sound/AudioPresetManager';

/** Chooses how this table sounds. Tables that are opened later follow. */
export const AudioPresetMenu = memo(function AudioPresetMenu({ manager }: { manager: AudioPresetManager }) {
  const t = useTexts('GameRoom');
  // Read once, at mount. Later the state takes the id that setSelectedPresetId returns, not the
  // one clicked, so the tick follows the manager's answer.
  const [selectedId, setSelectedId] = useState(() => manager.getSelectedPresetId());
  const name = manager.getPreset(selectedId).label;
  return (
    <Menu
      trigger={
        <IconButton
          label={t('GameRoom:header.audioPreset')}
          size="small"
          title={t('GameRoom:header.audioPresetNamed', { name })}
        >
          <Speaker />
        </IconButton>
      }
    >
      {manager.getPresets().map(({ id, label }) => (
        <MenuCheckItem
          key={id}
          icon={<Speaker aria-hidden />}
          checked={id === selectedId}
          onChange={() => setSelectedId(manager.setSelectedPresetId(id))}
        >
          {label}
        </MenuCheckItem>
      ))}
    </Menu>
  );
});
