import type { ControllerContext } from '../../core/controller/ControllerContext';

/** The ranked tournaments as the server streams them. */
export class RankingsFeed {
  protected readonly context: ControllerContext;

  constructor(context: ControllerContext) {
    this.context = context;
  }

  readonly updateLobbyTournamentRankingsState = (_payload: unknown): void => {};
}
