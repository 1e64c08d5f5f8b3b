import { useMemo } from 'react';
import type { HandReplayDocument } from '../document/HandReplayDocument';
import { HandReplayAutoNarrator } from './HandReplayAutoNarrator';

/**
 * The automatic commentator's words for one run through the hand, one comment for each entry of the time line. They are
 * made when they are first wanted, stay for as long as the run does, and are others in the next.
 */
export function useAutoNarrationComments(
  replay: HandReplayDocument,
  runRevision: number,
  enabled: boolean,
): readonly string[] | undefined {
  const run = useMemo(() => new NarratedRun(replay, runRevision), [replay, runRevision]);
  return enabled ? run.getComments() : undefined;
}

class NarratedRun {
  private comments: readonly string[] | undefined;

  constructor(
    private readonly replay: HandReplayDocument,
    private readonly revision: number,
  ) {}

  getComments(): readonly string[] {
    this.comments ??= this.write();
    return this.comments;
  }

  private write(): readonly string[] {
    const narrator = new HandReplayAutoNarrator(this.replay, { variationIndex: this.revision });
    const comments = narrator.resolveTimelineComments();
    const { length } = this.replay.timeline;
    if (comments.length === length) return comments;
    throw new Error(`Auto v2 produced ${comments.length} comments for ${length} replay frames`);
  }
}
