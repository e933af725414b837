import type { Deck } from '#shared/api/decks';
import type { LobbyPlayer, LobbyState, LobbySummary } from '#shared/api/lobbies';
import type { PlayerRecord } from '#shared/api/players';
import { isRosterHero } from '#shared/codex/roster';
import { formatOrDefault } from '#shared/formats/formats';
import { hasHeroes } from '#shared/games/has-heroes';
import { coerceLobbySettings } from '#shared/lobby/coerce-settings';
import { deckCountValid } from '#shared/lobby/deck-modes';
import { LOBBY_CODE_LENGTH, LOBBY_CODE_LETTERS } from '#shared/lobby/lobby-codes';
import { firstAllowedFormat } from '#shared/lobby/lobby-defaults';
import { type LobbySettings, LobbyVisibility } from '#shared/lobby/lobby-settings';
import { isTierAllowed, OPEN_PLAYER_COUNT } from '#shared/lobby/open-lobbies';
import { TeamMode } from '#shared/lobby/team-modes';
import type { Clock } from '../core/clock';
import { freeCode } from '../core/codes';
import type { Written } from '../reports/reportable-messages';

export interface Member {
  player: PlayerRecord;
  isReady: boolean;
  /** True while the player's connection is lost. */
  isAway?: boolean;
  decks: readonly Deck[];
  /** Slugs of the heroes that the player chose in the queue. */
  heroes: readonly string[];
}

export interface Lobby {
  readonly code: string;
  title: string;
  host: PlayerRecord | null;
  /** True for lobbies in which every member may change the settings and start. */
  readonly isHostless: boolean;
  visibility: LobbyVisibility;
  settings: LobbySettings;
  /** In the order of their seats. */
  readonly members: Member[];
  /** Messages of players, oldest first. */
  readonly messages: Written[];
  readonly createdAt: Date;
}

export const gameOf = ({ settings }: Lobby) => settings.gameType ?? 'DICE_THRONE';
export const seatsOf = ({ settings }: Lobby) => settings.maxPlayers ?? OPEN_PLAYER_COUNT;
export const isFull = (lobby: Lobby) => lobby.members.length >= seatsOf(lobby);
export const memberOf = (lobby: Lobby, player: PlayerRecord) =>
  lobby.members.find((member) => member.player === player) ?? null;
export const idsOf = ({ members }: Lobby) => members.map(({ player }) => player.id);
export const mayManage = ({ host }: Lobby, player: PlayerRecord) => !host || host === player;

/** True if the match can start. All seats must be taken, as a team can't play without one of its players. */
export function isEverybodyReady(lobby: Lobby): boolean {
  return lobby.members.length === seatsOf(lobby) && lobby.members.every(({ isReady }) => isReady);
}

/** True if the member's number of decks fits the deck mode of the lobby. */
export function hasDecks(lobby: Lobby, { decks }: Member): boolean {
  return hasHeroes(gameOf(lobby)) || deckCountValid(lobby.settings.deckMode ?? 'select', decks.length);
}

/** Replaces settings that the game or match type doesn't allow. */
export function soundSettings(given: LobbySettings): LobbySettings {
  const { gameType = 'DICE_THRONE', tier: wanted = given.ranked ? 'ranked' : 'unranked' } = given;
  const chosen = formatOrDefault(gameType, given.format)?.id ?? '';
  const isOpen = wanted !== 'ranked' || isTierAllowed(wanted, gameType, chosen);
  // Ranked matches need a format with a draft. If the game has none, the match becomes unranked.
  const format = isOpen ? chosen : firstAllowedFormat(wanted, gameType);
  const tier = format === null ? 'unranked' : wanted;
  // Only 1v1 and 2v2 exist, and 2v2 only for unranked matches of Dice Throne.
  const isTeamGame = given.mode === TeamMode.TEAMS && gameType === 'DICE_THRONE' && tier !== 'ranked';
  const shape = isTeamGame
    ? { mode: TeamMode.TEAMS, maxPlayers: 4 }
    : { mode: TeamMode.DUEL, maxPlayers: OPEN_PLAYER_COUNT };
  const settings = {
    ...given,
    gameType,
    ...shape,
    characterSlug: given.characterSlug && isRosterHero(given.characterSlug) ? given.characterSlug : undefined,
    // The camera can only read the dice of Dice Throne.
    ...(!hasHeroes(gameType) && { diceInputMethod: 'manual' as const }),
  };
  return coerceLobbySettings(tier, gameType, format ?? chosen, settings);
}

export function lobbyState(lobby: Lobby): LobbyState {
  const { code, title, host, visibility, settings, members } = lobby;
  return {
    code,
    title,
    hostId: host?.id ?? null,
    visibility,
    settings,
    players: members.map((member): LobbyPlayer => {
      const { id, displayName } = member.player;
      return {
        id,
        displayName,
        isHost: id === host?.id,
        // Shown as not ready while away, or the host would start the match without this player.
        isReady: member.isReady && !member.isAway,
        ...(!hasHeroes(gameOf(lobby)) && {
          decks: member.decks.map((deck) => ({ id: deck.id, name: deck.name, identity: deck.identity })),
        }),
      };
    }),
  };
}

export function lobbySummary(lobby: Lobby): LobbySummary {
  const { code, title, host, settings, members, createdAt } = lobby;
  return {
    code,
    title,
    ...(host ? { hostName: host.displayName, hostId: host.id } : { isHostless: true }),
    gameType: gameOf(lobby),
    mode: settings.mode ?? '1v1',
    ...(settings.tier && { tier: settings.tier }),
    settings,
    playerCount: members.length,
    maxPlayers: seatsOf(lobby),
    createdAt: createdAt.getTime(),
  };
}

type NewLobby = Pick<Lobby, 'title' | 'settings'> & Partial<Pick<Lobby, 'host' | 'visibility'>>;

/** All open lobbies. A player can be in only one at a time. */
export function lobbyBook({ now }: Clock) {
  const lobbies = new Map<string, Lobby>();

  return {
    all: () => [...lobbies.values()],
    find: (code: string) => lobbies.get(code.toUpperCase()) ?? null,
    of: (player: PlayerRecord) => [...lobbies.values()].find((lobby) => memberOf(lobby, player)) ?? null,
    open({ title, settings, host = null, visibility = LobbyVisibility.PUBLIC }: NewLobby): Lobby {
      const lobby: Lobby = {
        code: freeCode(LOBBY_CODE_LETTERS, LOBBY_CODE_LENGTH, (taken) => lobbies.has(taken)),
        title,
        host,
        isHostless: host === null,
        visibility,
        settings,
        members: [],
        messages: [],
        createdAt: now(),
      };
      lobbies.set(lobby.code, lobby);
      return lobby;
    },
    close(lobby: Lobby): void {
      // The code may belong to a newer lobby by now.
      if (lobbies.get(lobby.code) === lobby) lobbies.delete(lobby.code);
    },
  };
}
