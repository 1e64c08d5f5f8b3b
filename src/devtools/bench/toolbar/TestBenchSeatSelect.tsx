/*
 * Offers the possible seat counts and turns the string that the select reports back into a number
 * for its caller.
 */
import { TestBenchSelect } from './TestBenchSelect';

interface TestBenchSeatSelectProps {
  maximum: number;
  value: number;
  onChange: (seatCount: number) => void;
}

/** From nobody to a full table. */
export function TestBenchSeatSelect({ maximum, value, onChange }: TestBenchSeatSelectProps) {
  // One entry more than the maximum, since 0 counts too: a maximum of 6 gives seven entries, 0 to
  // 6.
  const counts = Array.from({ length: maximum + 1 }, (_, count) => ({ value: count, label: count }));
  return (
    <TestBenchSelect
      text="Seats"
      label={`Occupied seats, maximum ${maximum}`}
      options={counts}
      value={value}
      onChange={(count) => onChange(Number(count))}
    />
  );
}
