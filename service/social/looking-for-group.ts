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

/** The socket room of all windows that show the group finder. */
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

  /** Each player has at most one listing. */
  const listings = new Map<PlayerRecord, LfgListing>();
  const withId = (id: string) => [...listings.values()].find((listing) => listing.id === id);

  /** Creates or replaces the player's listing. The id stays the same, so that clients replace the old one. */
  function list(player: PlayerRecord, wish: Wish, createdAt = now().getTime()): LfgListing {
    const listing: LfgListing = {
      id: `listing-of-${player.id}`,
      playerId: player.id,
      displayName: player.displayName,
      avatarUrl: player.avatarUrl,
      // A listing with heroes is for Dice Throne, so it shows that rating.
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
        // Send this after the acknowledgement: the client then replaces that text with the end of the mute in the
        // player's time zone.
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
    /** True if the player receives invitations now: clients unsubscribe at a table and when the player is away. */
    isListening: ({ id }: PlayerRecord) =>
      [...(adapter.rooms.get(id) ?? [])].some((window) => adapter.rooms.get(BOARD)?.has(window)),
    isLookingFor: (player: PlayerRecord) => listings.has(player),
    authorOf: (listingId: string) => find(withId(listingId)?.playerId ?? ''),
  };
}
