/*
 * Finds the words for the last frame shown and sets them beside the commentator. Speech asks
 * useComment for a string, which comes from the automatic comments or from the static narrator,
 * depending on the mode. An empty string means silence: no comment is drawn, and the commentator
 * doesn't speak.
 */
import { Suspense, useMemo } from 'react';
import { hasText, useLoadedTexts } from '../../i18n';
import type { HandReplayDocument } from '../document/HandReplayDocument';
import { HandReplayStaticNarrator } from '../narration/HandReplayStaticNarrator';
import { useAutoNarrationComments } from '../narration/useAutoNarrationComments';
import type { HandReplayNarrationMode } from '../page/viewerPreferences';
import type { HandReplayPlaybackController } from '../playback/HandReplayPlaybackController';
import type { HandReplayMetadataLayout } from './buildReplayMetadataPresentation';
import { HandReplayCommentator } from './HandReplayCommentator';
import { HandReplayFrameComment } from './HandReplayFrameComment';

interface HandReplayNarrationProps {
  replay: HandReplayDocument;
  controller: HandReplayPlaybackController;
  mode: HandReplayNarrationMode;
  metadataLayout: HandReplayMetadataLayout;
  commentatorVisible: boolean;
}

/** The parrot, and what is said. The commentators' texts are many, and come when one is wanted: the hand doesn't wait. */
export function HandReplayNarration(props: HandReplayNarrationProps) {
  return (
    <Suspense fallback={props.commentatorVisible && <HandReplayCommentator />}>
      <Speech {...props} />
    </Suspense>
  );
}

function Speech({ replay, controller, mode, metadataLayout, commentatorVisible }: HandReplayNarrationProps) {
  // Pausing leaves the comment in place but stops the speaking. The three values in the key below
  // mount a new comment for each frame, run and mode, even when the words are the same as before.
  const { cursor, runRevision, isPlaying } = controller;
  const comment = useComment(replay, controller, mode);
  return (
    <>
      {commentatorVisible && <HandReplayCommentator speaking={isPlaying && comment !== ''} />}
      {comment !== '' && (
        <HandReplayFrameComment
          key={`frame-comment:${runRevision}:${cursor}:${mode}`}
          comment={comment}
          metadataLayout={metadataLayout}
          commentatorVisible={commentatorVisible}
        />
      )}
    </>
  );
}

/** What is said about the last frame that was shown; empty when there is nothing to say, or there are no words for it. */
function useComment(
  replay: HandReplayDocument,
  { cursor, runRevision }: HandReplayPlaybackController,
  mode: HandReplayNarrationMode,
): string {
  const isAutomatic = mode === 'automatic' || mode === 'automatic-v2';
  useLoadedTexts(...(isAutomatic ? ['Narration'] : []));
  // One key answers for the whole set of texts: if the language lacks it, the automatic modes stay
  // silent.
  const hasWords = !isAutomatic || hasText('Narration:plain.over');
  const narrator = useMemo(() => new HandReplayStaticNarrator(replay), [replay]);
  const automaticComments = useAutoNarrationComments(replay, runRevision, mode === 'automatic-v2' && hasWords);
  // The cursor counts the frames shown, so frame 3 is at index 2. At 0 there is no entry, and
  // nothing is said. The hooks stand above this return because React needs them in the same order
  // on each render.
  const entry = replay.timeline[cursor - 1];
  if (!entry || !hasWords) return '';
  const comment = automaticComments ? automaticComments[cursor - 1] : narrator.resolveFrameComment(entry, mode);
  return comment?.trim() ?? '';
}
