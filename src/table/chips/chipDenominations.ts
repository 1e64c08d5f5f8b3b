export interface ChipDenomination {
  /** In the table's currency. */
  readonly value: number;
  readonly fill: string;
  /** The ends of the face's gradient. */
  readonly faceTop: string;
  readonly faceBottom: string;
  readonly center: string;
  readonly wall: string;
  /** The marks on the edge and the face. */
  readonly tick: string;
}

/** From the largest, the order in which an amount is paid out. */
export const CHIP_DENOMS: readonly ChipDenomination[] = [
  denomination(500000, '#B85C38', '#CE7048', '#9E4C2C', '#C4693F', '#7E3B22'),
  denomination(100000, '#4A6CF0', '#6583F4', '#3B58C8', '#5877F2', '#2F47A8'),
  denomination(25000, '#35B8AE', '#4ECDC3', '#2A968E', '#41C2B8', '#1F7D76'),
  denomination(5000, '#E06A94', '#E983A6', '#BE5379', '#E577A0', '#A34064'),
  denomination(1000, '#E8B33C', '#F2C55C', '#C7952B', '#EDBC4B', '#A87B22', '#FFFFFF'),
  denomination(500, '#8B5CF6', '#A47CF8', '#7346D6', '#9668F7', '#5C39AE'),
  denomination(100, '#33353C', '#4A4D57', '#232429', '#3E414A', '#17181C', '#E8E6DF'),
  denomination(25, '#2FA45C', '#43BC72', '#24824A', '#37AF66', '#1D6E3C'),
  denomination(5, '#D63A45', '#E25560', '#B02A35', '#DC4752', '#93242D'),
  denomination(1, '#E9E6DC', '#F7F5EE', '#CFCBBD', '#F0EEE5', '#B5B1A3', '#4467C9'),
  denomination(0.25, '#5AA7E0', '#74B9EA', '#4488BC', '#66B0E6', '#38709B'),
  denomination(0.05, '#C77B4A', '#D68F5F', '#A5613A', '#CD8554', '#8A5230'),
  denomination(0.01, '#9AA0A8', '#AFB5BD', '#7E848D', '#A4AAB2', '#666B73'),
];

const SMALLEST_VALUE = 0.01;
/** What the binary form of an amount may be off by. */
const TOLERANCE = 1e-9;

export interface ChipCount {
  value: number;
  count: number;
}

/** The fewest chips that make an amount; a trace of money is one smallest chip. */
export function breakIntoChips(amount: number): ChipCount[] {
  const chips: ChipCount[] = [];
  let rest = amount;
  for (const { value } of CHIP_DENOMS) {
    const count = Math.floor(rest / value + TOLERANCE);
    if (count < 1) continue;
    chips.push({ value, count });
    rest = Math.round((rest - count * value) * 100) / 100;
  }
  return chips.length === 0 && amount > 0 ? [{ value: SMALLEST_VALUE, count: 1 }] : chips;
}

export function denomFor(value: number): ChipDenomination {
  return CHIP_DENOMS.find((denom) => denom.value === value) ?? CHIP_DENOMS.at(-1)!;
}

function denomination(
  value: number,
  fill: string,
  faceTop: string,
  faceBottom: string,
  center: string,
  wall: string,
  tick = '#F2EFE6',
): ChipDenomination {
  return { value, fill, faceTop, faceBottom, center, wall, tick };
}
