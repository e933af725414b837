/*
 * Shows a host who only watches, and renders nothing if the lobby has no host or no name for them.
 * The button to take a seat appears just for the host and is disabled while all seats are taken,
 * counting two if the settings don't say.
 */
import type { LobbyState } from '#shared/api/lobbies';
import { sendToLobby } from '../send-to-lobby';
import { PersonRow } from './person-row';

/** The host, when they have no seat among the players. */
export function WatchingHostRow({ lobby, isMe }: { lobby: LobbyState; isMe: boolean }) {
  const { hostId, hostName, players, settings } = lobby;
  // A host who plays is found among the players by id and gets no row here.
  if (!hostId || !hostName || players.some(({ id }) => id === hostId)) return null;
  return (
    <PersonRow
      id={hostId}
      name={hostName}
      isMe={isMe}
      isHost
      facts={<span>Runs the match without playing</span>}
    >
      {isMe && (
        <button
          type="button"
          className="qlmr-btn"
          disabled={players.length >= (settings.maxPlayers ?? 2)}
          onClick={() => sendToLobby('lobby:host_plays', { plays: true })}
        >
          Take a Seat
        </button>
      )}
    </PersonRow>
  );
}
