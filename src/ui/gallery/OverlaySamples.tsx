import ExternalLink from 'lucide-react/icons/external-link';
import Globe from 'lucide-react/icons/globe';
import History from 'lucide-react/icons/history';
import LogOut from 'lucide-react/icons/log-out';
import Ticket from 'lucide-react/icons/ticket';
import User from 'lucide-react/icons/user';
import Volume2 from 'lucide-react/icons/volume-2';
import { useState } from 'react';
import { Button } from '../Button';
import { Dialog } from '../Dialog';
import { IconButton } from '../IconButton';
import { Menu, MenuCheckItem, MenuGroup, MenuItem, MenuLink, MenuSeparator } from '../Menu';
import { Popover } from '../Popover';
import { SearchMenu } from '../SearchMenu';
import { Select } from '../Select';
import { Slider } from '../Slider';
import { TextField } from '../TextField';
import { ToastQueue, type ToastVariant } from '../ToastQueue';
import { ToastView } from '../ToastView';
import { Tooltip } from '../Tooltip';
import { VLMToast } from '../VLMToast';
import { Row, Section } from './Sample';
import styles from './Gallery.module.css';

const languages = [
  ['de', 'Deutsch'],
  ['en', 'English'],
  ['es', 'Español'],
  ['fr', 'Français'],
  ['id', 'Bahasa Indonesia'],
  ['ja', '日本語'],
  ['ms', 'Bahasa Melayu'],
  ['pl', 'Polski'],
  ['tr', 'Türkçe'],
].map(([value, label]) => ({ value: value!, label: label! }));

const speeds = [
  { value: 1, label: 'Calm' },
  { value: 2, label: 'Quick' },
];

const notices: [ToastVariant, string][] = [
  ['success', 'You have been registered for the Sunday Grand'],
  ['error', 'The table option did not receive a response. Please try again.'],
  ['info', 'You will leave the table after the current hand ends'],
];

export function OverlaySamples() {
  const [language, setLanguage] = useState('en');
  const [dialog, setDialog] = useState<'leave' | 'settings' | 'frame' | null>(null);
  const [isTiling, setTiling] = useState(true);
  const [speed, setSpeed] = useState(1);
  const [volume, setVolume] = useState(70);
  const [toasts] = useState(() => new ToastQueue());
  const showNotices = (): void => {
    for (const [variant, message] of notices) toasts.enqueue(message, { variant });
  };
  return (
    <Section title="Overlays">
      <Row>
        <Menu trigger={<Button>Account</Button>} align="start">
          <MenuItem icon={<User />} onSelect={() => toasts.enqueue('Profile')}>
            Profile
          </MenuItem>
          <MenuItem icon={<History />} note="H" onSelect={() => toasts.enqueue('History')}>
            History
          </MenuItem>
          <MenuLink icon={<ExternalLink />} href="#help">
            Help
          </MenuLink>
          <MenuGroup title="Tables">
            <MenuCheckItem checked={isTiling} onChange={setTiling}>
              Tile new tables
            </MenuCheckItem>
            <MenuItem disabled onSelect={() => undefined}>
              Close all tables
            </MenuItem>
          </MenuGroup>
          <MenuSeparator />
          <MenuItem icon={<LogOut />} danger onSelect={() => toasts.enqueue('Signed out')}>
            Sign out
          </MenuItem>
        </Menu>
        <SearchMenu
          trigger={
            <IconButton label="Language" variant="outline">
              <Globe />
            </IconButton>
          }
          label="Language"
          items={languages}
          value={language}
          onChange={setLanguage}
          placeholder="Search..."
          emptyText="No languages found"
          align="start"
        />
        <Popover
          label="Tickets"
          trigger={
            <IconButton label="Tickets" variant="outline">
              <Ticket />
            </IconButton>
          }
        >
          Your tickets for tournaments will wait here.
        </Popover>
        <Popover
          label="Volume"
          trigger={
            <IconButton label="Volume" variant="outline">
              <Volume2 />
            </IconButton>
          }
        >
          <div className={styles.volume}>
            <Slider label="Volume" value={volume} onChange={setVolume} vertical />
          </div>
        </Popover>
        <Tooltip content="Bring the table back into the main window">
          <Button variant="outline">Tooltip</Button>
        </Tooltip>
        <Button variant="outline" onClick={() => setDialog('leave')}>
          Question
        </Button>
        <Button variant="outline" onClick={() => setDialog('settings')}>
          Dialog
        </Button>
        <Button variant="outline" onClick={() => setDialog('frame')}>
          Page in a dialog
        </Button>
        <Button variant="outline" onClick={showNotices}>
          Notices
        </Button>
      </Row>
      <Dialog
        open={dialog === 'leave'}
        onClose={() => setDialog(null)}
        title="Leave the table?"
        description="Your hand will be folded, and your chips go back to your balance when the hand has ended."
        actions={
          <>
            <Button onClick={() => setDialog(null)}>Stay</Button>
            <Button variant="primary" onClick={() => setDialog(null)}>
              Leave
            </Button>
          </>
        }
      />
      <Dialog open={dialog === 'settings'} onClose={() => setDialog(null)} title="Settings" size="medium">
        <TextField label="Name at the table" defaultValue="north" />
        <Select label="Speed" options={speeds} value={speed} onChange={setSpeed} />
      </Dialog>
      <Dialog open={dialog === 'frame'} onClose={() => setDialog(null)} title="Cashier" size="large" modal={false}>
        The page in here keeps the keyboard.
      </Dialog>
      <ToastView queue={toasts} content={VLMToast} />
    </Section>
  );
}
