/** The pace at which a hand is shown, in milliseconds. The table's styles move by the same values. */

export const WINNER_PRESENTATION_DWELL_MS = 3500;
export const COMPLETED_HAND_FADE_MS = 180;

export const COMMUNITY_CARD_MOTION = Object.freeze({
  moveDurationMs: 300,
  flipDurationMs: 300,
  revealCadenceMs: 400,
});
export const COMMUNITY_CARD_MOVE_FLIP_MS = COMMUNITY_CARD_MOTION.moveDurationMs + COMMUNITY_CARD_MOTION.flipDurationMs;
/** A card counts as moving a little longer than it does, so that its style never ends early. */
export const COMMUNITY_CARD_ANIMATION_SLACK_MS = 100;

export const EQUITY_PRESENTATION_HOLD_MS = 450;

export const SEAT_EXIT_FADE_MS = 220;
export const BET_CHIP_EXIT_FADE_MS = 120;
