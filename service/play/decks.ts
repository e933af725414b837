/*
 * Keeps the players' decks in memory and offers routes to list, create, change and delete them.
 * Creating and changing pass through fieldsOf, which validates the general fields, and anchorOf,
 * which turns a card id into a starting value; both throw a Refusal before anything is stored. The
 * rest of the service gets decks through the returned of and add, and add itself checks nothing.
 */
import { randomUUID } from 'node:crypto';
import type { Deck, DeckList } from '#shared/api/decks';
import type { PlayerRecord } from '#shared/api/players';
import { anchorCardName, anchorCardValue } from '#shared/cards/deck-anchors';
import {
  DECK_FACETS,
  DECK_GAMES,
  DECK_LIMITS,
  type DeckGame,
  deckStartKind,
  deckStartLabel,
  isDeckGame,
  validateDeck,
} from '#shared/cards/deck-rules';
import { isKnownFormat } from '#shared/formats/formats';
import type { UnknownRecord } from '#shared/lib/records';
import { compareCodeUnits, sortedBy } from '#shared/lib/sorting';
import { textOf } from '#shared/lib/texts';
import { sessions } from '../accounts/sessions';
import { cards } from '../content/cards/cards';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { players } from '../players/players';
import { hidesBelongings } from '../players/profiles';

type NewDeck = Pick<Deck, 'gameType' | 'name' | 'identity'> & Partial<Deck>;

const SEEDS: readonly NewDeck[] = [
  { gameType: 'MTG', name: 'Lanternlight Lifegain', identity: ['W', 'G'], formatId: 'standard' },
  { gameType: 'MTG', name: 'Mill at Midnight', identity: ['U', 'B'], formatId: 'standard' },
  { gameType: 'MTG', name: 'Goblins, Probably', identity: ['R'], formatId: 'standard' },
  { gameType: 'MTG', name: 'Queen of the Long Table', identity: ['W', 'U', 'B'], formatId: 'commander' },
  { gameType: 'POKEMON_TCG', name: 'Rain Dance Again', identity: ['Water'], formatId: 'standard' },
  { gameType: 'LORCANA', name: 'Songs Before Supper', identity: ['Amber', 'Steel'], formatId: 'core' },
  {
    gameType: 'STAR_WARS_UNLIMITED',
    name: 'Smugglers Only',
    identity: ['Cunning'],
    formatId: 'premier',
    anchorName: 'Harbour Base',
    startValue: 30,
  },
];

/** At least as many as any game has. */
const IDENTITIES_MAX = 12;
const IDENTITY_MAX = 40;

/** The identity is sent with every state of a match, so its size must be limited. */
function identityOf(given: unknown): string[] {
  // Anything but an array gives an empty identity. Entries that are empty or too long are dropped,
  // not shortened.
  const keys = Array.isArray(given)
    ? given.map(textOf).filter((key) => key && key.length <= IDENTITY_MAX)
    : [];
  // Duplicates go before the cut, so they don't take up any of the 12 places.
  return [...new Set(keys)].slice(0, IDENTITIES_MAX);
}

/** The players' decks. */
export function decks({ http, use }: Ground) {
  const { now } = use(clock);
  const { cast, existing, onErased } = use(players);
  const { member, senderOf } = use(sessions);
  const { find: findCard } = use(cards);
  // Player id → decks in the order they were added. The entry goes when the player is erased.
  const decksOf = new Map<string, Deck[]>();
  onErased(({ id }) => decksOf.delete(id));

  function add({ id }: PlayerRecord, fields: NewDeck): Deck {
    const deck = { id: randomUUID(), formatId: null, updatedAt: now().toISOString(), ...fields };
    decksOf.set(id, [...(decksOf.get(id) ?? []), deck]);
    return deck;
  }
  const of = ({ id }: PlayerRecord): readonly Deck[] => decksOf.get(id) ?? [];
  // The sample decks skip the validation and the limit per game. Their identity arrays are shared
  // between the three players, so an identity must be replaced, as a change does, and not modified
  // in place.
  for (const player of [cast.juniper, cast.otto, cast.wren]) for (const deck of SEEDS) add(player, deck);

  http.get('/api/decks', (c) => {
    const owner = existing(c.req.query('playerId') ?? '');
    const isHidden = hidesBelongings(owner, senderOf(c)?.player);
    // Timestamps from toISOString have the same form, so comparing them as text orders them by
    // time.
    const latestFirst = sortedBy(of(owner), (a, b) => compareCodeUnits(b.updatedAt, a.updatedAt));
    const own = isHidden ? [] : latestFirst;
    // Counted from the visible list: when the decks are hidden, the games are still listed, but
    // with 0.
    const counts = Object.fromEntries(
      DECK_GAMES.map((game) => [game, own.filter(({ gameType }) => gameType === game).length]),
    );
    return c.json<DeckList>({ decks: own, counts, private: isHidden });
  });

  /** Validates the fields of the editor. Refuses with a message for each invalid field. */
  function fieldsOf(given: UnknownRecord) {
    const { ok, name, description, errors } = validateDeck(given);
    if (!ok) throw new Refusal(400, Object.values(errors)[0] ?? 'Check the deck.', undefined, errors);
    const { gameType, formatId, identity } = given;
    if (!isDeckGame(gameType)) throw new Refusal(400, 'This game has no decks.');
    return {
      gameType,
      name,
      description: description ?? '',
      identity: identityOf(identity),
      formatId: typeof formatId === 'string' && isKnownFormat(gameType, formatId) ? formatId : null,
    };
  }

  /** The card that determines the player's starting value. An undefined id changes nothing, null removes the card. */
  function anchorOf(gameType: DeckGame, cardId: unknown): Partial<Deck> {
    const kind = deckStartKind(gameType);
    // An empty object, spread or assigned over a deck, leaves its anchor as it was. Games without
    // an anchor card ignore the id.
    if (!kind || cardId === undefined) return {};
    if (cardId === null) return { anchorCardId: null, anchorName: null, startValue: null };
    const card = findCard(DECK_FACETS[gameType].packId, textOf(cardId));
    // If no card is found, the type is undefined and the request is refused with the same message.
    if (card?.type !== deckStartLabel(kind)) {
      const message = `Choose a ${deckStartLabel(kind)}.`;
      throw new Refusal(400, message, undefined, { anchorCardId: message });
    }
    return {
      anchorCardId: card.id,
      anchorName: anchorCardName(kind, card),
      startValue: anchorCardValue(kind, card),
    };
  }

  http.post('/api/decks', member, async (c) => {
    const { player } = c.var.account;
    const body = await bodyFields(c);
    const fields = fieldsOf(body);
    // No await lies between this count and add, so two simultaneous requests can't both take the
    // last place.
    const inGame = of(player).filter(({ gameType }) => gameType === fields.gameType);
    if (inGame.length >= DECK_LIMITS.perGame) {
      throw new Refusal(409, `You can keep ${DECK_LIMITS.perGame} decks of a game.`);
    }
    return c.json<Deck>(add(player, { ...fields, ...anchorOf(fields.gameType, body.anchorCardId) }), 201);
  });

  function ownDeck(player: PlayerRecord, id: string): Deck {
    const deck = of(player).find((own) => own.id === id);
    // Another player's deck gets the same answer as one that doesn't exist.
    if (!deck) throw new Refusal(404, 'You have no such deck.');
    return deck;
  }

  http.patch('/api/decks/:id', member, async (c) => {
    const deck = ownDeck(c.var.account.player, c.req.param('id'));
    const body = await bodyFields(c);
    // The changes are laid over the current deck so that the validation sees a complete one. The
    // anchor is taken from the body alone: an id carried over from the deck would count as a new
    // choice.
    const fields = fieldsOf({ ...deck, ...body });
    const anchor = anchorOf(fields.gameType, body.anchorCardId);
    // Everything that can refuse has run by now, so a refused change leaves the deck untouched.
    // The deck is updated in place and keeps its position in the list.
    Object.assign(deck, fields, anchor, { updatedAt: now().toISOString() });
    return c.json<Deck>(deck);
  });

  http.delete('/api/decks/:id', member, (c) => {
    const { player } = c.var.account;
    const deck = ownDeck(player, c.req.param('id'));
    decksOf.set(
      player.id,
      of(player).filter((own) => own !== deck),
    );
    return c.body(null, 204);
  });

  return { of, add };
}
