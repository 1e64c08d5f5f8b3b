/*
 * Draws a lock beside a tournament's name, or nothing when no password is known to be needed. The
 * flags from the list are reported to the access store in an effect, and what is shown is read
 * back from the store, which may know more by now. Outside the provider the flags alone decide.
 */
import LockKeyhole from 'lucide-react/icons/lock-keyhole';
import { useEffect } from 'react';
import { useTexts } from '../../../i18n';
import type { TournamentAccessFlags } from '../../../protocol/tournament';
import { classNames } from '../../../ui/classNames';
import { Tooltip } from '../../../ui/Tooltip';
import { useTournamentAccess } from './useTournamentAccess';
import styles from './TournamentLockBadge.module.css';

const looks = {
  unknown: { textKey: 'Tournament:access.unknown', labelKey: 'Tournament:access.unknownLabel' },
  granted: { textKey: 'Tournament:access.granted', labelKey: 'Tournament:access.grantedLabel' },
  required: { textKey: 'Tournament:access.required', labelKey: 'Tournament:access.requiredLabel' },
};

interface TournamentLockBadgeProps extends TournamentAccessFlags {
  gameId: string;
  tournamentName: string;
  showLabel?: boolean;
  size?: 'small' | 'medium';
  className?: string;
}

/**
 * Beside a tournament's name: whether it needs a password, and whether the player has given it. What the list says is
 * passed on, and what is known by now is shown.
 */
export function TournamentLockBadge({
  gameId,
  tournamentName,
  isPasswordProtected,
  hasPasswordAccess,
  accessRequired,
  accessCode,
  showLabel = false,
  size = 'small',
  className,
}: TournamentLockBadgeProps) {
  const t = useTexts('Tournament');
  const access = useTournamentAccess();
  // The function is taken out so that the effect doesn't depend on the store. That is a new object
  // with each revision, and every change would report the same flags again.
  const observe = access?.observeTournament;
  useEffect(() => {
    observe?.({ gameId, tournamentName, isPasswordProtected, hasPasswordAccess, accessRequired, accessCode });
  }, [observe, gameId, tournamentName, isPasswordProtected, hasPasswordAccess, accessRequired, accessCode]);

  const known = access?.getKnownAccess(gameId);
  const protection = access ? access.getKnownProtection(gameId) : isPasswordProtected;
  // Covers a tournament whose protection isn't known yet. With `protection` undefined and
  // `accessRequired` true the badge appears as 'unknown'; with `protection` false that flag no
  // longer counts.
  const needsCheck = known === false || (accessRequired === true && protection !== false);
  if (protection !== true && !needsCheck) return null;

  // A known false wins over a list that still says true, since `??` passes on only null and
  // undefined.
  const hasAccess = known ?? hasPasswordAccess === true;
  // Protection comes first: 'granted' and 'required' are shown only when the password is certain
  // to exist.
  const state = protection !== true ? 'unknown' : hasAccess ? 'granted' : 'required';
  const { labelKey, textKey } = looks[state];
  const text = t(textKey);
  return (
    <Tooltip content={text}>
      <span
        role="img"
        aria-label={`${tournamentName}: ${text}.`}
        className={classNames(styles.badge, styles[size], className)}
        data-tournament-lock-game-id={gameId}
        data-tournament-access={state}
      >
        <LockKeyhole aria-hidden />
        {showLabel && <span>{t(labelKey)}</span>}
      </span>
    </Tooltip>
  );
}
