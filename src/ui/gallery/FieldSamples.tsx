/*
 * Draws the kit's form controls and tabs, enabled and disabled, with labels shown and hidden. The
 * text fields get at most a default value and keep what is typed themselves. The other enabled
 * controls are controlled: they get their value from the state held here and hand a change to its
 * setter, which renders the section anew.
 */
import Eye from 'lucide-react/icons/eye';
import Search from 'lucide-react/icons/search';
import { useState } from 'react';
import { Checkbox } from '../Checkbox';
import { IconButton } from '../IconButton';
import { MultiSelect } from '../MultiSelect';
import { Select } from '../Select';
import { Slider } from '../Slider';
import { Switch } from '../Switch';
import { Tab, TabList, TabPanel, Tabs } from '../Tabs';
import { TextField } from '../TextField';
import { Row, Section } from './Sample';
import styles from './Gallery.module.css';

/**
 * Shared by the multiple select and the single ones. The states below hold a `value` such as
 * 'low', not the label "$0.25 / $0.50", so renaming a value here means changing the starting state
 * and the closed select with it.
 */
const stakes = [
  { value: 'micro', label: '$0.01 / $0.02' },
  { value: 'low', label: '$0.25 / $0.50' },
  { value: 'middle', label: '$1 / $2' },
  { value: 'high', label: '$25 / $50', disabled: true },
];

export function FieldSamples() {
  // The closed select has the same setter but a fixed value of 'low', so it does not follow this
  // state.
  const [stake, setStake] = useState<string | null>('low');
  // Null stands for no choice yet, the case for which that select has its placeholder.
  const [none, setNone] = useState<string | null>(null);
  // Only the length is shown as text: "0 chosen" at first, "2 chosen" after two picks.
  const [several, setSeveral] = useState<string[]>([]);
  // The first slider turns the number into text with `formatValue`, so 40 reads "$40". The closed
  // one stays at 30 whatever this holds.
  const [bet, setBet] = useState(40);
  // One state for the checkbox and the switch: changing either changes both.
  const [isOn, setOn] = useState(true);
  // Has to equal the `value` of a tab and of its panel. The disabled 'closed' tab has no panel, so
  // starting with it would leave the space below the tabs empty.
  const [tab, setTab] = useState('players');
  // Kept apart from `tab` because the two sets have no value in common: a choice in one would
  // match nothing in the other. This set has no panels.
  const [view, setView] = useState('all');
  return (
    <Section title="Fields">
      <div className={styles.fields}>
        <TextField label="User name" placeholder="Your name at the table" autoComplete="off" />
        <TextField
          label="Password"
          type="password"
          defaultValue="secret123"
          autoComplete="off"
          error="Invalid credentials."
          end={
            <IconButton label="Show password" size="small">
              <Eye />
            </IconButton>
          }
        />
        <TextField label="Buy-in" defaultValue="100.00" inputMode="decimal" end="USD&nbsp;&nbsp;" hint="$40 to $200" />
        <TextField label="Closed" defaultValue="Not now" disabled />
        <TextField label="Search" hideLabel placeholder="Search..." type="search" start={<Search />} />
        <MultiSelect label="Any stakes" options={stakes} values={several} onChange={setSeveral}>
          {several.length} chosen
        </MultiSelect>
        <Select label="Stakes" hideLabel options={stakes} value={none} onChange={setNone} placeholder="All stakes" />
        <Select label="Stakes" options={stakes} value={stake} onChange={setStake} />
        <Select label="Closed" options={stakes} value="low" onChange={setStake} disabled />
      </div>
      <div className={styles.fields}>
        <Slider label="Bet" value={bet} onChange={setBet} formatValue={(value) => `$${value}`} />
        <Slider label="Closed" value={30} onChange={setBet} disabled />
        <Row>
          <Checkbox checked={isOn} onChange={setOn}>
            Wait for Big Blind
          </Checkbox>
          <Checkbox disabled checked>
            Closed
          </Checkbox>
        </Row>
        <Row>
          <Switch checked={isOn} onChange={setOn}>
            Sound
          </Switch>
          <Switch disabled>Closed</Switch>
        </Row>
      </div>
      <div className={styles.halves}>
        <Tabs value={tab} onChange={setTab}>
          <TabList label="Tournament">
            <Tab value="players">Players</Tab>
            <Tab value="tables">Tables</Tab>
            <Tab value="prizes">Prizes</Tab>
            <Tab value="closed" disabled>
              Closed
            </Tab>
          </TabList>
          <TabPanel value="players" className={styles.panel}>
            128 players are seated.
          </TabPanel>
          <TabPanel value="tables" className={styles.panel}>
            22 tables are running.
          </TabPanel>
          <TabPanel value="prizes" className={styles.panel}>
            18 places are paid.
          </TabPanel>
        </Tabs>
        <Tabs value={view} onChange={setView}>
          <TabList label="View" look="segments" stretch>
            <Tab value="all">All</Tab>
            <Tab value="running">Running</Tab>
            <Tab value="registered">Registered</Tab>
          </TabList>
        </Tabs>
      </div>
    </Section>
  );
}
