import type { AppearanceViewport } from '../AppearanceViewport';

export type TournamentStage = 'none' | 'regular' | 'final';

/** By what a table's look may be chosen. */
export interface TableAppearanceContext {
  readonly viewport: AppearanceViewport;
  readonly gameType: string;
  readonly currencyType: string;
  readonly currency: string;
  readonly stakeLevel: string;
  readonly tournamentStage: TournamentStage;
}

/** Which tables a look is for. A list that is absent lets every table through. */
export interface RoomCondition {
  readonly viewports?: readonly AppearanceViewport[];
  readonly gameTypes?: readonly string[];
  readonly currencyTypes?: readonly string[];
  readonly currencies?: readonly string[];
  readonly stakeLevels?: readonly string[];
  readonly tournamentStages?: readonly TournamentStage[];
}

export interface TableAppearanceSelection {
  /** Absent: offered everywhere. */
  readonly availableWhen?: RoomCondition;
  /** Absent: only ever chosen by the player. */
  readonly automaticWhen?: RoomCondition;
  /** The highest wins; absent counts as 0. */
  readonly automaticPriority?: number;
}

export function matchesRoomCondition(condition: RoomCondition | undefined, context: TableAppearanceContext): boolean {
  if (!condition) return true;
  const { viewports, gameTypes, currencyTypes, currencies, stakeLevels, tournamentStages } = condition;
  return (
    (viewports?.includes(context.viewport) ?? true) &&
    includesText(gameTypes, context.gameType) &&
    includesText(currencyTypes, context.currencyType) &&
    includesText(currencies, context.currency) &&
    includesText(stakeLevels, context.stakeLevel) &&
    (tournamentStages?.includes(context.tournamentStage) ?? true)
  );
}

export function isTableAppearanceAvailable(
  preset: { readonly selection?: TableAppearanceSelection },
  context: TableAppearanceContext,
): boolean {
  return matchesRoomCondition(preset.selection?.availableWhen, context);
}

/** Equal for tables that no condition can tell apart. */
export function tableAppearanceContextKey(context: TableAppearanceContext): string {
  const { viewport, gameType, currencyType, currency, stakeLevel, tournamentStage } = context;
  const texts = [gameType, currencyType, currency, stakeLevel].map(normalizeText);
  return JSON.stringify([viewport, ...texts, tournamentStage]);
}

/** How names of games, currencies and stakes are compared, since the server doesn't always write them alike. */
export function normalizeText(text: unknown): string {
  return typeof text === 'string' ? text.trim().toLowerCase() : '';
}

function includesText(texts: readonly string[] | undefined, text: unknown): boolean {
  return texts?.some((candidate) => normalizeText(candidate) === normalizeText(text)) ?? true;
}
