import type { HandReplayPlaybackRate } from './HandReplayDocument';

export const handReplayLimits = Object.freeze({
  maxJsonBytes: 1_048_576,
  maxPlayers: 10,
  maxFrames: 500,
  maxDurationMs: 3_600_000,
  maxDisplayNameLength: 80,
  maxTitleLength: 120,
  maxDescriptionLength: 300,
  maxClickUrlLength: 2048,
  maxAvatarUrlLength: 2048,
  maxTimelineCommentLength: 300,
  maxSiteNameLength: 64,
  maxIdentifierLength: 128,
  maxRulesVersionLength: 64,
  maxExtensionDepth: 8,
  maxExtensionNodes: 2000,
  maxErrors: 64,
});

export const handReplayPlaybackRates: readonly HandReplayPlaybackRate[] = Object.freeze([0.5, 0.75, 1]);
