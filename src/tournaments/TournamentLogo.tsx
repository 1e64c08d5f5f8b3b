import { useState, type ComponentProps } from 'react';
import { defaultTournamentLogoUrl } from '../lobbies/lobbyAssets';

interface TournamentLogoProps extends Pick<ComponentProps<'img'>, 'className' | 'width' | 'height'> {
  imageName?: string;
  /** Absent beside the tournament's name, which says it all. */
  alt?: string;
}

/** The tournament's own picture, or the room's in its place. */
export function TournamentLogo({ imageName, alt = '', ...size }: TournamentLogoProps) {
  const [missing, setMissing] = useState<string | null>(null);
  const source = imageName && imageName !== missing ? `images/tournament/${imageName}` : defaultTournamentLogoUrl;
  return (
    <img
      {...size}
      src={source}
      alt={alt}
      draggable={false}
      style={{ objectFit: 'contain' }}
      onError={() => setMissing(imageName ?? null)}
    />
  );
}
