/*
 * Decides what a visitor to the tournament lobby sees. Without a profile it is a login hint,
 * without a running tournament the menu with the two forms, and in the lobby phase the waiting
 * room; a tournament that has started redirects to its own page. The forms don't navigate: they
 * act on the store, and the tournament that arrives there makes this page switch.
 */
import { useState } from 'react';
import { Link, Navigate } from 'react-router';
import type { LiveTournament } from '#shared/api/live-tournament-events';
import { GoButton } from '../../../core/kit/buttons/go-button';
import { Icon } from '../../../core/kit/icons/icon';
import { FormMessage } from '../../../core/kit/notices/form-message';
import { LoadingLine } from '../../../core/kit/notices/loading-line';
import { Scenery } from '../../../core/kit/scenery/scenery';
import { useProfileStore } from '../../../core/profile/profile-store';
import { useLiveTournamentStore } from '../live-tournament-store';
import { isOver, winnerName } from '../pieces/outcome';
import { useLiveConnection } from '../pieces/use-live-connection';
import { CreateTournamentForm } from './create-tournament-form';
import { JoinTournamentForm } from './join-tournament-form';
import { WaitingRoom } from './waiting-room';
import './tournament-lobby-page.css';

/** The page to create or join a live tournament, and to wait for its first round. */
export function TournamentLobbyPage() {
  // Hooks have to run on every render, so all of them stand before the first return.
  useLiveConnection();
  const profile = useProfileStore((store) => store.profile);
  const isProfileLoading = useProfileStore((store) => store.isLoading);
  const tournament = useLiveTournamentStore((store) => store.tournament);
  // The selector calls `isHost` and yields a boolean, so the page renders again only when the
  // answer changes.
  const isHost = useLiveTournamentStore((store) => store.isHost());

  // While the profile is loading, a loading line takes the place of the login hint, so a logged-in
  // player isn't told to log in.
  if (!profile) {
    return (
      <div className="qlmr-tourney-entry" data-pillar="colosseum">
        <h1>Tournament</h1>
        {isProfileLoading ? <LoadingLine /> : <p>Please log in to access tournaments.</p>}
        <GoButton className="qlmr-btn qlmr-btn--ghost" to="/">
          Back
        </GoButton>
      </div>
    );
  }
  // A finished tournament must not stop the player from starting the next one.
  if (!tournament || isOver(tournament)) return <TournamentEntry last={tournament} />;
  // `replace` keeps this page out of the history. Otherwise the back button would lead here and
  // straight forward again.
  if (tournament.status !== 'LOBBY')
    return <Navigate to={isHost ? '/tournament/host' : '/tournament'} replace />;
  return <WaitingRoom tournament={tournament} playerId={profile.id} />;
}

type View = 'menu' | 'create' | 'join';

/**
 * `last` is either null or a finished tournament, since the page handles the other states itself.
 */
function TournamentEntry({ last }: { last: LiveTournament | null }) {
  // Without a tournament or a winner's name, the line about the last one is left out.
  const winner = last && winnerName(last);
  const [view, setView] = useState<View>('menu');
  const error = useLiveTournamentStore((store) => store.error);
  const connected = useLiveTournamentStore((store) => store.connected);
  // All changes of view go through here, so an old error doesn't follow the player into the next
  // view.
  function show(next: View): void {
    setView(next);
    // An error of one form doesn't apply to the other.
    useLiveTournamentStore.setState({ error: null });
  }
  const toMenu = () => show('menu');
  // A lost connection adds a line but leaves the open form mounted, so nothing that was typed is
  // lost. The menu doesn't show that line, as it sends nothing.
  return (
    <div className="qlmr-tourney-entry" data-pillar="colosseum">
      <Scenery />
      <header>
        <Icon name="trophy" />
        <h1>Tournament</h1>
        {view !== 'create' && (
          <p>6-player single elimination or Swiss + Top Cut. Host controls the bracket.</p>
        )}
        {view === 'menu' && winner && (
          <p>
            {winner} has won the last one. <Link to="/tournament">See the bracket</Link>
          </p>
        )}
      </header>
      {!connected && view !== 'menu' && <LoadingLine>Connecting…</LoadingLine>}
      <FormMessage tone="error">{error}</FormMessage>
      {view === 'create' && <CreateTournamentForm onBack={toMenu} />}
      {view === 'join' && <JoinTournamentForm onBack={toMenu} />}
      {view === 'menu' && (
        <div className="qlmr-tourney-entry__menu">
          <button
            type="button"
            className="qlmr-btn qlmr-btn--primary qlmr-btn--lg"
            onClick={() => show('create')}
          >
            Host a Tournament
          </button>
          <button type="button" className="qlmr-btn qlmr-btn--lg" onClick={() => show('join')}>
            Join a Tournament
          </button>
          <GoButton className="qlmr-btn qlmr-btn--ghost" to="/">
            Back
          </GoButton>
        </div>
      )}
    </div>
  );
}
