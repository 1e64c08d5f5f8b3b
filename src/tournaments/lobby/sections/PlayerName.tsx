/*
 * Draws a player's flag, name and, for the viewer himself, a "(You)" that is not translated.
 */
import { CountryFlagTooltip } from './CountryFlagTooltip';

interface PlayerNameProps {
  username: string | undefined;
  countryCode: string | null | undefined;
  isOwn: boolean;
}

export function PlayerName({ username, countryCode, isOwn }: PlayerNameProps) {
  return (
    <>
      <CountryFlagTooltip countryCode={countryCode} />
      {username}
      {isOwn && ' (You)'}
    </>
  );
}
