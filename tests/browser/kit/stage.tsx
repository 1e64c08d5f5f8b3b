/*
 * Draws one `AppModel` in the main page and in a popup, and hands the model, the popup and a way
 * to fill the grid to a test through `window`. The popup is opened before the first render because
 * the tree takes its window as a prop; where the browser refuses it, `window.popup` is null and
 * only the main page is drawn. Both counters read the same store.
 */
import { useEffect, useState } from 'react';
import { createRoot } from 'react-dom/client';
import { AppModel } from '../../../src/core/model/AppModel';
import { SamplePopup } from '../../../src/ui/gallery/SamplePopup';
import '../../../src/ui/styles';
import { useStore } from '../../../src/ui/useStore';
import { ViewCommit } from '../../../src/ui/ViewCommit';
import { VirtualGrid, type GridColumn } from '../../../src/ui/VirtualGrid';

interface TableRow {
  id: string;
  seated: number;
}

declare global {
  interface Window {
    model: AppModel;
    popup: Window | null;
    showRows(rows: TableRow[]): void;
  }
}

const model = new AppModel();
window.model = model;
window.popup = window.open('', 'kit-popup', 'width=600,height=400');

const columns: GridColumn<TableRow>[] = [
  { id: 'id', title: 'Table', sortValue: (row) => row.id, render: (row) => row.id },
  { id: 'seated', title: 'Players', sortValue: (row) => row.seated, render: (row) => row.seated },
  { id: 'join', title: 'Open', hideTitle: true, render: (row) => <button type="button">Open {row.id}</button> },
];

function Counter() {
  return <output>{useStore(model, (state) => state.userConnectedCount)}</output>;
}

function Grid() {
  const [rows, setRows] = useState<TableRow[]>([]);
  const [selected, setSelected] = useState<string | null>(null);
  useEffect(() => {
    // Exists only once this effect has run, so a caller has to wait for the grid. The state setter
    // never changes, so one assignment is enough.
    window.showRows = setRows;
  }, []);
  return (
    <div style={{ height: 400 }}>
      <VirtualGrid
        label="Tables"
        columns={columns}
        rows={rows}
        rowKey={(row) => row.id}
        selectedKey={selected}
        onRowClick={(row) => setSelected(row.id)}
        defaultSort={{ column: 'seated', descending: true }}
      />
    </div>
  );
}

createRoot(document.getElementById('root')!).render(
  <ViewCommit store={model}>
    <Counter />
    <Grid />
    {window.popup && (
      <SamplePopup window={window.popup} onClose={() => undefined}>
        <Counter />
      </SamplePopup>
    )}
  </ViewCommit>,
);
