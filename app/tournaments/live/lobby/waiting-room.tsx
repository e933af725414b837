/*
 * Renders the page where players gather before a tournament starts. The tournament comes in as a
 * prop, while the live store tells whether the viewer is the host and which participant they are.
 * The number of participants drives the rest: it sets the places and open seats, and together with
 * the format it decides whether the host gets a start button. Starting and leaving both go through
 * store actions that take the viewer's id.
 */
import { useNavigate } from 'react-router';
import type { LiveParticipant, LiveTournament } from '#shared/api/live-tournament-events';
import { hasHeroes } from '#shared/games/has-heroes';
import { canStartWith, SINGLE_ELIM_SEATS } from '#shared/tournament/live-tournaments';
import { copyLobbyCode } from '../../../core/clipboard/copy-with-toast';
import { onFirstClick } from '../../../core/kit/buttons/first-click';
import { Panel } from '../../../core/kit/layout/panel';
import { PlayerLink } from '../../../players/player-link';
import { useLiveTournamentStore } from '../live-tournament-store';
import { LeaveButton } from '../pieces/leave-button';
import { LivePage } from '../pieces/live-page';
import { characterName } from '../pieces/participants';
import { RoundClock } from '../pieces/round-clock';
import './waiting-room.css';

interface WaitingRoomProps {
  /**
   * Can't be null here, unlike the `tournament` in the store, so the page needs no empty state.
   */
  tournament: LiveTournament;
  /** The id of the current player. */
  playerId: string;
}

/** Shown until the host starts the tournament. */
export function WaitingRoom({ tournament, playerId }: WaitingRoomProps) {
  const { code, hostName, format, settings, participants } = tournament;
  // Taken from a snapshot of the store without subscribing: an action is only called, so it gives
  // no reason to render again.
  const { startTournament } = useLiveTournamentStore.getState();
  const isHost = useLiveTournamentStore((store) => store.isHost());
  const navigate = useNavigate();
  // May be missing, in which case the panel with the character pool is left out.
  const me = useLiveTournamentStore((store) => store.myParticipant());
  // Never less than the number of players who joined, so the count can't read like 9/8 and
  // `openSeats` can't go below 0. Once more than `SINGLE_ELIM_SEATS` have joined, both numbers are
  // equal and no open seat is listed.
  const places = Math.max(SINGLE_ELIM_SEATS, participants.length);
  // The same check as in `NextStep`, so the host's button appears under the same condition as the
  // other players' hint that they wait for the host.
  const canStart = canStartWith(format, participants.length);
  const openSeats = places - participants.length;

  // While `canStart` is false, everybody sees how many players are needed. After that the sentence
  // goes away: the host gets the button, and the others read in the header of `LivePage` whom they
  // wait for.
  return (
    <LivePage
      title="Tournament Lobby"
      facts={
        <>
          <span>
            Code: <code>{code}</code>
          </span>
          <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={() => void copyLobbyCode(code)}>
            Copy
          </button>
        </>
      }
      actions={
        <>
          {!canStart && <p>Starts with {format === 'SINGLE_ELIM' ? '4 or 6' : '4 or more'} players</p>}
          <LeaveButton playerId={playerId} onLeft={() => navigate('/')} />
          {isHost && canStart && (
            <button
              type="button"
              className="qlmr-btn qlmr-btn--primary"
              onClick={onFirstClick(() => startTournament(playerId))}
            >
              Start Tournament
            </button>
          )}
        </>
      }
    >
      <p>
        Host: <strong>{hostName}</strong>
        {isHost && ' (you)'} · {participants.length}/{places} players joined
      </p>
      <ul className="qlmr-waiting-room__seats">
        {participants.map((participant) => (
          <Seat key={participant.playerId} participant={participant} />
        ))}
        {Array.from({ length: openSeats }, (_, seat) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: all open seats are the same.
          <li key={seat} className="is-open">
            Waiting for player...
          </li>
        ))}
      </ul>
      <RoundClock />
      {me && hasHeroes(settings.gameType) && (
        <Panel title="Your Character Pool:" padding="sm">
          <p className="qlmr-waiting-room__pool">
            {me.characterPool.map((slug) => (
              <span key={slug} className="qlmr-badge">
                {characterName(slug)}
              </span>
            ))}
          </p>
        </Panel>
      )}
    </LivePage>
  );
}

/**
 * The green badge is the same for everybody who has joined; it isn't derived from the participant.
 */
function Seat({
  participant: { playerId, displayName, seed, characterPool },
}: {
  participant: LiveParticipant;
}) {
  return (
    <li>
      <div>
        <PlayerLink {...{ playerId, displayName }} liveSession />
        <p>
          Seed #{seed} · {characterPool.length} characters
        </p>
      </div>
      <span className="qlmr-badge qlmr-badge--green">Ready</span>
    </li>
  );
}
