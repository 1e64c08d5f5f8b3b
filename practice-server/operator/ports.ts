import type { AskerIn } from '../ground/AskerIn';
import type { Brake } from '../ground/Brake';
import type { Operator } from './Operator';

/** What the operator's pages and answers need of the room. */
export interface PracticeRoom {
  readonly operator: Operator;
  readonly requests: Brake;
}

export type Asker = AskerIn<PracticeRoom>;
