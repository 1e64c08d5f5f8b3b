/*
 * Maps event types to colour, icon and title, with a grey fallback for types outside the table.
 * The card and the detail pane both go through getProgressionEventLook, so an event looks the same
 * in both. progressionEventLabel builds on that look to find the title.
 */
import ArrowRightLeft from 'lucide-react/icons/arrow-right-left';
import CircleDot from 'lucide-react/icons/circle-dot';
import CirclePlus from 'lucide-react/icons/circle-plus';
import Flag from 'lucide-react/icons/flag';
import Merge from 'lucide-react/icons/merge';
import Play from 'lucide-react/icons/play';
import Scissors from 'lucide-react/icons/scissors';
import Star from 'lucide-react/icons/star';
import UserX from 'lucide-react/icons/user-x';
import Users from 'lucide-react/icons/users';
import type { ComponentType } from 'react';
import type { TextLookUp } from '../../../i18n';
import { findByName } from '../../../protocol/values';

interface EventLook {
  color: string;
  Icon: ComponentType;
  /**
   * Null means that there is no text to look up, and progressionEventLabel returns the raw type.
   */
  textKey: string | null;
}

const text = (name: string): string => `Tournament:tableStructure.eventTypes.${name}`;

/**
 * Checking with satisfies covers every entry while keeping the exact keys in the type. The last
 * entry is for grouped moves, whose title the components word themselves, hence no text key.
 */
const looks = {
  tournament_start: { color: '#4caf50', Icon: Play, textKey: text('tournamentStart') },
  player_move: { color: '#2196f3', Icon: ArrowRightLeft, textKey: text('playerMove') },
  player_elimination: { color: '#f44336', Icon: UserX, textKey: text('playerElimination') },
  table_break: { color: '#ff9800', Icon: Scissors, textKey: text('tableBroken') },
  table_created: { color: '#8bc34a', Icon: CirclePlus, textKey: text('tableCreated') },
  table_merge: { color: '#9c27b0', Icon: Merge, textKey: text('tablesMerged') },
  final_table_formed: { color: '#ffd700', Icon: Star, textKey: text('finalTable') },
  tournament_end: { color: '#e91e63', Icon: Flag, textKey: text('tournamentEnd') },
  grouped_moves: { color: '#2196f3', Icon: Users, textKey: null },
} satisfies Record<string, EventLook>;

const unknownEvent: EventLook = { color: '#888888', Icon: CircleDot, textKey: null };

export function getProgressionEventLook(type: string): EventLook {
  return findByName(looks, type) ?? unknownEvent;
}

/** A type that this client doesn't know speaks for itself. */
export function progressionEventLabel(type: string, t: TextLookUp): string {
  const { textKey } = getProgressionEventLook(type);
  return textKey ? t(textKey) : type;
}
