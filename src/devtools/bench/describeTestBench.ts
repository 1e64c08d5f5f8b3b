/*
 * Copies fields of a bench configuration, unchanged, into a flat object of data attributes.
 */
import type { TestBenchConfiguration } from './TestBenchConfiguration';

/** Attributes by which checks from outside see what a bench shows. */
export function describeTestBench(configuration: TestBenchConfiguration) {
  // The names are what outside selectors hold on to, so renaming one breaks them without a type
  // error here. The mode has no attribute of its own: a check has to tell it from the other
  // values.
  return {
    'data-game-room-test-bench-variant': configuration.variant,
    'data-game-room-test-bench-player-cards': configuration.playerCards,
    'data-game-room-test-bench-occupied-seats': configuration.occupiedSeatCount,
    'data-game-room-test-bench-community-cards': configuration.communityCardCount,
    'data-game-room-test-bench-table-cards-visible': configuration.tableCardsVisible,
    'data-game-room-test-bench-player-status-indicators-visible': configuration.playerStatusIndicatorsVisible,
    'data-game-room-test-bench-hero-turn-active': configuration.heroTurnActive,
    'data-game-room-test-bench-winner-presentation-visible': configuration.winnerPresentationVisible,
  };
}
