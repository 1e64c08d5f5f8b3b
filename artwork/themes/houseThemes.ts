import type { Felt } from '../lib/felt';
import type { Room } from '../lib/room';
import { emeraldDecoFelt, emeraldDecoRoom } from './emeraldDeco';

export const houseFelts: readonly Felt[] = [emeraldDecoFelt];

export const houseRooms: readonly Room[] = [emeraldDecoRoom];
