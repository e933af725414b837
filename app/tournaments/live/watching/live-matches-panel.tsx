/*
 * Lists the tables in play and opens one at a time in a viewer. The list is derived from the
 * bracket at each render and just the watched id is kept as state, so the viewer follows the
 * current list.
 */
import { useState } from 'react';
import type { LiveTournament } from '#shared/api/live-tournament-events';
import { Panel } from '../../../core/kit/layout/panel';
import { participantName } from '../pieces/participants';
import { MatchWatchModal } from './match-watch';
import './live-matches-panel.css';

/** Lets the host watch the tables of the current round. */
export function LiveMatchesPanel({ tournament }: { tournament: LiveTournament }) {
  const { bracket, activeMatchIds, participants } = tournament;
  const [watchedId, setWatchedId] = useState<string | null>(null);
  const tables = bracket.flatMap(({ id, status, roomCode, player1Id, player2Id }) => {
    // The empty array makes `flatMap` drop the match. A room code is required because the viewer
    // observes by it.
    if (!roomCode || status !== 'ACTIVE' || !activeMatchIds.includes(id)) return [];
    const [one, other] = [player1Id, player2Id].map((player) => participantName(participants, player, 'TBD'));
    return [{ id, roomCode, title: `${one} vs ${other}` }];
  });
  // Looked up at each render: once the watched match leaves the tables, this is undefined and the
  // viewer closes without `onClose`.
  const watched = tables.find(({ id }) => id === watchedId);
  if (tables.length === 0) return null;
  return (
    <Panel title="Live Matches" accent="colosseum">
      <ul className="qlmr-live-tables">
        {tables.map(({ id, title }) => (
          <li key={id}>
            {title}
            <button
              type="button"
              className="qlmr-btn qlmr-btn--sm"
              aria-label={`Watch ${title}`}
              disabled={id === watched?.id}
              onClick={() => setWatchedId(id)}
            >
              Watch
            </button>
          </li>
        ))}
      </ul>
      {watched && <MatchWatchModal {...watched} onClose={() => setWatchedId(null)} />}
    </Panel>
  );
}
