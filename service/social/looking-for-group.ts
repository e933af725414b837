import {
  type CreateListingAnswer,
  LFG_HEROES_MAX,
  LFG_MESSAGE_MAX,
  LfgCommands,
  type LfgListing,
} from '#shared/api/looking-for-group';
import type { PlayerRecord } from '#shared/api/players';
import { isRosterHero } from '#shared/codex/roster';
import { HOUR_MS, MINUTE_MS } from '#shared/lib/dates';
import { cutText } from '#shared/lib/texts';
import { ratingOf } from '#shared/stats/skill-rating';
import { accounts } from '../accounts/accounts';
import { bans } from '../accounts/bans';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { admissionRefusal } from '../play/admission';
import { players } from '../players/players';
import { presence } from '../realtime/presence';
import { rootNamespace } from '../realtime/root-namespace';

/** Everybody who watches the board. */
const BOARD = 'looking-for-group';

const LISTING_LIFETIME_MS = 2 * HOUR_MS;

type Wish = Pick<LfgListing, 'mode' | 'message' | 'characters'>;

export function lookingForGroup({ use }: Ground) {
  const { now, after } = use(clock);
  const { byId } = use(accounts);
  const { cast, find } = use(players);
  const { handle, io } = use(rootNamespace);
  const { onlineCount } = use(presence);
  const { muteOf, spoken } = use(bans);

  /** Each player has one at most. */
  const listings = new Map<PlayerRecord, LfgListing>();
  const withId = (id: string) => [...listings.values()].find((listing) => listing.id === id);

  /** A player's listing keeps its id, so that a new one takes the place of the last on every board. */
  function list(player: PlayerRecord, wish: Wish, createdAt = now().getTime()): LfgListing {
    const listing: LfgListing = {
      id: `listing-of-${player.id}`,
      playerId: player.id,
      displayName: player.displayName,
      avatarUrl: player.avatarUrl,
      // Who names heroes looks for a game of Dice Throne.
      skillRating: wish.characters.length > 0 ? player.eloRating : ratingOf(player),
      createdAt,
      expiresAt: createdAt + LISTING_LIFETIME_MS,
      ...wish,
    };
    listings.delete(player);
    listings.set(player, listing);
    io.to(BOARD).emit('lfg:new', listing);
    after(listing.expiresAt - now().getTime(), () => {
      if (listings.get(player) === listing) remove(player);
    });
    return listing;
  }

  function remove(player: PlayerRecord): void {
    const listing = listings.get(player);
    if (!listing) return;
    listings.delete(player);
    io.to(BOARD).emit('lfg:removed', listing.id);
  }

  use(sessions).onClosed(remove);

  const minutesAgo = (minutes: number) => now().getTime() - minutes * MINUTE_MS;
  list(
    cast.pim,
    { mode: '1v1', message: 'Please let me win one. Just one.', characters: [] },
    minutesAgo(34),
  );
  list(
    cast.thistle,
    { mode: 'any', message: 'Tea is ready, so am I.', characters: ['monk', 'moon-elf'] },
    minutesAgo(6),
  );

  const announceCount = () => io.to(BOARD).emit('lfg:online_count', onlineCount());
  io.on('connection', (socket) => {
    announceCount();
    socket.on('disconnect', announceCount);
  });

  handle(LfgCommands, (socket) => {
    const { player } = socket.data;
    return {
      'lfg:subscribe'() {
        socket.join(BOARD);
        socket.emit('lfg:listings', [...listings.values()]);
        socket.emit('lfg:online_count', onlineCount());
      },
      'lfg:unsubscribe'() {
        socket.leave(BOARD);
      },
      'lfg:create'({ message, mode, characters }): CreateListingAnswer {
        const account = byId(player.id);
        const refusal = account && admissionRefusal(account, now());
        if (refusal) return refusal;
        const mute = muteOf(player);
        // After the answer, in whose place the board then tells the end by the player's own clock.
        if (mute) setImmediate(() => socket.emit('lfg:chat:muted', mute));
        return list(player, {
          mode,
          message: cutText(spoken(player, message), LFG_MESSAGE_MAX),
          characters: [...new Set(characters)].filter(isRosterHero).slice(0, LFG_HEROES_MAX),
        });
      },
      'lfg:remove'(id) {
        if (listings.get(player)?.id === id) remove(player);
      },
    };
  });

  const { adapter } = io.sockets;
  return {
    /** Whether they hear who calls them: not at a table, nor while they are away. */
    isListening: ({ id }: PlayerRecord) =>
      [...(adapter.rooms.get(id) ?? [])].some((window) => adapter.rooms.get(BOARD)?.has(window)),
    isLookingFor: (player: PlayerRecord) => listings.has(player),
    authorOf: (listingId: string) => find(withId(listingId)?.playerId ?? ''),
  };
}
