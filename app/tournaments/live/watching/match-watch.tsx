/*
 * Shows the cameras and the health of the players in one game room. An effect tied to the room
 * code listens on the game socket and starts the observation. Streams come in through `onStreams`,
 * the room's state and errors through socket events, and the render combines them by player id.
 */
import { useEffect, useState } from 'react';
import { displayPlayerName } from '#shared/account/deleted-players';
import { GameServerEvents } from '#shared/api/game-events';
import type { GameState } from '#shared/api/game-state';
import { getConnectedGameSocket } from '../../../core/realtime/game-socket';
import { handleEvents } from '../../../core/realtime/handle-events';
import { StreamVideo } from '../../../media/stream-video';
import { type PlayerFeed, startObserving, stopObserving } from './observer-session';
import './match-watch.css';

interface MatchWatchModalProps {
  roomCode: string;
  title: string;
  onClose: () => void;
}

/** The cameras of both players and the state of their match. */
export function MatchWatchModal({ roomCode, title, onClose }: MatchWatchModalProps) {
  const [feeds, setFeeds] = useState<readonly PlayerFeed[]>([]);
  const [room, setRoom] = useState<GameState | null>(null);
  const [error, setError] = useState('');
  const players = room?.players ?? [];

  useEffect(() => {
    // Another `roomCode` runs the effect again without a new mount, so the feeds, players and
    // error of the previous room have to go first.
    setFeeds([]);
    setRoom(null);
    setError('');
    // Listening starts before `startObserving`, so that no answer to it is missed. States of other
    // rooms are ignored.
    const stopListening = handleEvents(
      getConnectedGameSocket(),
      {
        'game:state': (state) => state.roomCode === roomCode && setRoom(state),
        'game:error': ({ message }) => setError(message || 'Could not watch this match'),
      },
      GameServerEvents,
    );
    startObserving(roomCode, { onStreams: setFeeds });
    // `stopObserving` names no room, so it has to run before the next start. React keeps that
    // order by running this cleanup before the effect for the new room.
    return () => {
      stopListening();
      stopObserving();
    };
  }, [roomCode]);

  const nameOf = (playerId: string) => players.find(({ id }) => id === playerId)?.displayName;
  return (
    <section className="qlmr-match-watch" aria-label={`Watching: ${title}`}>
      <header>
        <h3>Watching: {title}</h3>
        <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={onClose}>
          Stop
        </button>
      </header>
      {error && <p role="alert">{error}</p>}
      {players.map(({ id, displayName, health, maxHealth }) => (
        <p key={id}>
          {displayPlayerName(displayName)} {health}/{maxHealth} HP
        </p>
      ))}
      <div className="qlmr-match-watch__feeds">
        {feeds.map(({ socketId, playerId, stream }, index) => {
          // A stream can arrive before the room's state. The first feed, at index 0, is then
          // called 'Feed 1' until the state brings the player's name.
          const name = displayPlayerName(nameOf(playerId) ?? `Feed ${index + 1}`);
          return (
            <figure key={socketId}>
              <StreamVideo stream={stream} muted={false} aria-label={name} />
              <figcaption>{name}</figcaption>
            </figure>
          );
        })}
      </div>
      {feeds.length === 0 && !error && <p role="status">Waiting for player feeds...</p>}
    </section>
  );
}
