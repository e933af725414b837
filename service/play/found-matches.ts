import type { Deck } from '#shared/api/decks';
import type { MatchFound, MatchmakingJoin } from '#shared/api/matchmaking';
import type { PlayerRecord } from '#shared/api/players';
import { hasHeroes } from '#shared/games/has-heroes';
import { BRING_COUNT } from '#shared/lobby/draft-modes';
import { LobbyVisibility } from '#shared/lobby/lobby-settings';
import { defaultLobbyConfig } from '#shared/lobby/quick-match';
import { LOBBY_TIER_IDS, toRankedTier } from '#shared/lobby/tiers';
import { ratingOf } from '#shared/stats/skill-rating';
import type { Ground } from '../core/family';
import { rootNamespace } from '../realtime/root-namespace';
import { attendance } from './attendance';
import { lobbies } from './lobbies';
import type { Member } from './lobby-book';
import { matchStart, shelfOf } from './match-start';

/** Somebody for whom an opponent was found. */
export interface Found {
  player: PlayerRecord;
  /** Of the window that searches, which alone is told of it: another one shows another game. */
  connectionId: string;
  wish: MatchmakingJoin;
  /** As they were when the search began: the match can't do without them. */
  decks: readonly Deck[];
}

/** The matches of those who found each other in the queue, and have agreed to play. */
export function foundMatches({ use }: Ground) {
  const { io } = use(rootNamespace);
  const { book, beginWith, leave } = use(lobbies);
  const { expect } = use(attendance);
  const { isAwaited } = use(matchStart);
  /** The last one of each player, by their id. */
  const matches = new Map<string, MatchFound>();

  function memberOf({ player, wish: { roster }, decks }: Found): Member {
    const shelf = shelfOf(player);
    // The opponent bans one of them, after which there must be others.
    const heroes = [...new Set(roster)].filter((slug) => shelf.includes(slug)).slice(0, BRING_COUNT);
    return { player, isReady: true, heroes, decks };
  }

  /** Brings the two together in a lobby of their own. */
  function open(pair: readonly [Found, Found]): void {
    const [{ wish }] = pair;
    const { gameType, format, queueType, selectionMode, deckMode } = wish;
    const tier = LOBBY_TIER_IDS.find((id) => toRankedTier(id) === queueType) ?? 'casual';
    const lobby = book.open({
      title: 'Quick Match',
      visibility: LobbyVisibility.PRIVATE,
      // As both wished: the rules of lobbies would turn random heroes into a draft.
      settings: {
        ...defaultLobbyConfig(gameType, format, tier),
        tier,
        ranked: tier === 'ranked',
        selectionMode,
        deckMode,
      },
    });
    for (const found of pair) {
      leave(found.player);
      lobby.members.push(memberOf(found));
      expect(found.player);
    }
    const isDraft = hasHeroes(gameType) || deckMode === 'bring3ban1';
    if (!isDraft) beginWith(lobby);
    for (const { player, connectionId } of pair) {
      const rival = pair.find((other) => other.player !== player)?.player;
      if (!rival) continue;
      const match: MatchFound = {
        lobbyCode: lobby.code,
        queueType,
        deckMode,
        resolvedSelectionMode: selectionMode,
        opponent: { displayName: rival.displayName, skillRating: ratingOf(rival) },
      };
      matches.set(player.id, match);
      io.to(connectionId).emit('matchmaking:matched', match);
    }
  }

  return {
    open,
    /** The match that was made while the player had no connection, if it still waits for them. */
    missed(player: PlayerRecord): MatchFound | undefined {
      const match = matches.get(player.id);
      const isOn = match && (book.of(player)?.code === match.lobbyCode || isAwaited(match.lobbyCode, player));
      return isOn ? match : undefined;
    },
    forget: ({ id }: PlayerRecord) => matches.delete(id),
  };
}
