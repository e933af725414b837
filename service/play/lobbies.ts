import { randomUUID } from 'node:crypto';
import {
  type CreateLobbyAnswer,
  type JoinLobbyAnswer,
  LobbyCommands,
  type LobbyCounts,
  type LobbySummary,
} from '#shared/api/lobbies';
import type { PlayerRecord } from '#shared/api/players';
import { MINUTE_MS } from '#shared/lib/dates';
import { drawFrom } from '#shared/lib/lists';
import { read } from '#shared/lib/reading';
import { textOf } from '#shared/lib/texts';
import { deckMatchesFormat } from '#shared/lobby/deck-modes';
import { LOBBY_NAME_MAX, LobbySettings, LobbyVisibility } from '#shared/lobby/lobby-settings';
import { defaultLobbyConfig } from '#shared/lobby/quick-match';
import { TeamMode } from '#shared/lobby/team-modes';
import { accounts } from '../accounts/accounts';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { players } from '../players/players';
import { rootNamespace } from '../realtime/root-namespace';
import type { MatchTerms } from '../rooms/game-rooms';
import { admissionRefusal } from './admission';
import { decks } from './decks';
import {
  audienceOf,
  gameOf,
  hasDecks,
  isEverybodyReady,
  isFull,
  isIn,
  type Lobby,
  lobbyBook,
  lobbyState,
  lobbySummary,
  mayManage,
  memberOf,
  soundSettings,
} from './lobby-book';
import { drawHero, matchStart } from './match-start';

/** How long the seat of somebody is kept whose connection is lost. */
const SEAT_KEPT_MS = 2 * MINUTE_MS;

type LeftListener = (lobby: Lobby, leaver: PlayerRecord) => void;

const LOBBY_FULL = 'This lobby is full.';

/** Life, timer and the like mean something else in another game, and start from its own. */
function forAnyGame({ settings: { tier, mode, diceInputMethod } }: Lobby): LobbySettings {
  return {
    ...(tier && { tier }),
    ...(mode && { mode }),
    ...(diceInputMethod && { diceInputMethod }),
  };
}

/** The lobbies in which players meet before a match. */
export function lobbies({ http, use }: Ground) {
  const time = use(clock);
  const { byId } = use(accounts);
  const { member, signedIn } = use(sessions);
  const { cast } = use(players);
  const { io, isConnected, handle } = use(rootNamespace);
  const { of: decksOf } = use(decks);
  const { start, isAwaited, activeCount } = use(matchStart);
  const book = lobbyBook(time);
  const whenLeft = new Set<LeftListener>();
  /** Stops the clock for somebody's seat, by their id. */
  const keptSeats = new Map<string, () => void>();

  const everybodyIn = (lobby: Lobby) => io.to([...audienceOf(lobby)]);
  const tellAll = (lobby: Lobby) => everybodyIn(lobby).emit('lobby_state_update', lobbyState(lobby));
  const say = (lobby: Lobby, text: string) =>
    everybodyIn(lobby).emit('chat_message', { id: randomUUID(), sender: 'Quillmoor', text, isSystem: true });

  /** Answers whether they had a seat. */
  function standUp(lobby: Lobby, player: PlayerRecord): boolean {
    const seat = lobby.members.findIndex((member) => member.player === player);
    if (seat < 0) return false;
    lobby.members.splice(seat, 1);
    for (const tell of whenLeft) tell(lobby, player);
    return true;
  }

  function leave(player: PlayerRecord): void {
    const lobby = book.of(player);
    if (!lobby) return;
    standUp(lobby, player);
    if (lobby.host === player) lobby.host = lobby.members[0]?.player ?? null;
    if (audienceOf(lobby).size === 0) {
      book.close(lobby);
      return;
    }
    say(lobby, `${player.displayName} left.`);
    tellAll(lobby);
  }

  function sitDown(lobby: Lobby, player: PlayerRecord): void {
    if (memberOf(lobby, player)) return;
    if (book.of(player) !== lobby) leave(player);
    lobby.members.push({ player, isReady: false, decks: [] });
    say(lobby, `${player.displayName} sat down.`);
  }

  function join(player: PlayerRecord, code: string): JoinLobbyAnswer {
    const account = byId(player.id);
    const refusal = account && admissionRefusal(account, time.now());
    if (refusal) return refusal;
    const lobby = book.find(code);
    if (!lobby) {
      // Whoever lost the connection while the match began is brought to its table.
      if (isAwaited(code, player)) io.to(player.id).emit('game:ready', { roomCode: code });
      return { error: 'This lobby is closed.' };
    }
    if (!isIn(lobby, player)) {
      if (isFull(lobby)) return { error: LOBBY_FULL };
      sitDown(lobby, player);
    }
    tellAll(lobby);
    return { playerId: player.id, lobby: lobbyState(lobby) };
  }

  /** Ends the lobby and opens the room of its match. */
  function begin(lobby: Lobby, terms: Omit<MatchTerms, 'settings'>): void {
    book.close(lobby);
    const { code, host, settings, members } = lobby;
    start({ code, host, settings, terms, players: members.map(({ player }) => player) });
  }

  /** Whoever has no hero or deck of their own choice plays one that is drawn. */
  function beginWith(lobby: Lobby, chosen: Readonly<Record<string, string>> = {}): void {
    const { members } = lobby;
    const heroes = members.map(({ player }) => [player.id, chosen[player.id] || drawHero(player)]);
    const drawn = members.flatMap(({ player, decks }) => {
      const deck = drawFrom(decks);
      return deck ? [[player.id, deck] as const] : [];
    });
    begin(lobby, {
      heroes: gameOf(lobby) === 'DICE_THRONE' ? Object.fromEntries(heroes) : {},
      decks: Object.fromEntries(drawn),
    });
  }

  function tidyReadiness(lobby: Lobby): void {
    for (const member of lobby.members) if (!hasDecks(lobby, member)) member.isReady = false;
  }

  function startWithoutHost(lobby: Lobby): void {
    if (lobby.host || !isEverybodyReady(lobby)) return;
    beginWith(lobby);
  }

  handle(LobbyCommands, (connection) => {
    const { player } = connection.data;
    const refuse = (message: string) => connection.emit('lobby:error', { message });

    /** For commands from within a lobby. Those that were waiting for the connection may come before the rejoin. */
    const inLobby =
      <Value>(act: (lobby: Lobby, value: Value) => void) =>
      (value: Value) => {
        const lobby = book.of(player);
        if (lobby) act(lobby, value);
      };

    connection.on('disconnect', () => {
      // Each outage has all of that time.
      keptSeats.get(player.id)?.();
      const giveUp = () => !isConnected(player) && leave(player);
      keptSeats.set(player.id, time.after(SEAT_KEPT_MS, giveUp));
    });

    return {
      join_lobby: ({ code }) => join(player, code),
      leave_lobby: () => leave(player),
      player_ready: inLobby((lobby, { ready }) => {
        const own = memberOf(lobby, player);
        if (!own) return;
        if (ready && !hasDecks(lobby, own)) return refuse('Choose your decks first.');
        own.isReady = ready;
        tellAll(lobby);
        startWithoutHost(lobby);
      }),
      lobby_settings_update: inLobby((lobby, { visibility, ...changes }) => {
        if (!mayManage(lobby, player)) return refuse('Only the host can change the settings.');
        if (visibility) lobby.visibility = visibility;
        if (Object.keys(changes).length > 0) {
          const isAnotherGame = changes.gameType !== undefined && changes.gameType !== gameOf(lobby);
          lobby.settings = soundSettings({
            ...(isAnotherGame ? forAnyGame(lobby) : lobby.settings),
            ...changes,
          });
          if (isAnotherGame) for (const member of lobby.members) member.decks = [];
          tidyReadiness(lobby);
        }
        if (lobby.settings.tier === 'ranked') lobby.visibility = LobbyVisibility.PUBLIC;
        tellAll(lobby);
      }),
      'lobby:set_decks': inLobby((lobby, { deckIds }) => {
        const own = memberOf(lobby, player);
        if (!own) return;
        own.decks = decksOf(player).filter(
          (deck) =>
            deckIds.includes(deck.id) && deckMatchesFormat(deck, gameOf(lobby), lobby.settings.format),
        );
        tidyReadiness(lobby);
        tellAll(lobby);
      }),
      'lobby:host_plays': inLobby((lobby, { plays }) => {
        if (lobby.host !== player) return refuse('Only the host can leave their seat to others.');
        if (plays && !memberOf(lobby, player) && isFull(lobby)) return refuse(LOBBY_FULL);
        if (plays) sitDown(lobby, player);
        else if (standUp(lobby, player)) say(lobby, `${player.displayName} hosts without playing.`);
        tellAll(lobby);
      }),
      chat_message: inLobby((lobby, { text }) => {
        if (!text.trim()) return;
        everybodyIn(lobby).emit('chat_message', {
          id: randomUUID(),
          sender: player.displayName,
          senderId: player.id,
          text: text.trim(),
        });
      }),
      start_game: inLobby((lobby, { characterIds }) => {
        if (!mayManage(lobby, player)) return refuse('Only the host can start the match.');
        if (!isEverybodyReady(lobby)) return refuse('Everybody has to be ready first.');
        beginWith(lobby, characterIds);
      }),
    };
  });

  http.get('/api/lobbies', (c) => {
    const listed = book
      .all()
      .filter(({ visibility }) => visibility === LobbyVisibility.PUBLIC)
      .filter((lobby) => c.req.query('available') !== 'true' || !isFull(lobby));
    return c.json<LobbySummary[]>(listed.map(lobbySummary));
  });
  http.get('/api/lobbies/counts', (c) => c.json<LobbyCounts>({ activeGames: activeCount() }));
  http.get('/api/lobbies/:code', signedIn, (c) => {
    const lobby = book.find(c.req.param('code'));
    if (!lobby) throw new Refusal(404, 'There is no such lobby.');
    return c.json<LobbySummary>(lobbySummary(lobby));
  });

  http.post('/api/lobbies', member, async (c) => {
    const { player } = c.var.account;
    const refusal = admissionRefusal(c.var.account, time.now());
    if (refusal) throw new Refusal(403, refusal.error, refusal.code);
    const body = await bodyFields(c);
    const { success, output: settings } = read(LobbySettings, body.settings);
    if (!success) throw new Refusal(400, 'A lobby needs its settings.');
    leave(player);
    const sound = soundSettings(settings);
    const isPrivate = body.visibility === LobbyVisibility.PRIVATE && sound.tier !== 'ranked';
    const lobby = book.open({
      title: textOf(body.title).trim().slice(0, LOBBY_NAME_MAX) || `${player.displayName}'s Lobby`,
      settings: sound,
      host: body.hostless === true ? null : player,
      visibility: isPrivate ? LobbyVisibility.PRIVATE : LobbyVisibility.PUBLIC,
    });
    sitDown(lobby, player);
    return c.json<CreateLobbyAnswer>({ code: lobby.code, playerId: player.id }, 201);
  });

  function seed(host: PlayerRecord, title: string, settings: LobbySettings | null): void {
    // Whoever joins may have no camera set up yet.
    const open = settings && soundSettings({ ...settings, diceInputMethod: 'manual' });
    if (open) sitDown(book.open({ title, host, settings: open }), host);
  }
  seed(cast.otto, 'Second cup of tea', defaultLobbyConfig('DICE_THRONE', 'bring3ban1'));
  seed(cast.wren, 'Forty life, one bad idea', defaultLobbyConfig('MTG', 'commander'));
  seed(cast.fern, 'Two against two, heroes by lot', {
    ...defaultLobbyConfig('DICE_THRONE', 'select-hero'),
    mode: TeamMode.TEAMS,
  });

  return { book, begin, beginWith, leave, onLeft: (tell: LeftListener) => void whenLeft.add(tell) };
}
