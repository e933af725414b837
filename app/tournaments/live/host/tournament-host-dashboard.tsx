/*
 * Decides whether the player may see the host's page and, if so, lays it out around the match
 * being watched. The outer component keeps the connection, sends others away and waits for the
 * tournament and profile, so the inner one can rely on both. The inner one holds the id of the
 * match the host asked for, which the tabs and the calls for help both set. From it and the active
 * matches it derives the match shown in the panel.
 */
import { useState } from 'react';
import { Navigate } from 'react-router';
import type { LiveTournament } from '#shared/api/live-tournament-events';
import { onFirstClick } from '../../../core/kit/buttons/first-click';
import { ScreenLoading } from '../../../core/kit/notices/screen-loading';
import { useProfileStore } from '../../../core/profile/profile-store';
import { useLiveTournamentStore } from '../live-tournament-store';
import { BracketView } from '../pieces/bracket-view';
import { LeaveButton } from '../pieces/leave-button';
import { LivePage } from '../pieces/live-page';
import { RoundClock } from '../pieces/round-clock';
import { TournamentComplete } from '../pieces/tournament-complete';
import { useLiveConnection } from '../pieces/use-live-connection';
import { HostPings } from './host-pings';
import { HostPlayers } from './host-players';
import { MatchPanel } from './match-panel';
import { MatchTabs } from './match-tabs';

/** The host's page of a running tournament. */
export function TournamentHostDashboard() {
  // Called before any early return, as are the other hooks, since React needs the same hooks in
  // the same order on each render.
  useLiveConnection();
  const profile = useProfileStore((store) => store.profile);
  const tournament = useLiveTournamentStore((store) => store.tournament);
  // Without a connection, or while coming back, it isn't known yet who the host is. Judging by
  // isHost alone would send a host away who just reloaded the page.
  const isAnothers = useLiveTournamentStore(
    ({ connected, isComingBack, isHost }) => connected && !isComingBack && !isHost(),
  );
  // Redirect if there is no tournament or the player isn't its host. The other page knows where to go from there.
  if (isAnothers) return <Navigate to="/tournament" replace />;
  // Comes after the redirect, since whoever is connected without a tournament would otherwise stay
  // on the loading screen. The profile is awaited too, because its id is the hostId that the
  // host's actions carry.
  if (!tournament || !profile) return <ScreenLoading>Loading host dashboard...</ScreenLoading>;
  return <Dashboard tournament={tournament} hostId={profile.id} />;
}

function Dashboard({ tournament, hostId }: { tournament: LiveTournament; hostId: string }) {
  const { code, status, currentRound, participants, bracket, activeMatchIds } = tournament;
  const liveStates = useLiveTournamentStore((store) => store.matchLiveStates);
  // The match asked for by a tab or a call for help, or null before the first choice. It isn't
  // cleared when that match ends.
  const [wantedId, setWantedId] = useState<string | null>(null);
  // Filtering the bracket keeps the tabs in bracket order, whatever the order of activeMatchIds.
  const active = bracket.filter(({ id }) => activeMatchIds.includes(id));
  // A wanted match that isn't active gives way to the first active one: with m3 and m4 active and
  // m1 wanted, m3 is shown. With none active this is undefined, and there is no panel.
  const selected = active.find(({ id }) => id === wantedId) ?? active[0];
  const isOver = status === 'TOURNAMENT_END';
  // A round can start while the bracket is shown and at least one pending match has both players.
  // A match with an empty seat doesn't count.
  const canStart =
    status === 'BRACKET_SHOW' &&
    bracket.some((match) => match.status === 'PENDING' && match.player1Id && match.player2Id);

  return (
    <LivePage
      title="Host Dashboard"
      facts={
        <>
          <code>{code}</code>
          <span>
            Round {currentRound} · {status}
          </span>
        </>
      }
      actions={
        <>
          {!isOver && <LeaveButton playerId={hostId} />}
          {canStart && (
            <button
              type="button"
              className="qlmr-btn qlmr-btn--primary"
              onClick={onFirstClick(() => useLiveTournamentStore.getState().startRound(hostId))}
            >
              Start Round
            </button>
          )}
        </>
      }
      aside={
        <>
          <HostPlayers tournament={tournament} hostId={hostId} />
          <HostPings bracket={bracket} onView={setWantedId} />
        </>
      }
    >
      {active.length > 0 && (
        <MatchTabs
          matches={active}
          participants={participants}
          selectedId={selected?.id}
          onSelect={setWantedId}
        />
      )}
      <RoundClock />
      {selected && !isOver && <MatchPanel key={selected.id} match={selected} {...{ participants, hostId }} />}
      <BracketView {...{ bracket, participants, activeMatchIds }} matchLiveStates={liveStates} />
      {isOver && <TournamentComplete tournament={tournament} />}
    </LivePage>
  );
}
