/*
 * Draws the listing of a table as sections: four blocks of key and value lines, the current turn,
 * the players and the pots. The view keeps no state; it splits the listing it is given among small
 * components. Their values arrive as finished text for the most part, but the available actions
 * are put into words here.
 */
import { memo, type ReactNode } from 'react';
import type { TableAction } from '../../protocol/room';
import styles from './DebugListingView.module.css';
import { ACTIVE_PLAYER_MARK, type DebugInfo, type PlayerDebugInfo } from './getDebugInfo';
import type { SidePotInfo } from './getSidePotInfo';
import type { DebugListing } from './useDebugListing';

/**
 * These titles are also the keys under which info is read, and their order is the order on screen.
 * The literal types let the compiler notice when a title no longer matches a key of DebugInfo.
 */
const cardSections = ['Room Info', 'Game State', 'Pot Info', 'Round Info'] as const;

interface DebugListingViewProps {
  listing: DebugListing;
  /**
   * Compared with the players' names, not their ids, to mark the user's own card.
   */
  currentUsername: string;
}

/**
 * Renders again only when the listing or the username is a different value, so a listing changed
 * in place would not show.
 */
export const DebugListingView = memo(function DebugListingView({ listing, currentUsername }: DebugListingViewProps) {
  const { info, sidePots } = listing;
  return (
    // Reached with Tab, so that the arrow keys scroll it.
    <div className={styles.listing} tabIndex={0}>
      <div className={styles.cards}>
        {cardSections.map((title) => (
          <Section key={title} title={title}>
            {Object.entries(info[title]).map(([key, value]) => (
              <p key={key} className={styles.line}>
                <span className={styles.key}>{key}:</span> {value}
              </p>
            ))}
          </Section>
        ))}
      </div>
      <CurrentTurn turn={info['Current Turn']} />
      <Section title="Players">
        <div className={styles.players}>
          {info.Players.map((player, index) => (
            <PlayerCard key={index} player={player} isOwn={player.name === currentUsername} />
          ))}
        </div>
      </Section>
      <PotInformation potInfo={info['Pot Info']} sidePots={sidePots} />
    </div>
  );
});

function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section className={styles.section}>
      <h3 className={styles.heading}>{title}</h3>
      {children}
    </section>
  );
}

/**
 * The time is turned into a boolean before the && because React would print a bare 0. Actions are
 * keyed by their place in the list.
 */
function CurrentTurn({ turn }: { turn: DebugInfo['Current Turn'] }) {
  return (
    <Section title="Current Turn">
      <p>
        Player: {turn.player}
        {Boolean(turn.timeLeft) && ` | Time Left: ${turn.timeLeft}s`}
      </p>
      <p className={styles.key}>Available Actions:</p>
      {turn.actions.length === 0 ? (
        <p>No actions available</p>
      ) : (
        <ul className={styles.actions}>
          {turn.actions.map((action, index) => (
            <li key={index}>{describeAction(action)}</li>
          ))}
        </ul>
      )}
    </Section>
  );
}

function describeAction({ type, minAmount, maxAmount }: Partial<TableAction>): string {
  // Compares with null so that an amount of 0 is still listed; an amount that is missing leaves
  // false, which the filter below drops. A raise with minAmount 0 and maxAmount 20 reads "raise
  // (min: $0 | max: $20)", and a fold with neither reads "fold".
  const amounts = [minAmount != null && `min: $${minAmount}`, maxAmount != null && `max: $${maxAmount}`];
  const given = amounts.filter(Boolean).join(' | ');
  return given ? `${type} (${given})` : `${type}`;
}

/**
 * The data attributes fall back to undefined, which makes React leave them out; false would be
 * written as the text "false", and a selector that asks only for the attribute would match it. An
 * empty status draws no brackets.
 */
function PlayerCard({ player, isOwn }: { player: PlayerDebugInfo; isOwn: boolean }) {
  const { name, bal, bet, status, cards, state, subState, idle, missed } = player;
  return (
    <div className={styles.player} data-own={isOwn || undefined}>
      <p className={styles.line}>
        {status && (
          <span className={styles.status} data-active={status.includes(ACTIVE_PLAYER_MARK) || undefined}>
            [{status}]
          </span>
        )}{' '}
        <span className={styles.name}>{name}</span>
      </p>
      <p>
        Bal: {bal} | Bet: {bet} | Cards: {cards}
      </p>
      <p>
        State: {state}/{subState}
      </p>
      <p>
        Idle: {idle} | Missed: {missed}
      </p>
    </div>
  );
}

/**
 * Shows the pot lines a second time, next to the side pots they belong with. Side pots have no id,
 * so they are keyed by place and numbered from 1: the first in the list is "Pot 1".
 */
function PotInformation({ potInfo, sidePots }: { potInfo: DebugInfo['Pot Info']; sidePots: SidePotInfo[] }) {
  return (
    <Section title="Pot Information">
      {Object.entries(potInfo).map(([key, value]) => (
        <p key={key}>
          {key}: {value}
        </p>
      ))}
      <p className={styles.key}>Sidepots:</p>
      {sidePots.length === 0 && <p>No sidepots</p>}
      {sidePots.map(({ amount, eligiblePlayers }, index) => (
        <div key={index} className={styles.sidePot}>
          <p>
            Pot {index + 1}: {amount}
          </p>
          <p className={styles.key}>Eligible Players: {eligiblePlayers}</p>
        </div>
      ))}
    </Section>
  );
}
