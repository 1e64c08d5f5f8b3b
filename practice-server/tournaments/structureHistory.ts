export type * from '../../src/protocol/tournamentRankings';
