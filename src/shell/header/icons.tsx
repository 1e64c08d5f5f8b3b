/** The header's own drawings, in the colour of the text beside them. */

export function PokerNavIcon() {
  // Hidden from screen readers, so the text beside it has to carry the meaning.
  return (
    <svg width="14" height="16" viewBox="0 0 14 16" fill="currentColor" aria-hidden>
      <path d="M7 0C4.7 3.5 0 5.4 0 9.400a3.6 3.6 0 0 0 6 2.700C5.9 13.6 5.3 15 4.2 16h5.600C8.7 15 8.1 13.6 8 12.100a3.6 3.6 0 0 0 6-2.700C14 5.4 9.3 3.5 7 0Z" />
    </svg>
  );
}

export function CasinoNavIcon() {
  // With evenodd the three circles inside the rounded square stay unpainted, and the background
  // shows through them.
  return (
    <svg width="16" height="16" viewBox="0 0 16 16" fill="currentColor" aria-hidden>
      <path
        fillRule="evenodd"
        d="M3 0h10a3 3 0 0 1 3 3v10a3 3 0 0 1-3 3H3a3 3 0 0 1-3-3V3a3 3 0 0 1 3-3Zm1.5 3a1.5 1.5 0 1 0 0 3 1.5 1.5 0 0 0 0-3Zm7 7a1.5 1.5 0 1 0 0 3 1.5 1.5 0 0 0 0-3ZM8 6.500a1.5 1.5 0 1 0 0 3 1.5 1.5 0 0 0 0-3Z"
      />
    </svg>
  );
}

/**
 * Takes up x from 0 to 7 of the 15 wide box and is centred on y 7.5. The marks to its right start
 * at 9.5 and share that centre, so the speaker doesn't shift when the icon changes.
 */
const SPEAKER = 'M0 5h3l4-3.500v12L3 10H0Z';

export function VolumeMutedIcon() {
  return (
    <VolumeIcon>
      <path d="M9.5 5.500l4 4M13.5 5.500l-4 4" />
    </VolumeIcon>
  );
}

export function VolumeLowIcon() {
  return (
    <VolumeIcon>
      <path d="M9.5 5.300a3 3 0 0 1 0 4.4" />
    </VolumeIcon>
  );
}

/**
 * Keeps the inner arc of the low icon and adds a wider one, from y 3 to 12.
 */
export function VolumeHighIcon() {
  return (
    <VolumeIcon>
      <path d="M9.5 5.300a3 3 0 0 1 0 4.400M11.5 3a6.2 6.2 0 0 1 0 9" />
    </VolumeIcon>
  );
}

/**
 * Children are drawn as lines and not filled: the group sets their stroke, and the svg's fill of
 * none reaches them. The speaker sets its own fill.
 */
function VolumeIcon({ children }: { children: React.ReactNode }) {
  return (
    <svg width="15" height="15" viewBox="0 0 15 15" fill="none" aria-hidden>
      <path fill="currentColor" d={SPEAKER} />
      <g stroke="currentColor" strokeWidth="1.5" strokeLinecap="round">
        {children}
      </g>
    </svg>
  );
}
