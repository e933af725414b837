import { randomUUID } from 'node:crypto';
import type { ApiError } from '#shared/api/errors';
import type { PlayerRecord } from '#shared/api/players';
import { isRosterHero } from '#shared/codex/roster';
import { hasHeroes } from '#shared/games/has-heroes';
import { drawFrom } from '#shared/lib/lists';
import { DraftMode } from '#shared/lobby/draft-modes';
import { LOBBY_KEPT_MS } from '#shared/lobby/lobby-settings';
import { accounts } from '../accounts/accounts';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { rootNamespace } from '../realtime/root-namespace';
import { reportableMessages } from '../reports/reportable-messages';
import type { MatchTerms } from '../rooms/game-rooms';
import { admissionRefusal } from './admission';
import {
  gameOf,
  idsOf,
  isFull,
  type Lobby,
  lobbyBook,
  lobbyState,
  type Member,
  memberOf,
} from './lobby-book';
import { drawHero, matchStart } from './match-start';

interface Departure {
  lobby: Lobby;
  wasHost: boolean;
}

type LeftListener = (lobby: Lobby, leaver: PlayerRecord) => void;

/** Lobbies, in which players gather before a match: joining, leaving, chat, and the start of the match. */
export function lobbies({ use }: Ground) {
  const time = use(clock);
  const { byId } = use(accounts);
  const { io } = use(rootNamespace);
  const { start, isAwaited } = use(matchStart);
  const book = lobbyBook(time);
  const whenLeft = new Set<LeftListener>();
  /** Player id → the lobby that they left recently and can return to. */
  const departures = new Map<string, Departure>();

  const everybodyIn = (lobby: Lobby) => io.to(idsOf(lobby));
  const tellAll = (lobby: Lobby) => everybodyIn(lobby).emit('lobby_state_update', lobbyState(lobby));

  /** Posts a chat message; without an author it is from the service itself. */
  function say(lobby: Lobby, text: string, author?: PlayerRecord): void {
    const id = randomUUID();
    if (author) lobby.messages.push({ id, author, text, at: time.now() });
    const by = author
      ? { sender: author.displayName, senderId: author.id }
      : { sender: 'Quillmoor', isSystem: true };
    everybodyIn(lobby).emit('chat_message', { id, text, ...by });
  }

  function awaitReturn(player: PlayerRecord, departure: Departure): void {
    const { lobby } = departure;
    departures.set(player.id, departure);
    time.after(LOBBY_KEPT_MS, () => {
      if (departures.get(player.id) === departure) departures.delete(player.id);
      const isMissed = [...departures.values()].some((other) => other.lobby === lobby);
      if (lobby.members.length === 0 && !isMissed) book.close(lobby);
    });
  }

  function leave(player: PlayerRecord): void {
    const lobby = book.of(player);
    if (!lobby) return;
    const wasHost = lobby.host === player;
    lobby.members.splice(idsOf(lobby).indexOf(player.id), 1);
    for (const tell of whenLeft) tell(lobby, player);
    if (wasHost) lobby.host = lobby.members[0]?.player ?? null;
    awaitReturn(player, { lobby, wasHost });
    if (lobby.members.length === 0) return;
    say(lobby, `${player.displayName} left.`);
    tellAll(lobby);
  }

  function sitDown(lobby: Lobby, player: PlayerRecord): void {
    if (memberOf(lobby, player)) return;
    if (book.of(player) !== lobby) leave(player);
    lobby.members.push({ player, isReady: false, decks: [], heroes: [] });
    if (!lobby.isHostless) lobby.host ??= player;
    say(lobby, `${player.displayName} sat down.`);
  }

  /**
   * The player's own lobby, if the last member of `lobby` has just left for it. Two players who accept each other's
   * invitations at the same time would otherwise only swap lobbies.
   */
  function crossedWith(player: PlayerRecord, lobby: Lobby): Lobby | null {
    const own = book.of(player) ?? departures.get(player.id)?.lobby;
    const isCrossed = own?.members.some((other) => departures.get(other.player.id)?.lobby === lobby);
    return own && own !== lobby && isCrossed && lobby.members.length === 0 ? own : null;
  }

  /** Returns the lobby, or the reason why the player can't join it. */
  function join(player: PlayerRecord, code: string): Lobby | ApiError {
    const account = byId(player.id);
    const refusal = account && admissionRefusal(account, time.now());
    if (refusal) return refusal;
    const lobby = book.find(code);
    if (!lobby) {
      // The match may have started while the player was disconnected: send them to its table.
      if (isAwaited(code, player)) io.to(player.id).emit('game:ready', { roomCode: code });
      return { error: 'This lobby is closed.' };
    }
    if (memberOf(lobby, player)) return lobby;
    if (isFull(lobby)) return { error: 'This lobby is full.' };
    const crossed = crossedWith(player, lobby);
    if (crossed) return { error: `Your friend is in your own lobby by now: ${crossed.code}.` };
    const departure = departures.get(player.id);
    sitDown(lobby, player);
    if (departure?.lobby === lobby && departure.wasHost) lobby.host = player;
    return lobby;
  }

  /** Closes the lobby and opens the room of its match. */
  function begin(lobby: Lobby, terms: Omit<MatchTerms, 'settings'>): void {
    book.close(lobby);
    const { code, host, settings, members } = lobby;
    start({ code, host, settings, terms, players: members.map(({ player }) => player) });
  }

  /** Starts the match without a draft. Players who haven't chosen a hero or deck get a random one. */
  function beginWith(lobby: Lobby, chosen: Readonly<Record<string, string>> = {}): void {
    const { members, settings } = lobby;
    const forAll = settings.selectionMode === DraftMode.PICK && settings.characterSlug;
    const heroOf = ({ player, heroes: [own] }: Member) => {
      const hero = chosen[player.id];
      return (hero && isRosterHero(hero) && hero) || forAll || own || drawHero(player);
    };
    const drawn = members.flatMap(({ player, decks }) => {
      const deck = drawFrom(decks);
      return deck ? [[player.id, deck] as const] : [];
    });
    begin(lobby, {
      heroes: hasHeroes(gameOf(lobby))
        ? Object.fromEntries(members.map((member) => [member.player.id, heroOf(member)]))
        : {},
      decks: Object.fromEntries(drawn),
    });
  }

  use(reportableMessages).add('chat', (messageId, reader) => {
    const messages = book.of(reader)?.messages;
    return messages?.some(({ id }) => id === messageId) ? { kind: 'lobby', messages: () => messages } : null;
  });

  return {
    book,
    /** The player's current lobby, or else the one that they left recently and can return to. */
    lobbyOf(player: PlayerRecord): Lobby | null {
      const left = departures.get(player.id)?.lobby;
      return book.of(player) ?? (left && book.find(left.code) === left ? left : null);
    },
    tellAll,
    say,
    join,
    leave,
    sitDown,
    begin,
    beginWith,
    onLeft: (tell: LeftListener) => void whenLeft.add(tell),
  };
}
