import type { Ground } from '../core/family';
import { type GameConnection, gameNamespace } from './game-namespace';
import { type GameRoom, gameRooms } from './game-rooms';
import { audienceOf } from './match/match';
import { matches } from './matches';
import { seats } from './seats';

/**
 * Lets the host of a room or the staff of its tournament look on. Players send their cameras to one watcher at a time,
 * so the last one to come takes the place.
 */
export function matchWatching({ use }: Ground) {
  const { io, handle } = use(gameNamespace);
  const { find } = use(gameRooms);
  const { atAll, isSeated } = use(seats);
  const { matchAt } = use(matches);
  const watchers = new Map<GameRoom, GameConnection>();
  /** Also rooms whose watcher has left. */
  const everWatched = new WeakSet<GameRoom>();

  /** Whoever plays would come back to an opponent who has cut them off. */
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

  /** What a watcher and a player of the same room say to each other; everything else goes nowhere. */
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
      /** The watcher may have left while the player's line was gone. */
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
        // They see how the match stands, too, be it begun or not.
        sender.join(audienceOf(room));
        const match = matchAt(roomCode);
        if (match) sender.emit('game:state', match.state);
        atAll(room).emit('webrtc:observer_joined', noticeOf(sender));
      },
      'game:stop_observe': () => stopWatching(sender),
      /** The player's page is new at the table, or has lost the watcher from sight. */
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
