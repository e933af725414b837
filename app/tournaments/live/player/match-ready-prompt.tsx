/*
 * Renders the prompt that stands between a match notice and the table. The hero buttons only
 * change local state. The choice reaches the store when the player presses the ready button, which
 * passes the player, the match and the chosen slug to `approveMatch`.
 */
import { useState } from 'react';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { MatchReadyNotice } from '#shared/api/live-tournament-events';
import { Icon } from '../../../core/kit/icons/icon';
import { useLiveTournamentStore } from '../live-tournament-store';
import { characterName } from '../pieces/participants';
import './match-ready-prompt.css';

interface MatchReadyPromptProps {
  notice: MatchReadyNotice;
  playerId: string;
  /** The heroes from which the player can choose. Empty in card games. */
  pool: readonly string[];
}

/** Asks the player whether they are ready for their match, and which hero they play. */
export function MatchReadyPrompt({ notice, playerId, pool }: MatchReadyPromptProps) {
  const { matchId, round, opponentName, opponentCharacter } = notice;
  // Taken without a subscription, so changes in the store don't render this prompt again by
  // themselves.
  const { approveMatch, dismissMatchNotification } = useLiveTournamentStore.getState();
  // Holds the slug last clicked, not the effective choice, and stays empty until the first click.
  const [wanted, setWanted] = useState('');
  // Derived at each render, so that the choice fits the current pool. With the pool ['a', 'b'] it
  // starts as 'a'; a click on 'b' makes it 'b', and if 'b' then leaves the pool, it falls back to
  // 'a'.
  const chosen = pool.includes(wanted) ? wanted : (pool[0] ?? '');
  return (
    <section className="qlmr-match-ready" data-pillar="colosseum" aria-labelledby="match-ready">
      <Icon name="swords" />
      <h1 id="match-ready">Your Match is Ready!</h1>
      <p className="qlmr-match-ready__opponent">
        Round {round} — vs {displayPlayerName(opponentName)}
      </p>
      {opponentCharacter && <p>Opponent's character: {opponentCharacter}</p>}
      {pool.length > 0 && (
        <fieldset>
          <legend>Choose your character:</legend>
          {pool.map((slug) => (
            <button
              key={slug}
              type="button"
              className="qlmr-btn"
              aria-pressed={slug === chosen}
              onClick={() => setWanted(slug)}
            >
              {characterName(slug)}
            </button>
          ))}
        </fieldset>
      )}
      <div className="qlmr-actions">
        <button type="button" className="qlmr-btn qlmr-btn--lg" onClick={dismissMatchNotification}>
          Not ready yet
        </button>
        <button
          type="button"
          className="qlmr-btn qlmr-btn--primary qlmr-btn--lg"
          onClick={() => approveMatch(playerId, matchId, chosen)}
        >
          Ready! Enter Match
        </button>
      </div>
    </section>
  );
}
