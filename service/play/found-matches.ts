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

/** A player for whom the queue has found an opponent. */
export interface Found {
  player: PlayerRecord;
  /**
   * The socket of the window that searches. Only this window is told, as the player's other windows may show another
   * game.
   */
  connectionId: string;
  wish: MatchmakingJoin;
  /** The decks as they were when the search began, in case the player deletes one meanwhile. */
  decks: readonly Deck[];
}

/** Turns pairs from the queue who have accepted their match into lobbies. */
export function foundMatches({ use }: Ground) {
  const { io } = use(rootNamespace);
  const { book, beginWith, leave } = use(lobbies);
  const { expect } = use(attendance);
  const { isAwaited } = use(matchStart);
  /** Player id → their latest match from the queue. */
  const matches = new Map<string, MatchFound>();

  function memberOf({ player, wish: { roster }, decks }: Found): Member {
    const shelf = shelfOf(player);
    // Remove duplicates: the opponent bans one of these heroes, and another one must be left.
    const heroes = [...new Set(roster)].filter((slug) => shelf.includes(slug)).slice(0, BRING_COUNT);
    return { player, isReady: true, heroes, decks };
  }

  /** Opens a private lobby for the two players and starts their match or draft. */
  function open(pair: readonly [Found, Found]): void {
    const [{ wish }] = pair;
    const { gameType, format, queueType, selectionMode, deckMode } = wish;
    const tier = LOBBY_TIER_IDS.find((id) => toRankedTier(id) === queueType) ?? 'casual';
    const lobby = book.open({
      title: 'Quick Match',
      visibility: LobbyVisibility.PRIVATE,
      // Don't use `soundSettings` here: it would turn random heroes into a draft.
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
    /** A match that was made while the player was disconnected, if it can still be joined. */
    missed(player: PlayerRecord): MatchFound | undefined {
      const match = matches.get(player.id);
      const isOn = match && (book.of(player)?.code === match.lobbyCode || isAwaited(match.lobbyCode, player));
      return isOn ? match : undefined;
    },
    forget: ({ id }: PlayerRecord) => matches.delete(id),
  };
}
