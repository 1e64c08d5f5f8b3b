/*
 * Binds AskerIn to PracticeRoom, so that users needn't name the room.
 */
import type { AskerIn } from '../ground/AskerIn';
import type { PracticeRoom } from './PracticeRoom';

export type Asker = AskerIn<PracticeRoom>;
