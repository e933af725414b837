/*
 * Shows the pairing of the player's match and the buttons that fit its stage. A result takes two
 * steps: one player reports it, the other confirms or disputes it. The stage comes from the match
 * in the props, so a press on a result button just sends a command, and the panel changes when a
 * new match state arrives.
 */
import type { LiveMatch, LiveParticipant } from '#shared/api/live-tournament-events';
import { onFirstClick } from '../../../core/kit/buttons/first-click';
import { Panel } from '../../../core/kit/layout/panel';
import { useLiveTournamentStore } from '../live-tournament-store';
import { characterName, ParticipantLink, participantName } from '../pieces/participants';
import './your-match.css';

interface YourMatchProps {
  match: LiveMatch;
  participants: readonly LiveParticipant[];
  playerId: string;
}

/** The player's running match, with buttons to report and confirm the result. */
export function YourMatch({ match, participants, playerId }: YourMatchProps) {
  const { status, player1Id, player2Id, player1CharacterId, player2CharacterId, winnerId } = match;
  // Hides 'Get Ready' once the player has approved, even while the status is still 'PENDING'.
  const isApproved = useLiveTournamentStore((store) => store.isApprovedForMatch);
  const { askAboutMatch } = useLiveTournamentStore.getState();
  // Called as a plain function, because a component defined inside the render would be a new type
  // each time and remount its content. The test for `id` keeps an open seat from being marked as
  // the winner when `winnerId` is null as well.
  const player = (id: string | null, character?: string) => (
    <div>
      <ParticipantLink participants={participants} playerId={id} />
      {character && <span className="qlmr-your-match__character">{characterName(character)}</span>}
      {id && winnerId === id && <strong>Winner</strong>}
    </div>
  );
  return (
    <Panel
      title="Your Match"
      accent="colosseum"
      actions={status === 'ACTIVE' && <span className="qlmr-badge qlmr-badge--red">LIVE</span>}
    >
      <div className="qlmr-your-match__players">
        {player(player1Id, player1CharacterId)}
        <span>vs</span>
        {player(player2Id, player2CharacterId)}
      </div>
      {status === 'PENDING' && !isApproved && (
        <div className="qlmr-your-match__result">
          <button type="button" className="qlmr-btn qlmr-btn--primary" onClick={askAboutMatch}>
            Get Ready
          </button>
        </div>
      )}
      {status === 'ACTIVE' && !winnerId && <ResultControls {...{ match, participants, playerId }} />}
    </Panel>
  );
}

/**
 * Has one return for each step: no report yet, the player's own report waiting, and a report by
 * the other side to answer.
 */
function ResultControls({ match, participants, playerId }: YourMatchProps) {
  const { id: matchId, player1Id, player2Id, pendingResult } = match;
  const { reportMatchResult, confirmResult } = useLiveTournamentStore.getState();
  // Relies on the match being the player's own: whoever isn't player 1 is taken for player 2.
  const opponentId = player1Id === playerId ? player2Id : player1Id;
  // With an open seat the opponent's id is null, and 'I Lost' sends nothing, as there is no winner
  // to name. Otherwise, if p1 plays p2, 'I Lost' from p1 reports p2 as the winner, with p1 as the
  // reporter.
  const report = (winnerId: string | null) => {
    if (winnerId) reportMatchResult({ matchId, winnerId, reportedBy: playerId });
  };

  if (!pendingResult) {
    return (
      <div className="qlmr-your-match__result">
        <button
          type="button"
          className="qlmr-btn"
          data-accent="green"
          onClick={onFirstClick(() => report(playerId))}
        >
          I Won
        </button>
        <button
          type="button"
          className="qlmr-btn"
          data-accent="red"
          onClick={onFirstClick(() => report(opponentId))}
        >
          I Lost
        </button>
      </div>
    );
  }
  // This `winnerId` is the claimed winner. The one of the match itself is still unset at this
  // stage.
  const { reportedBy, winnerId } = pendingResult;
  const opponentName = participantName(participants, opponentId, 'Opponent');
  // Reporters get no buttons here, so that the confirmation comes from the other side.
  if (reportedBy === playerId) {
    return (
      <p className="qlmr-your-match__result" role="status">
        Waiting for {opponentName} to confirm
      </p>
    );
  }
  return (
    <div className="qlmr-your-match__result">
      <p role="status">
        {participantName(participants, reportedBy)} reported {participantName(participants, winnerId)} won
      </p>
      <button
        type="button"
        className="qlmr-btn"
        data-accent="green"
        onClick={onFirstClick(() => confirmResult(matchId, true))}
      >
        Confirm
      </button>
      <button
        type="button"
        className="qlmr-btn"
        data-accent="red"
        onClick={onFirstClick(() => confirmResult(matchId, false))}
      >
        Dispute
      </button>
    </div>
  );
}
