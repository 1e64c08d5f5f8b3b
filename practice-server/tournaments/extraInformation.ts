/*
 * Works out, for a given moment, which parts of a tournament are ahead, active or over, and puts
 * them into one flat record with ISO times and dollar amounts. The periods come from the stages,
 * and one shared function turns a period into a status. Fields for a feature that the tournament
 * lacks, or for a break that isn't coming, are left out rather than sent empty.
 */
import { toIsoTime } from '../ground/clock';
import { toDollars } from '../ground/money';
import { planStages, type Stage } from './stages';
import type { Tournament } from './Tournament';

type FeatureStatus = 'not_enabled' | 'upcoming' | 'active' | 'expired';

interface Period {
  readonly startsAt: number;
  readonly endsAt: number;
}

/** Late entries, rebuys, add-ons, breaks, blinds and money, as lobbies and tables show them. */
export function describeExtraInformation(tournament: Tournament, now: number): Record<string, unknown> {
  const { addOn, breaks, rebuy, startsAt } = tournament.terms;
  const start = tournament.startedAt ?? startsAt;
  // Before the start there are no stages yet, so they are planned from the scheduled time.
  const stages = tournament.stages.length > 0 ? tournament.stages : planStages(tournament.terms, start);
  // Finds the first break of a kind that isn't over, which is the current one or else the next.
  const findBreak = (kind: Stage['kind']): Stage | undefined =>
    stages.find((stage) => stage.kind === kind && stage.endsAt > now);
  const addOnBreak = findBreak('addOnBreak');
  const gameBreak = findBreak('scheduledBreak');
  const lastAddOnBreak = stages.findLast((stage) => stage.kind === 'addOnBreak' && stage.endsAt <= now);
  const lateEntries = { startsAt: start, endsAt: tournament.lateRegistrationEndsAt };
  // The window lasts until the end of the last stage that counts to `lastLevel` or an earlier
  // level. There has to be at least one such stage.
  const rebuys = rebuy && { startsAt: start, endsAt: stages.findLast(({ level }) => level <= rebuy.lastLevel)!.endsAt };
  const { isFinalTable } = tournament;
  const isOver = tournament.phase === 'completed' || tournament.phase === 'cancelled';
  // No period means that no further break is coming, hence 'expired'. An announced tournament
  // stays 'upcoming' even if its start time has passed, and the end of a period no longer belongs
  // to it.
  const getStatus = (period: Period | null | undefined): FeatureStatus => {
    if (!period || isOver) return 'expired';
    if (tournament.phase === 'announced' || now < period.startsAt) return 'upcoming';
    return now < period.endsAt ? 'active' : 'expired';
  };
  // Keeps a tournament without late entries apart from one where their time has run out.
  const hasLateEntries = tournament.terms.lateRegistrationMs > 0;
  return {
    tournamentStartTime: toIsoTime(start),
    blindLevel: describeBlinds(tournament),
    isFinalTable,
    finalTableFeaturesDisabled: isFinalTable,
    lateRegistrationEnabled: hasLateEntries,
    lateRegistrationStatus: hasLateEntries ? getStatus(lateEntries) : 'not_enabled',
    ...(hasLateEntries && {
      lateRegistrationStart: toIsoTime(lateEntries.startsAt),
      lateRegistrationEnd: toIsoTime(lateEntries.endsAt),
    }),
    rebuysEnabled: rebuy !== null,
    rebuyStatus: rebuys ? getStatus(rebuys) : 'not_enabled',
    ...(rebuys && { rebuyWindowStart: toIsoTime(rebuys.startsAt), rebuyWindowEnd: toIsoTime(rebuys.endsAt) }),
    rebuyCount: tournament.rebuyCount,
    collectedFromRebuys: toDollars(tournament.rebuyCount * (rebuy?.price ?? 0)),
    addonsEnabled: addOn !== null,
    addonStatus: addOn ? getStatus(addOnBreak) : 'not_enabled',
    ...(addOnBreak && {
      nextAddonPause: toIsoTime(addOnBreak.startsAt),
      nextAddonEndPause: toIsoTime(addOnBreak.endsAt),
    }),
    ...(lastAddOnBreak && { lastAddonBreakAt: toIsoTime(lastAddOnBreak.endsAt) }),
    addonCount: tournament.addOnCount,
    collectedFromAddons: toDollars(tournament.addOnCount * (addOn?.price ?? 0)),
    breaksEnabled: breaks !== null,
    scheduledBreakStatus: breaks ? getStatus(gameBreak) : 'not_enabled',
    ...(gameBreak && { nextGamePause: toIsoTime(gameBreak.startsAt), nextGameEndPause: toIsoTime(gameBreak.endsAt) }),
    collectedFromRegistrations: toDollars(tournament.collectedFromEntries),
    prizePool: toDollars(tournament.prizePool),
    guaranteedPrizePool: toDollars(tournament.guaranteedMoney),
  };
}

function describeBlinds({ blinds, levelNumber, terms }: Tournament): Record<string, unknown> {
  // Levels count from 1 and the array from 0, so the number of the current level is the index of
  // the next: at level 3, `levels[3]` is the fourth. Zero is treated like 1. On the last level
  // there is no next one, and its fields are left out.
  const next = terms.levels[Math.max(1, levelNumber)];
  return {
    currentLevel: levelNumber,
    currentSmallBlind: blinds.smallBlind,
    currentBigBlind: blinds.bigBlind,
    ...(next && { nextSmallBlind: next.smallBlind, nextBigBlind: next.bigBlind }),
  };
}
