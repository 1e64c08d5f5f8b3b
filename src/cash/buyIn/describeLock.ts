import type { CashQuickJoin } from '../context/CashQuickJoinContext';

/** Why a button that leads to a buy-in takes no press now. `poolProblem`: what speaks against the pools themselves. */
export function describeLock(joins: CashQuickJoin, poolProblem: string | null): string | null {
  if (!joins.authenticated) return 'Sign in to join a pool';
  if (poolProblem) return poolProblem;
  if (!joins.connected) return 'Reconnect before joining a pool';
  if (!joins.discoveryAvailable) return 'Return to the cash lobby and wait for live pool discovery';
  return joins.fundingBlocked ? 'A cash admission or reload outcome still needs to be resolved' : null;
}

export const NO_POOLS = 'No available published pools for this game';
export const CHOOSE_STAKE = 'Choose your stake and buy-in';
