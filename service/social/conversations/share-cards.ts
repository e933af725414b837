/*
 * Turns the share tokens inside a message into preview cards with a title and, depending on the
 * kind, a subtitle, an image or a shop id. The text is scanned into tokens, a share token picks
 * the describer for its kind, and that describer looks the id up in the part of the service that
 * holds such things. A describer that finds nothing returns null or undefined, which leaves out
 * the card, so a message can have fewer cards than shares.
 */
import { scanMessageTokens } from '#shared/chat/message-tokens';
import type { MessageShareCard } from '#shared/chat/segments';
import type { ShareKind } from '#shared/chat/shares';
import { gameLabel } from '#shared/games/catalog';
import { ownValue } from '#shared/lib/records';
import { wordsOfKey } from '#shared/lib/texts';
import { parseRulesRef } from '#shared/rules/rules-site';
import type { Ground } from '../../core/family';
import { houseBook } from '../../houses/house-book';
import { lobbies } from '../../play/lobbies';
import { players } from '../../players/players';
import { isPublicShop } from '../../shops/shop';
import { shopBook } from '../../shops/shop-book';
import { homeFeed } from '../home-feed';

type Description = Omit<MessageShareCard, 'kind' | 'id'>;

/** Preview cards for the things that players share in messages, such as Houses, events and lobbies. */
export function shareCards({ use }: Ground) {
  const { find: findPlayer } = use(players);
  const { find: findHouse } = use(houseBook);
  const { shopById } = use(shopBook);
  const { findEvent } = use(homeFeed);
  const { book } = use(lobbies);

  const describe: Readonly<Record<ShareKind, (id: string) => Description | null>> = {
    lobby(code) {
      const lobby = book.find(code);
      return lobby && { title: lobby.title, subtitle: gameLabel(lobby.settings.gameType) };
    },
    event(id) {
      const event = findEvent(id);
      return event && { title: event.title, subtitle: event.shop.name, shopId: event.shop.id };
    },
    shop(id) {
      const shop = shopById(id);
      // A shop that isn't public gets no card, just like an unknown id, so a share can't reveal
      // its name or city.
      return shop && isPublicShop(shop)
        ? { title: shop.name, subtitle: `${shop.city}, ${shop.state}` }
        : null;
    },
    house(id) {
      const house = findHouse(id);
      return house && { title: house.name, imageUrl: house.imageUrl ?? undefined };
    },
    player(id) {
      const player = findPlayer(id);
      return player && { title: player.displayName, imageUrl: player.avatarUrl ?? undefined };
    },
    leaderboard: (game) => ({ title: gameLabel(game) }),
    scrollwick(ref) {
      const target = parseRulesRef(ref);
      if (!target) return null;
      // A target with a slug is named after the slug, any other after its id. Home comes first, as
      // it has a fixed title.
      return {
        title: target.kind === 'home' ? 'All rules' : wordsOfKey('slug' in target ? target.slug : target.id),
      };
    },
  };

  return {
    /** The cards for everything shared in a message that still exists. */
    cardsIn: (text: string): MessageShareCard[] =>
      scanMessageTokens(text).flatMap((token) => {
        if (!('share' in token)) return [];
        const { kind, id } = token.share;
        const description = ownValue(describe, kind)?.(id);
        // The empty list makes flatMap drop the token, and the remaining cards keep the order of
        // the tokens.
        return description ? [{ kind, id, ...description }] : [];
      }),
  };
}
