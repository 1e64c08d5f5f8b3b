/*
 * Draws the kit's buttons side by side: the listed variants enabled and disabled, then sizes, an
 * icon, busy states and icon buttons. Only the sound button reacts to a click here; its pressed
 * state lives in the component and flips each time.
 */
import Bell from 'lucide-react/icons/bell';
import Plus from 'lucide-react/icons/plus';
import Settings from 'lucide-react/icons/settings';
import Volume2 from 'lucide-react/icons/volume-2';
import { useState } from 'react';
import { Button, type ButtonVariant } from '../Button';
import { IconButton } from '../IconButton';
import { Row, Section } from './Sample';

/**
 * Both variant rows are built from this list, and each entry doubles as the React key, so none may
 * appear twice. The first row makes its text from the entry: 'primary' reads "Primary". The type
 * rejects a name that Button does not know, but does not notice one that is left out here.
 */
const variants: ButtonVariant[] = ['primary', 'secondary', 'outline', 'quiet', 'success', 'danger'];

export function ButtonSamples() {
  // Starts pressed, so that look shows before the first click.
  const [isPressed, setPressed] = useState(true);
  return (
    <Section title="Buttons">
      <Row>
        {variants.map((variant) => (
          <Button key={variant} variant={variant}>
            {variant[0]!.toUpperCase() + variant.slice(1)}
          </Button>
        ))}
      </Row>
      <Row>
        {variants.map((variant) => (
          <Button key={variant} variant={variant} disabled>
            Disabled
          </Button>
        ))}
      </Row>
      <Row>
        <Button size="small" variant="primary">
          Small
        </Button>
        <Button variant="primary" icon={<Plus />}>
          Deposit
        </Button>
        <Button size="large" variant="primary">
          Take a seat
        </Button>
        <Button size="large" variant="primary" busy>
          Take a seat
        </Button>
        <Button busy>Saving</Button>
        <Button busy busyLabel="Joining…">
          Join
        </Button>
      </Row>
      <Row>
        <IconButton label="Settings" size="small">
          <Settings />
        </IconButton>
        <IconButton label="Settings">
          <Settings />
        </IconButton>
        <IconButton label="Notices" variant="filled">
          <Bell />
        </IconButton>
        <IconButton label="Notices" variant="outline">
          <Bell />
        </IconButton>
        <IconButton label="Sound" pressed={isPressed} onClick={() => setPressed(!isPressed)}>
          <Volume2 />
        </IconButton>
        <IconButton label="Settings" disabled>
          <Settings />
        </IconButton>
      </Row>
    </Section>
  );
}
