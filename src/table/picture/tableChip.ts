import { CHIP_DENOMS, type ChipDenomination } from '../chips/chipDenominations';

/** Every table has a chip of its own beside its stakes, always the same for the same name. */
export function getTableChipDenom(tableName: string): ChipDenomination {
  let hash = 0;
  for (let index = 0; index < tableName.length; index += 1) {
    hash = (hash * 31 + tableName.charCodeAt(index)) | 0;
  }
  return CHIP_DENOMS[Math.abs(hash) % CHIP_DENOMS.length]!;
}
