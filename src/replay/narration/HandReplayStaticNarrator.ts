/*
 * Gives each frame the comment its mode asks for: the document's own, a plain sentence made from
 * the event, or none. It keeps no state between frames, so they can be asked for in any order.
 */
import type { HandReplayDocument, ReplayFrame } from '../document/HandReplayDocument';
import { handReplayLimits } from '../document/handReplayLimits';
import type { HandReplayNarrationMode } from '../page/viewerPreferences';
import { describeReplayEvent, summarizeReplayEvent } from './describeReplayEvent';
import { truncateNarrationText } from './narrationText';

/** The comments that are always the same: those in the document, and one plain sentence for each event. */
export class HandReplayStaticNarrator {
  readonly defaultStaticMode = 'off';

  constructor(readonly replay: HandReplayDocument) {}

  resolveFrameComment(entry: ReplayFrame, mode: HandReplayNarrationMode = this.defaultStaticMode): string | undefined {
    // A blank comment counts as none, and no automatic sentence takes its place.
    if (mode === 'authored') return entry.comment?.trim() || undefined;
    return mode === 'automatic' ? this.describe(entry) : undefined;
  }

  resolveTimelineComments(mode: HandReplayNarrationMode = this.defaultStaticMode): (string | undefined)[] {
    return this.replay.timeline.map((entry) => this.resolveFrameComment(entry, mode));
  }

  private describe(entry: ReplayFrame): string {
    const sentence = describeReplayEvent(this.replay, entry);
    if (sentence.length <= handReplayLimits.maxTimelineCommentLength) return sentence;
    // The summary is tried only when the full sentence is too long. It is cut as well, since long
    // names can make even that exceed the limit.
    return truncateNarrationText(summarizeReplayEvent(this.replay, entry) ?? sentence);
  }
}
