/*
 * Turns the socket messages of players in a lobby into changes of that lobby, or into a refusal
 * that goes to the sender alone. `join_lobby` finds the lobby by its code; the commands wrapped in
 * `inLobby` find it by the player, so their messages carry no code. Handlers change the shared
 * lobby object in place and then call `tellAll`, so the change has to be complete by then. New
 * settings and new decks both pass through `tidyMembers`, which withdraws ready states that no
 * longer hold. A match begins with the host's `start_game`, or by itself once a lobby without a
 * host is ready.
 */
import { type JoinLobbyAnswer, LobbyCommands } from '#shared/api/lobbies';
import type { PlayerRecord } from '#shared/api/players';
import { LOBBY_CHAT_MAX } from '#shared/chat/message-limits';
import { SECOND_MS } from '#shared/lib/dates';
import { deckMatchesFormat } from '#shared/lobby/deck-modes';
import { hasDraft } from '#shared/lobby/has-draft';
import { type LobbySettings, LobbyVisibility } from '#shared/lobby/lobby-settings';
import { bans } from '../accounts/bans';
import { attemptLimit } from '../core/attempt-limit';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal, refusalOf } from '../core/refusal';
import { rootNamespace } from '../realtime/root-namespace';
import { attendance } from './attendance';
import { decks } from './decks';
import { drafts } from './drafts';
import { lobbies } from './lobbies';
import {
  gameOf,
  hasDecks,
  isEverybodyReady,
  isFull,
  type Lobby,
  lobbyState,
  mayManage,
  memberOf,
  seatsOf,
  soundSettings,
} from './lobby-book';

/**
 * The settings that can stay when the game changes. The others, such as health and timer, return to the new game's
 * defaults.
 */
function forAnyGame({ settings: { tier, mode } }: Lobby): LobbySettings {
  // Spreading undefined adds nothing, so a missing tier or mode leaves no key behind.
  return { ...(tier && { tier }), ...(mode && { mode }) };
}

/** Removes members' decks that don't fit the new settings, and their ready state if decks are missing now. */
function tidyMembers(lobby: Lobby): void {
  // Reads the game and the format from the lobby, so new settings must be assigned before this
  // runs.
  const { format } = lobby.settings;
  for (const member of lobby.members) {
    member.decks = member.decks.filter((deck) => deckMatchesFormat(deck, gameOf(lobby), format));
    if (!hasDecks(lobby, member)) member.isReady = false;
  }
}

/**
 * Applies the host's changes. When the game or the tier changes, the other members must confirm again that they are
 * ready.
 */
function changeSettings(lobby: Lobby, changes: LobbySettings, host: PlayerRecord): void {
  // Remembered before the assignment below, which replaces the settings.
  const { tier } = lobby.settings;
  const isAnotherGame = changes.gameType !== undefined && changes.gameType !== gameOf(lobby);
  // The changes are spread last and so win over what is kept. `soundSettings` has the final word,
  // which is why the tier is compared afterwards with its result and not with the requested value.
  lobby.settings = soundSettings({ ...(isAnotherGame ? forAnyGame(lobby) : lobby.settings), ...changes });
  if (isAnotherGame || lobby.settings.tier !== tier) {
    for (const member of lobby.members) if (member.player !== host) member.isReady = false;
  }
  tidyMembers(lobby);
}

/** The socket commands of players in a lobby. */
export function lobbyCommands({ use }: Ground) {
  const { handle } = use(rootNamespace);
  const { of: decksOf } = use(decks);
  const { book, join, say, tellAll, beginWith } = use(lobbies);
  const { arrive, depart } = use(attendance);
  const { spoken } = use(bans);
  /** Rate limit for chat messages. */
  const pace = attemptLimit(use(clock).now, {
    most: 20,
    withinMs: 10 * SECOND_MS,
    message: 'Slow down a little.',
  });
  const { start: startDraft, isRunning: isDrafting } = use(drafts);

  function startWithoutHost(lobby: Lobby): void {
    if (!lobby.isHostless || !isEverybodyReady(lobby)) return;
    // A draft is between exactly two members; a ready lobby of another size goes straight to its
    // match.
    if (hasDraft(lobby.settings) && lobby.members.length === 2) startDraft(lobby, null);
    else beginWith(lobby);
  }

  handle(LobbyCommands, (connection) => {
    const { player } = connection.data;
    const refuse = (message: string) => connection.emit('lobby:error', { message });

    /**
     * Ignores commands of players who aren't in a lobby. After a reconnect, queued commands can arrive before the
     * client has rejoined.
     */
    const inLobby =
      <Value>(act: (lobby: Lobby, value: Value) => void) =>
      (value: Value) => {
        const lobby = book.of(player);
        if (lobby) act(lobby, value);
      };

    return {
      join_lobby({ code }): JoinLobbyAnswer {
        const lobby = join(player, code);
        if ('error' in lobby) return lobby;
        arrive(connection);
        tellAll(lobby);
        // A client that rejoins during a draft is sent back to the draft.
        if (isDrafting(lobby)) connection.emit('draft:starting', { lobbyCode: lobby.code });
        return { playerId: player.id, lobby: lobbyState(lobby) };
      },
      leave_lobby: () => depart(connection),
      player_ready: inLobby((lobby, { ready }) => {
        const own = memberOf(lobby, player);
        if (!own) return;
        // Only getting ready needs decks. Taking the ready state back is possible without them.
        if (ready && !hasDecks(lobby, own)) return refuse('Choose your decks first.');
        own.isReady = ready;
        tellAll(lobby);
        startWithoutHost(lobby);
      }),
      lobby_settings_update: inLobby((lobby, { visibility, ...changes }) => {
        if (!mayManage(lobby, player)) return refuse('Only the host can change the settings.');
        if (visibility) lobby.visibility = visibility;
        // An update with nothing but a visibility skips this, so it can't cost anybody their ready
        // state.
        if (Object.keys(changes).length > 0) changeSettings(lobby, changes, player);
        // Comes after both changes above, so a ranked lobby ends up public even if the same
        // message asked for another visibility.
        if (lobby.settings.tier === 'ranked') lobby.visibility = LobbyVisibility.PUBLIC;
        tellAll(lobby);
      }),
      'lobby:set_decks': inLobby((lobby, { deckIds }) => {
        const own = memberOf(lobby, player);
        if (!own) return;
        // Filters the player's own decks instead of looking up the ids, so unknown ids and decks
        // of others drop out, and duplicates count once.
        own.decks = decksOf(player).filter(({ id }) => deckIds.includes(id));
        tidyMembers(lobby);
        tellAll(lobby);
      }),
      chat_message: inLobby((lobby, { text }) => {
        const refusal = refusalOf(() => {
          const said = spoken(player, text);
          if (said === '') return;
          if (said.length > LOBBY_CHAT_MAX) {
            throw new Refusal(400, `Messages have at most ${LOBBY_CHAT_MAX} characters.`);
          }
          // Counted after the checks, so empty and overlong messages don't use up the 20 per ten
          // seconds, and before `say`, so a message over the limit isn't sent.
          pace.count(player.id);
          say(lobby, said, player);
        });
        if (refusal) connection.emit('chat_error', { error: refusal.message });
      }),
      start_game: inLobby((lobby, { characterIds }) => {
        if (!mayManage(lobby, player)) return refuse('Only the host can start the match.');
        if (!isFull(lobby)) return refuse(`This match needs ${seatsOf(lobby)} players.`);
        if (!isEverybodyReady(lobby)) return refuse('Everybody has to be ready first.');
        if (lobby.settings.tier === 'ranked') return refuse('A ranked match begins with its draft.');
        beginWith(lobby, characterIds);
      }),
    };
  });
}
