import Speaker from 'lucide-react/icons/speaker';
import { memo, useState } from 'react';
import { IconButton } from '../../ui/IconButton';
import { Menu, MenuCheckItem } from '../../ui/Menu';
import type { AudioPresetManager } from '../sound/AudioPresetManager';

/** Chooses how this table sounds. Tables that are opened later follow. */
export const AudioPresetMenu = memo(function AudioPresetMenu({ manager }: { manager: AudioPresetManager }) {
  const [selectedId, setSelectedId] = useState(() => manager.getSelectedPresetId());
  return (
    <Menu
      trigger={
        <IconButton label="Audio preset" size="small" title={`Audio preset: ${manager.getPreset(selectedId).label}`}>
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
