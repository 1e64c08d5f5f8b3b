/*
 * Lets the viewer pick one of the manager's sound presets from a menu whose trigger names the
 * current one. The manager is told of each choice, and the component mirrors the id in state so
 * that the title and the check mark are drawn again.
 */
import Speaker from 'lucide-react/icons/speaker';
import { memo, useState } from 'react';
import { hasText, useTexts, type TextLookUp } from '../../../i18n';
import { IconButton } from '../../../ui/IconButton';
import { Menu, MenuCheckItem } from '../../../ui/Menu';
import type { AudioPresetManager } from '../../sound/AudioPresetManager';
import type { TableSoundPreset } from '../../sound/tableSoundPresets';

/** Chooses how this table sounds. Tables that are opened later follow. */
export const AudioPresetMenu = memo(function AudioPresetMenu({ manager }: { manager: AudioPresetManager }) {
  const t = useTexts('GameRoom');
  // On a change, what setSelectedPresetId returns is stored and not the id that was clicked, so
  // the mark follows the manager's answer.
  const [selectedId, setSelectedId] = useState(() => manager.getSelectedPresetId());
  const name = describePreset(manager.getPreset(selectedId), t);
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
      {manager.getPresets().map((preset) => (
        <MenuCheckItem
          key={preset.id}
          icon={<Speaker aria-hidden />}
          checked={preset.id === selectedId}
          onChange={() => setSelectedId(manager.setSelectedPresetId(preset.id))}
        >
          {describePreset(preset, t)}
        </MenuCheckItem>
      ))}
    </Menu>
  );
});

/** Some bear a name, the others a word for how they sound. */
function describePreset({ id, label }: TableSoundPreset, t: TextLookUp): string {
  // A translation wins over the preset's own label: for the id "x" GameRoom:audioPresets.x is
  // looked up first.
  const key = `GameRoom:audioPresets.${id}`;
  return hasText(key) ? t(key) : label;
}
