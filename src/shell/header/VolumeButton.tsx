/*
 * Shows a speaker button whose popover holds a vertical slider and a mute button. Both act on one
 * VolumeControl, which is given the sound functions, the timers and a way to save the volume in
 * the user's settings. Reading it through useStore keeps slider and icons in step with it.
 */
import Volume2 from 'lucide-react/icons/volume-2';
import VolumeX from 'lucide-react/icons/volume-x';
import { useEffect, useState } from 'react';
import { useTexts } from '../../i18n';
import { getSoundVolume, isSoundMuted, setSoundMuted, setSoundVolume } from '../../sound';
import { IconButton } from '../../ui/IconButton';
import { Popover } from '../../ui/Popover';
import { Slider } from '../../ui/Slider';
import { useStore } from '../../ui/useStore';
import { useAppShell } from '../AppShellContext';
import { VolumeHighIcon, VolumeLowIcon, VolumeMutedIcon } from './icons';
import { VolumeControl } from './VolumeControl';
import styles from './VolumeButton.module.css';

/**
 * The lowest percentage with the high icon: 49 still shows the low one, 50 the high one.
 */
const HIGH_VOLUME = 50;

export function VolumeButton() {
  const t = useTexts('DesktopHeader');
  const control = useVolumeControl();
  const { volume, isMuted } = useStore(control);
  // Volume 0 gets the muted icon, too, but the mute button's label and icon follow isMuted alone.
  const isSilent = isMuted || volume === 0;
  const icon = isSilent ? <VolumeMutedIcon /> : volume < HIGH_VOLUME ? <VolumeLowIcon /> : <VolumeHighIcon />;
  return (
    <Popover
      label={t('DesktopHeader:volume.label')}
      trigger={
        <IconButton label={t('DesktopHeader:volume.label')} size="small">
          {icon}
        </IconButton>
      }
      className={styles.popover}
    >
      <div className={styles.slider}>
        <Slider
          vertical
          label={t('DesktopHeader:volume.label')}
          value={volume}
          onChange={control.moveTo}
          largeStep={10}
          formatValue={(value) => `${value}%`}
        />
      </div>
      <IconButton
        label={t(isMuted ? 'DesktopHeader:volume.unmute' : 'DesktopHeader:volume.mute')}
        size="small"
        onClick={control.toggleMute}
      >
        {isMuted ? <Volume2 /> : <VolumeX />}
      </IconButton>
    </Popover>
  );
}

function useVolumeControl(): VolumeControl {
  const { environment, interactionHandler } = useAppShell();
  // The initializer makes one control for as long as the component is mounted; one made on each
  // render would lose its state.
  const [control] = useState(
    () =>
      new VolumeControl({
        timers: environment.timers,
        sound: { getSoundVolume, isSoundMuted, setSoundMuted, setSoundVolume },
        save: (clientVolume) => interactionHandler.updateUserSettingsSilent({ clientVolume }),
      }),
  );
  // Hands over dispose itself as the cleanup, to run at unmount. Like moveTo and toggleMute it is
  // called without its object, so it has to be bound.
  useEffect(() => control.dispose, [control]);
  return control;
}
