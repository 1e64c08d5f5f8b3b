import { findByName } from '../../protocol/values';
import { TABLE_ASPECT } from './tableScale';

/** How the table's own parts look. Absent sizes: the table takes the room that it has. */
export interface TableTheme {
  readonly tableBorder: string;
  readonly tableBoxShadow: string;
  readonly potInfoColor: string;
  readonly potValueColor: string;
  readonly tableAspectRatio: string;
  readonly tableWidth?: string;
}

const defaultTheme: TableTheme = Object.freeze({
  tableBorder: 'none',
  tableBoxShadow: 'none',
  potInfoColor: 'white',
  potValueColor: '#3AD65D',
  tableAspectRatio: `${TABLE_ASPECT.width} / ${TABLE_ASPECT.height}`,
});

const framedThemes = {
  luxury: buildFramedTheme('#B8860B', '#FFD700', '#FFFFFF', '#FFD700'),
  western: buildFramedTheme('#8B4513', '#D2691E', '#F4A460', '#FFD700'),
  space: buildFramedTheme('#4B0082', '#8A2BE2', '#E6E6FA', '#7FFF00'),
};

/** "luxury", "western", "space"; every other name gives the table without a frame. */
export function getTableTheme(name: string | null | undefined): TableTheme {
  return findByName(framedThemes, name) ?? defaultTheme;
}

function buildFramedTheme(frame: string, ring: string, potInfoColor: string, potValueColor: string): TableTheme {
  return Object.freeze({
    tableBorder: `15px solid ${frame}`,
    tableBoxShadow: `0 0 0 2px ${ring}, inset 0 0 0 2px ${ring}`,
    potInfoColor,
    potValueColor,
    tableAspectRatio: '1243 / 650',
    tableWidth: '1300px',
  });
}
