/** Pixels, for each size in which the pots are drawn. */
export interface PotTraySizes {
  /** How far the mat reaches beyond the pots, at the sides, and above and below. */
  readonly inlineOutset: number;
  readonly blockOutset: number;
  readonly borderRadius: number;
  readonly rimInset: number;
  readonly fineDetailOpacity: number;
  readonly dropFineDetail: boolean;
  readonly trimScale: number;
}

export const potTraySizes = {
  desktop: {
    inlineOutset: 10,
    blockOutset: 6,
    borderRadius: 10,
    rimInset: 3,
    fineDetailOpacity: 1,
    dropFineDetail: false,
    trimScale: 1,
  },
  mobile: {
    inlineOutset: 8,
    blockOutset: 5,
    borderRadius: 9,
    rimInset: 3,
    fineDetailOpacity: 0.75,
    dropFineDetail: false,
    trimScale: 0.75,
  },
  /** All pots are shown as one small amount. */
  microDesktop: {
    inlineOutset: 7,
    blockOutset: 4,
    borderRadius: 8,
    rimInset: 2,
    fineDetailOpacity: 0.5,
    dropFineDetail: true,
    trimScale: 0,
  },
} as const satisfies Record<string, PotTraySizes>;
