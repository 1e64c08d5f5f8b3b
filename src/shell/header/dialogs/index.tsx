import { Suspense, type ReactNode } from 'react';
import { lazyScreen } from '../../lazyScreen';
import { ScreenBoundary } from '../../ScreenBoundary';

type DialogModule<Props> = Parameters<typeof lazyScreen<Props & object>>[0];

/** A dialog in a module of its own. Until it has come, and where it doesn't, the page stays as it is. */
function lazyDialog<Props extends object>(load: DialogModule<Props>): (props: Props) => ReactNode {
  const Dialog = lazyScreen<Props>(load);
  return (props) => (
    <ScreenBoundary fallback={null}>
      <Suspense>
        <Dialog {...props} />
      </Suspense>
    </ScreenBoundary>
  );
}

export const AboutModal = lazyDialog(() => import('./AboutModal'));
export const DepositCashierModal = lazyDialog(() => import('./DepositCashierModal'));
export const Profile = lazyDialog(() => import('./Profile'));
export const SettingsModal = lazyDialog(() => import('./SettingsModal'));

// Their features are still to come.
export const AccountProfileModal = lazyDialog(async () => ({ default: (await import('./standIns')).AccountStandIn }));
export const AvatarPickerEntry = lazyDialog(async () => ({ default: (await import('./standIns')).AvatarStandIn }));
export const HistoryModal = lazyDialog(async () => ({ default: (await import('./standIns')).HistoryStandIn }));
