import { median, percentile95, type Measure } from './Measure';

export interface ChessMove {
  piece: string;
  from: number;
  to: number;
  /** Where the piece can go next. */
  reached: number[];
}

/**
 * A fixed piece of work, to compare others with: an endless game, of which each call finds the next move. Nothing in
 * here may ever change, or the limits of all measures mean something else. Pieces take no others, so that every move
 * is as much work as the last. Pages run this function too: it needs nothing from outside.
 */
export function startChess(): () => ChessMove {
  const directions = new Map([
    [
      'rook',
      [
        [0, 1],
        [1, 0],
        [0, -1],
        [-1, 0],
      ],
    ],
    [
      'bishop',
      [
        [1, 1],
        [1, -1],
        [-1, -1],
        [-1, 1],
      ],
    ],
    [
      'knight',
      [
        [1, 2],
        [2, 1],
        [2, -1],
        [1, -2],
        [-1, -2],
        [-2, -1],
        [-2, 1],
        [-1, 2],
      ],
    ],
  ]);
  const row = ['rook', 'knight', 'bishop', 'rook', 'bishop', 'knight', 'bishop', 'rook'];
  let squares: (string | null)[] = Array.from({ length: 64 }, (_, index) => {
    const rank = Math.floor(index / 8);
    return rank < 2 || rank > 5 ? row[(index + rank) % 8]! : null;
  });
  let count = 0;

  const listReached = (from: number): number[] => {
    const piece = squares[from]!;
    const steps = piece === 'knight' ? 1 : 7;
    return directions.get(piece)!.flatMap(([across = 0, up = 0]) => {
      const reached: number[] = [];
      for (let step = 1; step <= steps; step += 1) {
        const [file, rank] = [(from % 8) + across * step, Math.floor(from / 8) + up * step];
        if (file < 0 || file > 7 || rank < 0 || rank > 7 || squares[rank * 8 + file]) break;
        reached.push(rank * 8 + file);
      }
      return reached;
    });
  };

  return () => {
    const moves = squares.flatMap((piece, from) => (piece ? listReached(from).map((to) => ({ piece, from, to })) : []));
    count += 1;
    const move = moves[(count * 31) % moves.length]!;
    squares = squares.with(move.from, null).with(move.to, move.piece);
    return { ...move, reached: listReached(move.to) };
  };
}

const MICROSECONDS_PER_MS = 1000;

/** For how long this program has worked: while others have the processor, this clock stands still. */
export function readWorkedMs(): number {
  const { user, system } = process.cpuUsage();
  return (user + system) / MICROSECONDS_PER_MS;
}

/**
 * For what runs without a page: how long all but the slowest twentieth of some steps took, in moves that are only
 * thought out. They come in between the steps, so that whatever slows these down does so to them.
 */
export class BlindChess {
  private readonly findMove = startChess();
  private readonly steps: number[] = [];
  private readonly moves: number[] = [];

  /** `movesBetween`: more than one after steps so long that the first moves behind them are slow, too. */
  constructor(private readonly movesBetween = 1) {}

  /** To be called after each step, with how long the program worked on it. */
  follow(stepMs: number): void {
    this.steps.push(stepMs);
    const workedBefore = readWorkedMs();
    for (let move = 0; move < this.movesBetween; move += 1) this.findMove();
    this.moves.push((readWorkedMs() - workedBefore) / this.movesBetween);
  }

  measure(name: string, limit: number): Measure {
    const milliseconds = percentile95(this.steps);
    return { name, figure: milliseconds / median(this.moves), limit, unit: 'blind', milliseconds };
  }
}
