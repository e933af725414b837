import type { Ground } from '../core/family';
import { type GameConnection, gameNamespace } from './game-namespace';
import { type GameRoom, gameRooms } from './game-rooms';
import { audienceOf } from './match/match';
import { matches } from './matches';
import { seats } from './seats';

/**
 * Lets the host of a room or the staff of its tournament watch the players' cameras. Players send to one watcher at a
 * time, so a new watcher replaces the previous one.
 */
export function matchWatching({ use }: Ground) {
  const { io, handle } = use(gameNamespace);
  const { find } = use(gameRooms);
  const { atAll, isSeated } = use(seats);
  const { matchAt } = use(matches);
  const watchers = new Map<GameRoom, GameConnection>();
  /** Rooms that have or had a watcher. */
  const everWatched = new WeakSet<GameRoom>();

  /** A player can't watch their own match: taking the watcher's place would close the connection to the opponent. */
  const mayWatch = ({ hostId, staffIds, playerIds }: GameRoom, playerId: string) =>
    [hostId, ...staffIds].includes(playerId) && !playerIds.includes(playerId);

  const noticeOf = (watcher: GameConnection) => ({
    observerId: watcher.data.playerId,
    observerSocketId: watcher.id,
  });

  function stopWatching(watcher: GameConnection): void {
    for (const [room, current] of watchers) {
      if (current !== watcher) continue;
      watchers.delete(room);
      watcher.leave(audienceOf(room));
      atAll(room).emit('webrtc:observer_left');
    }
  }

  /** The receiver of a signal between the watcher and a player of the same room; null for any other pair. */
  function counterpart(sender: GameConnection, targetId: string) {
    for (const [room, watcher] of watchers) {
      const toWatcher = watcher.id === targetId && isSeated(room, sender.id);
      const toPlayer = watcher === sender && isSeated(room, targetId);
      if (toWatcher || toPlayer) {
        const from = { fromSocketId: sender.id, ...(toWatcher && { fromPlayerId: sender.data.playerId }) };
        return { target: io.to(targetId), from };
      }
    }
    return null;
  }

  handle((sender) => {
    sender.on('disconnect', () => stopWatching(sender));
    return {
      /** The watcher may have left while the player was disconnected. */
      'game:join'({ roomCode }) {
        const room = find(roomCode);
        if (room && everWatched.has(room) && !watchers.has(room)) sender.emit('webrtc:observer_left');
      },
      'game:observe'({ roomCode }) {
        const room = find(roomCode);
        if (!room || !mayWatch(room, sender.data.playerId)) {
          const message = 'Only the host of this match may watch it.';
          sender.emit('game:error', { code: 'NOT_ALLOWED', message });
          return;
        }
        stopWatching(sender);
        watchers.set(room, sender);
        everWatched.add(room);
        // The watcher also receives the state of the match, even if it hasn't started.
        sender.join(audienceOf(room));
        const match = matchAt(roomCode);
        if (match) sender.emit('game:state', match.state);
        atAll(room).emit('webrtc:observer_joined', noticeOf(sender));
      },
      'game:stop_observe': () => stopWatching(sender),
      /** Sent by a client that has just joined the table or lost the connection to the watcher. */
      'webrtc:ready'({ roomCode }) {
        const room = find(roomCode);
        const watcher = room && watchers.get(room);
        if (watcher && isSeated(room, sender.id)) sender.emit('webrtc:observer_joined', noticeOf(watcher));
      },
      'webrtc:observe_signal'({ targetSocketId, description }) {
        const found = counterpart(sender, targetSocketId);
        found?.target.emit('webrtc:observe_signal', { ...found.from, description });
      },
      'webrtc:observe_ice'({ targetSocketId, candidate }) {
        const found = counterpart(sender, targetSocketId);
        found?.target.emit('webrtc:observe_ice', { ...found.from, candidate });
      },
    };
  });
}
