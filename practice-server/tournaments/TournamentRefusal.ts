/** Why a player doesn't get into a tournament, or doesn't get what they asked for. */
export type TournamentRefusal =
  | 'tournamentNotFound'
  | 'accessRequired'
  | 'alreadyRegistered'
  | 'notRegistered'
  | 'registrationClosed'
  | 'tournamentFull'
  | 'ticketRequired'
  | 'ticketNotAccepted'
  | 'insufficientFunds'
  | 'offerExpired'
  | 'limitReached';
