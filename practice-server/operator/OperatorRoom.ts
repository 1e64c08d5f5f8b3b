import type { Brake } from '../ground/Brake';
import type { Operator } from './Operator';

/** What the operator's pages and answers need of the room. */
export interface OperatorRoom {
  readonly operator: Operator;
  readonly requests: Brake;
}
