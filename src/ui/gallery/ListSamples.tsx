/*
 * Shows a grid and a list over the same 500 made-up tables. Both read one state, which a timer
 * replaces every second, so they always get the same rows. The selection is kept as an id and not
 * as a row object, so it survives these replacements.
 */
import { useEffect, useState } from 'react';
import { formatDollarsAndCents } from '../../figures/money';
import { Avatar } from '../Avatar';
import { Button } from '../Button';
import { Tooltip } from '../Tooltip';
import { VirtualGrid, type GridColumn } from '../VirtualGrid';
import { VirtualList } from '../VirtualList';
import { Section } from './Sample';
import styles from './Gallery.module.css';

interface Table {
  id: string;
  name: string;
  bigBlind: number;
  /**
   * From 0 to 6, where 6 means full.
   */
  seated: number;
}

const TABLE_COUNT = 500;
const UPDATE_EVERY_MS = 1000;
const trees = ['Ash', 'Oak', 'Elm', 'Fir', 'Yew', 'Birch', 'Cedar', 'Maple', 'Rowan', 'Willow'];
const blinds = [0.02, 0.1, 0.5, 1, 2, 5, 10, 50];

/**
 * Worked out from the index alone, so every load starts alike. Index 12 gives 't12', "Elm 2", a
 * big blind of 2 (84 % 8 = 4) and 4 seated (60 % 7). The id 't12' is also the one that gets the
 * own-row style below.
 */
const startTables: Table[] = Array.from({ length: TABLE_COUNT }, (_, index) => ({
  id: `t${index}`,
  name: `${trees[index % trees.length]} ${Math.floor(index / trees.length) + 1}`,
  bigBlind: blinds[(index * 7) % blinds.length]!,
  seated: (index * 5) % 7,
}));

const columns: GridColumn<Table>[] = [
  {
    id: 'name',
    title: 'Table',
    share: 2,
    minWidth: 110,
    sortValue: (table) => table.name,
    render: (table) => table.name,
  },
  {
    id: 'stakes',
    title: 'Stakes',
    minWidth: 130,
    align: 'end',
    sortValue: (table) => table.bigBlind,
    render: (table) => `${formatDollarsAndCents(table.bigBlind / 2)} / ${formatDollarsAndCents(table.bigBlind)}`,
  },
  {
    id: 'buyIn',
    title: 'Buy In',
    minWidth: 90,
    align: 'end',
    // The buy-in is always 100 big blinds, so ordering by the blind gives the same order.
    sortValue: (table) => table.bigBlind,
    render: (table) => formatDollarsAndCents(table.bigBlind * 100),
  },
  {
    id: 'players',
    title: 'Players',
    minWidth: 80,
    align: 'center',
    sortValue: (table) => table.seated,
    // `|| undefined` drops the attribute for a table with open seats; a plain false would be
    // written out as "false" and still match a `[data-full]` selector.
    render: (table) => (
      <Tooltip content={table.seated === 6 ? 'This table is full' : 'This table has open seats'}>
        <span className={styles.seats} data-full={table.seated === 6 || undefined}>
          {table.seated} / 6
        </span>
      </Tooltip>
    ),
  },
  {
    id: 'join',
    title: 'Open',
    hideTitle: true,
    share: 1.5,
    minWidth: 120,
    // With -1 the button can still be clicked but is skipped by the Tab key; the grid decides
    // which one is the stop.
    render: (_table, isTabStop) => (
      <Button size="small" fullWidth tabIndex={isTabStop ? 0 : -1}>
        Open Table
      </Button>
    ),
  },
];

export function ListSamples() {
  const [tables, setTables] = useState(startTables);
  const [selected, setSelected] = useState<string | null>(null);

  useEffect(() => {
    // Passing the function lets React hand it the latest tables, so the effect needs no dependency
    // and one timer serves until unmount.
    const timer = setInterval(() => setTables(movePlayers), UPDATE_EVERY_MS);
    return () => clearInterval(timer);
  }, []);

  return (
    <Section title="Lists">
      <div className={styles.lists}>
        <VirtualGrid
          label="Tables"
          columns={columns}
          rows={tables}
          rowKey={(table) => table.id}
          selectedKey={selected}
          onRowClick={(table) => setSelected(table.id)}
          rowClass={(table) => (table.id === 't12' ? styles.ownRow : undefined)}
          defaultSort={{ column: 'players', descending: true }}
        />
        <VirtualList
          label="Players"
          items={tables}
          itemKey={(table) => table.id}
          itemHeight={44}
          renderItem={(table, index) => (
            <div className={styles.player}>
              <span className={styles.place}>{index + 1}</span>
              <Avatar name={table.name} size={26} decorative />
              {table.name}
            </div>
          )}
        />
      </div>
    </Section>
  );
}

/** As in a room that lives: at some tables somebody comes or goes. */
function movePlayers(tables: Table[]): Table[] {
  // About 25 of the 500 tables change per tick. The count steps up by one and wraps, so 5 becomes
  // 6 and 6 becomes 0. A changed table is a new object, and the others keep theirs.
  return tables.map((table) => (Math.random() < 0.05 ? { ...table, seated: (table.seated + 1) % 7 } : table));
}
