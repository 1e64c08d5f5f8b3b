/** Why a replay couldn't be had, as the page that frames it is told. */
export type HandReplaySourceErrorCode =
  | 'invalid_source'
  | 'invalid_channel'
  | 'invalid_parent_origin'
  | 'not_embedded'
  | 'aborted'
  | 'source_timeout'
  | 'transport_error'
  | 'invalid_message';

export class HandReplaySourceError extends Error {
  override readonly name = 'HandReplaySourceError';

  constructor(
    readonly code: HandReplaySourceErrorCode,
    message: string,
  ) {
    super(message);
  }
}
