/*
 * Decides what a player sees during a running tournament. A chain of early returns picks a
 * redirect, a loading screen, the ready prompt or the full view, in that order. It reads the
 * shared live tournament store, so a new state from the service passes through the chain again.
 * The full view looks for the player's own match among the active ones and arranges its panels by
 * the result.
 */
import { Navigate } from 'react-router';
import type { LiveTournament } from '#shared/api/live-tournament-events';
import { hasHeroes } from '#shared/games/has-heroes';
import { classNames } from '#shared/lib/class-names';
import { SECOND_MS } from '#shared/lib/dates';
import { useBriefSign } from '../../../core/async/use-brief-sign';
import { onFirstClick } from '../../../core/kit/buttons/first-click';
import { ScreenLoading } from '../../../core/kit/notices/screen-loading';
import { useProfileStore } from '../../../core/profile/profile-store';
import { useLiveTournamentStore } from '../live-tournament-store';
import { BracketView } from '../pieces/bracket-view';
import { LeaveButton } from '../pieces/leave-button';
import { LivePage } from '../pieces/live-page';
import { ParticipantLink, recordText } from '../pieces/participants';
import { RoundClock } from '../pieces/round-clock';
import { TournamentComplete } from '../pieces/tournament-complete';
import { TournamentFacts } from '../pieces/tournament-facts';
import { useLiveConnection } from '../pieces/use-live-connection';
import { LiveMatchesPanel } from '../watching/live-matches-panel';
import { MatchReadyPrompt } from './match-ready-prompt';
import { SpectatorPanel } from './spectator-panel';
import { useWayToTable } from './use-way-to-table';
import { YourMatch } from './your-match';
import './tournament-player-page.css';

/** The player's page of a running tournament. Their matches open from here. */
export function TournamentPlayerPage() {
  // Both hooks stand before the early returns, as React requires, so they also work while the
  // loading screen or the prompt shows.
  useLiveConnection();
  useWayToTable();
  const profile = useProfileStore((store) => store.profile);
  const tournament = useLiveTournamentStore((store) => store.tournament);
  // While the connection is down or `isComingBack` holds, a missing tournament doesn't count as
  // lost, so the page waits instead of redirecting.
  const isLost = useLiveTournamentStore(
    (store) => store.connected && !store.isComingBack && !store.tournament,
  );
  // Approval turns this into null, so the prompt gives way to the full view even if the notice is
  // still in the store.
  const notice = useLiveTournamentStore(({ matchReadyNotification, isApprovedForMatch }) =>
    isApprovedForMatch ? null : matchReadyNotification,
  );

  // Has to come before the loading test, which a lost tournament would satisfy too. `replace`
  // keeps this page out of the history, since going back to it would only redirect again.
  if (isLost) return <Navigate to="/tournament/lobby" replace />;
  if (!tournament || !profile) return <ScreenLoading>Connecting to tournament...</ScreenLoading>;
  if (notice) {
    // A player who isn't among the participants gets an empty pool rather than an error.
    const { characterPool = [] } =
      tournament.participants.find(({ playerId }) => playerId === profile.id) ?? {};
    const pool = hasHeroes(tournament.settings.gameType) ? characterPool : [];
    // The key makes React build a new prompt for another match, so a hero clicked for the previous
    // one isn't carried over.
    return <MatchReadyPrompt key={notice.matchId} notice={notice} playerId={profile.id} pool={pool} />;
  }
  return <TournamentView tournament={tournament} playerId={profile.id} />;
}

function TournamentView({ tournament, playerId }: { tournament: LiveTournament; playerId: string }) {
  const { status, bracket, participants, activeMatchIds } = tournament;
  const isHost = useLiveTournamentStore((store) => store.isHost());
  const liveStates = useLiveTournamentStore((store) => store.matchLiveStates);
  // The bracket can name the player in several matches; the active ids narrow the search to a
  // current one.
  const ownMatch = bracket.find(
    ({ id, player1Id, player2Id }) =>
      activeMatchIds.includes(id) && (player1Id === playerId || player2Id === playerId),
  );
  const isOver = status === 'TOURNAMENT_END';
  return (
    <LivePage
      title="Tournament"
      facts={<TournamentFacts tournament={tournament} />}
      actions={
        <>
          {ownMatch && <PingHostButton playerId={playerId} />}
          {!isOver && <LeaveButton playerId={playerId} />}
        </>
      }
    >
      <RoundClock />
      {isHost && <LiveMatchesPanel tournament={tournament} />}
      <BracketView {...{ bracket, participants, activeMatchIds }} matchLiveStates={liveStates} />
      {!ownMatch && status === 'MATCH_ACTIVE' && activeMatchIds.length > 0 && (
        <SpectatorPanel {...{ tournament, playerId }} />
      )}
      {ownMatch && !isOver && <YourMatch match={ownMatch} {...{ participants, playerId }} />}
      {isOver && <TournamentComplete tournament={tournament} />}
      <ul className="qlmr-tourney-players" aria-label="Players">
        {participants.map((participant) => (
          <li key={participant.playerId} className={classNames(participant.isEliminated && 'is-out')}>
            <ParticipantLink participants={participants} playerId={participant.playerId} />
            <span>{recordText(participant)}</span>
          </li>
        ))}
      </ul>
    </LivePage>
  );
}

function PingHostButton({ playerId }: { playerId: string }) {
  const [isSent, tellSent] = useBriefSign(2 * SECOND_MS);
  // The label confirms the press, not the delivery, since `pingHost` returns nothing to wait for.
  const ping = () => {
    useLiveTournamentStore.getState().pingHost(playerId);
    tellSent();
  };
  return (
    <button type="button" className="qlmr-btn" onClick={onFirstClick(ping)}>
      {isSent ? 'Host Pinged' : 'Ping Host'}
    </button>
  );
}
