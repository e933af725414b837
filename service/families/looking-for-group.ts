/*
 * Runs the board where players look for a game. The listings are made once at setup and never
 * change; what is shown is filtered by expiry whenever somebody asks. Sockets join one room to
 * watch the board, get the present state on joining, and hear the new online count whenever
 * anybody connects or leaves. Other families can ask whether a player has a listing that is still
 * open.
 */
import { LfgCommands, type LfgListing } from '#shared/api/looking-for-group';
import type { PlayerRecord } from '#shared/api/players';
import { MINUTE_MS } from '#shared/lib/dates';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { players } from '../players/players';
import { presence } from '../realtime/presence';
import { rootNamespace } from '../realtime/root-namespace';

/** Everybody who watches the board. */
const BOARD = 'looking-for-group';

const LISTING_LIFETIME_MS = 120 * MINUTE_MS;

export function lookingForGroup({ use }: Ground) {
  const { now } = use(clock);
  const { cast } = use(players);
  const { handle, io } = use(rootNamespace);
  const { onlineCount } = use(presence);

  const listing = (
    player: PlayerRecord,
    minutesAgo: number,
    details: Pick<LfgListing, 'mode' | 'message' | 'characters'>,
  ): LfgListing => {
    // Dated back from the time of setup: Pim's listing is 34 minutes old at the start and so has
    // 120 - 34 = 86 minutes left, Thistle's has 114.
    const createdAt = now().getTime() - minutesAgo * MINUTE_MS;
    return {
      id: `listing-of-${player.id}`,
      playerId: player.id,
      displayName: player.displayName,
      avatarUrl: player.avatarUrl,
      skillRating: player.eloRating,
      createdAt,
      expiresAt: createdAt + LISTING_LIFETIME_MS,
      ...details,
    };
  };

  const listings: readonly LfgListing[] = [
    listing(cast.pim, 34, { mode: '1v1', message: 'Please let me win one. Just one.', characters: [] }),
    listing(cast.thistle, 6, {
      mode: 'any',
      message: 'Tea is ready, so am I.',
      characters: ['monk', 'moon-elf'],
    }),
  ];
  // Read afresh each time, as the clock may have moved. A listing is gone at the exact moment of
  // its expiry.
  const current = () => listings.filter(({ expiresAt }) => expiresAt > now().getTime());

  // Reaches only the sockets that have joined the room, though every connection sets it off,
  // whether that visitor watches the board or not.
  const announceCount = () => io.to(BOARD).emit('lfg:online_count', onlineCount());
  io.on('connection', (socket) => {
    announceCount();
    socket.on('disconnect', announceCount);
  });

  handle(LfgCommands, (socket) => ({
    'lfg:subscribe'() {
      // Joins before sending, so that changes from here on reach this socket. The two messages
      // after it go to this socket alone and spare it the wait for the next change.
      socket.join(BOARD);
      socket.emit('lfg:listings', current());
      socket.emit('lfg:online_count', onlineCount());
    },
    'lfg:unsubscribe'() {
      socket.leave(BOARD);
    },
  }));

  // Uses the same filter as the board, so both agree on who is still looking.
  return { isLookingFor: (player: PlayerRecord) => current().some(({ playerId }) => playerId === player.id) };
}
