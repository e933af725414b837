/*
 * Keeps one running `Match` per room and drives it with what the players' sockets send. A command
 * passes through `atTable`, which checks room, membership and pace, and reaches its handler with
 * the match that `matchAt` finds or opens. `join` and `depart` keep `isConnected` on the seats up
 * to date and start or stop the countdown after which an absent player forfeits. `tellLive`
 * publishes the same changes to the live games. After the end, `settleRematch` counts who wants to
 * go on and opens the next room.
 */
import { randomInt } from 'node:crypto';
import { GameCommands } from '#shared/api/game-events';
import { LIVE_GAME_RECONNECT_MS } from '#shared/api/live-game';
import { rivalsOf } from '#shared/games/sides';
import { SECOND_MS } from '#shared/lib/dates';
import { accounts } from '../accounts/accounts';
import { bans } from '../accounts/bans';
import { sessions } from '../accounts/sessions';
import { attemptLimit } from '../core/attempt-limit';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { refusalOf } from '../core/refusal';
import { matchBook } from '../matches/match-book';
import { admissionRefusal } from '../play/admission';
import { players } from '../players/players';
import { reportableMessages } from '../reports/reportable-messages';
import { shareCards } from '../social/conversations/share-cards';
import { type GameConnection, gameNamespace } from './game-namespace';
import { type GameRoom, gameRooms } from './game-rooms';
import { liveGames } from './live-games';
import { cardGameCommands } from './match/card-game';
import { catchUp } from './match/catch-up';
import type { CommandTable } from './match/commands';
import { declaredResultCommands } from './match/declared-result';
import { diceThroneCommands } from './match/dice-throne';
import { awaitElimination, eliminate, eliminationCommands } from './match/elimination';
import { audienceOf, type Match, openMatch } from './match/match';
import { arriveForPregame, pregameCommands } from './match/pregame';
import { productionCommands } from './match/production';
import { statusEffectCommands } from './match/status-effects';
import { tableTalkCommands } from './match/table-talk';
import { matchEvidence } from './match-evidence';
import { matchNews } from './match-news';
import { playedMatchOf, seatsOf } from './match-record';
import { seats } from './seats';

const COMMANDS: CommandTable = {
  ...pregameCommands,
  ...diceThroneCommands,
  ...statusEffectCommands,
  ...eliminationCommands,
  ...cardGameCommands,
  ...tableTalkCommands,
  ...declaredResultCommands,
  ...productionCommands,
};

/** Runs the matches in all rooms: joining, leaving, commands and rematches. */
export function matches({ use }: Ground) {
  const time = use(clock);
  const { byId } = use(accounts);
  const { existing, find: findPlayer } = use(players);
  const { io, handle } = use(gameNamespace);
  const rooms = use(gameRooms);
  const live = use(liveGames);
  const book = use(matchBook);
  const news = use(matchNews);
  const { sitDown } = use(seats);
  const { cardsIn } = use(shareCards);
  const { spoken, find: findBan } = use(bans);
  const running = new Map<GameRoom, Match>();
  /** More commands than a person can cause. Further ones are dropped. */
  const commandPace = attemptLimit(time.now, { most: 300, withinMs: 10 * SECOND_MS });

  const recordsOf = (ids: readonly string[]) => ids.flatMap((id) => findPlayer(id) ?? []);
  const connectionsOf = (name: string) => [...(io.adapter.rooms.get(name) ?? [])];
  /** True if the player has joined this table with a client that hasn't moved to another one. */
  const isAt = ({ room }: Match, playerId: string) =>
    connectionsOf(playerId).some((id) => io.adapter.rooms.get(audienceOf(room))?.has(id));

  // Opens the match on first use, which may be a join or a queued command. What follows the early
  // return must happen once per room, as it also starts the countdowns.
  function matchAt(room: GameRoom): Match {
    const known = running.get(room);
    if (known) return known;
    const match = openMatch(room, {
      io,
      time,
      nameOf: (playerId) => findPlayer(playerId)?.displayName ?? 'Player',
      spoken: (playerId, text) => spoken(existing(playerId), text),
      cardsIn,
      onFinished(finished) {
        book.settle(finished.state.dbGameId ?? '', finished.now(), seatsOf(finished, findPlayer));
        for (const one of recordsOf([room.hostId, ...room.playerIds])) live.end(one, room.code);
      },
      // Finishing ended the live entries, so they are set up again here, and absent players get
      // the full time once more. `tellLive` does nothing while `isFinished` is set, so the flag
      // must be cleared before this is called.
      onResumed(resumed) {
        book.resume(resumed.state.dbGameId ?? '');
        for (const { id, isConnected } of resumed.state.players) {
          if (isConnected) tellLive(resumed, id, null);
          else awaitReturn(resumed, id);
        }
        if (resumed.isWatchingHost(room.hostId)) tellLive(resumed, room.hostId, null);
      },
      news,
    });
    running.set(room, match);
    book.add(playedMatchOf(match, findPlayer));
    use(matchEvidence).follow(match);
    // Players who never join forfeit after the same time as those who leave.
    for (const playerId of room.playerIds) awaitReturn(match, playerId);
    return match;
  }

  /** True for players, the host and announcers. */
  const belongsTo = (room: GameRoom, playerId: string) =>
    playerId === room.hostId || room.playerIds.includes(playerId) || running.get(room)?.mayProduce(playerId);

  // Sends nothing for a finished match, as that would start an entry again after `onFinished`
  // ended it. `connected` is read from the sockets, not from the seat. A null `reconnectExpiresAt`
  // means that no time limit applies.
  function tellLive(match: Match, playerId: string, reconnectExpiresAt: number | null): void {
    const { state, room, seatOf } = match;
    const [player] = recordsOf([playerId]);
    if (!player || state.isFinished) return;
    live.start(player, {
      roomCode: room.code,
      gameType: state.gameType,
      isStarted: state.pregame?.phase === 'complete',
      opponents: rivalsOf(seatOf(playerId) ?? player, state.players).map(({ displayName }) => displayName),
      connected: isAt(match, playerId),
      reconnectExpiresAt,
    });
  }

  function awaitReturn(match: Match, playerId: string): void {
    // An eliminated player can't forfeit, but may want to return and watch their team.
    const isOut = match.seatOf(playerId)?.isEliminated ?? false;
    tellLive(match, playerId, isOut ? null : match.now() + LIVE_GAME_RECONNECT_MS);
    if (isOut) return;
    // `join` stops this countdown by its name, so both places must build the same one. Otherwise a
    // player who is back would still forfeit.
    match.countDown(`return of ${playerId}`, LIVE_GAME_RECONNECT_MS, () => {
      const seat = match.seatOf(playerId);
      if (!seat) return;
      // In a reported match nobody forfeits: the wait starts over with a new deadline. For a
      // player eliminated in the meantime, the call only clears the deadline and sets no new
      // countdown.
      if (match.isReported || seat.isEliminated) return awaitReturn(match, playerId);
      match.everybody().emit('game:disconnect_forfeit', { forfeitedName: seat.displayName });
      const hasBegun = match.state.pregame?.phase === 'complete';
      // If one of two players is gone, that one is eliminated. If both are gone, or the pregame
      // isn't complete, the match finishes as `unconfirmed`. A watching host doesn't count as
      // present.
      if (hasBegun && match.state.players.some(({ id }) => isAt(match, id))) {
        eliminate(match, seat);
        tellLive(match, playerId, null);
      } else match.finish(null, 'unconfirmed');
    });
  }

  function join(connection: GameConnection, room: GameRoom): void {
    const { playerId } = connection.data;
    if (!belongsTo(room, playerId)) {
      connection.emit('game:error', { code: 'NOT_SEATED', message: 'You have no seat at this table.' });
      return;
    }
    if (room.playerIds.includes(playerId) && !sitDown(connection, room)) return;
    // For the first to join, this opens the match and starts a countdown for every player,
    // including this one. `stopCountdown` below ends theirs.
    const match = matchAt(room);
    const seat = match.seatOf(playerId);
    const account = seat && byId(playerId);
    // People without a seat are not checked here. Of the possible refusals, only the missing
    // consent stops a join; with others the player still gets in.
    const refusal = account && admissionRefusal(account, time.now());
    // The consent can be withdrawn after the player was let into the lobby or draft.
    if (refusal?.code === 'CAPTURE_CONSENT_REQUIRED') {
      connection.emit('game:error', { code: refusal.code, message: refusal.error });
      return;
    }
    match.admit(connection);
    if (seat) {
      const { players, pregame, isFinished } = match.state;
      const wasHere = (id: string) => pregame?.joined?.includes(id) ?? false;
      // Must be read before `isConnected` is set below. A player who isn't in `joined` yet arrives
      // for the first time, which is not a return.
      const isBack = !seat.isConnected && wasHere(playerId);
      // When all players were disconnected, nobody was told that the others had left, so their time limit starts now.
      const isFirstBack = isBack && !isFinished && players.every(({ isConnected }) => !isConnected);
      seat.isConnected = true;
      seat.isBanned = false;
      match.stopCountdown(`return of ${playerId}`);
      if (isBack && match.elimination?.eliminatedId === playerId) awaitElimination(match);
      tellLive(match, playerId, null);
      arriveForPregame(match, playerId);
      if (isBack) match.others(playerId).emit('game:player_reconnected', { playerName: seat.displayName });
      // The list is empty unless this player is the first to return. If A and B had both left and
      // A returns, B's time starts now and A sees the timer. When B returns, A is connected and
      // nothing happens here. Players who never joined are skipped.
      for (const { id, displayName, isEliminated } of isFirstBack ? players : []) {
        if (id === playerId || !wasHere(id)) continue;
        awaitReturn(match, id);
        if (!isEliminated && !match.isReported)
          connection.emit('game:disconnect_timer', { playerName: displayName });
      }
    } else if (match.isWatchingHost(playerId)) {
      // The host can't forfeit, but must also be able to find the way back.
      tellLive(match, playerId, null);
    }
    match.tellState();
    catchUp(connection, match);
    // An acceptance stays in `rematch` while its player is away. If A accepted and left, and B
    // accepted after that, the count is 1 of 2 until A's return makes it 2 and opens the room.
    if (match.rematch.size > 0) settleRematch(match);
  }

  function depart(playerId: string): void {
    for (const match of running.values()) {
      const seat = match.seatOf(playerId);
      // When Socket.IO emits `disconnect`, the closed socket has already left its rooms, so `isAt`
      // finds only the player's other windows. If one is still at the table, the seat stays
      // connected.
      if (!seat?.isConnected || isAt(match, playerId)) continue;
      seat.isConnected = false;
      if (!match.state.isFinished) {
        match.everybody().emit('game:player_disconnected', { playerId });
        // The timer is shown only if its end can mean a forfeit, which `awaitReturn` rules out for
        // eliminated players and reported matches.
        if (!seat.isEliminated && !match.isReported)
          match.everybody().emit('game:disconnect_timer', { playerName: seat.displayName });
        awaitReturn(match, playerId);
        if (match.elimination?.eliminatedId === playerId) awaitElimination(match);
      }
      match.tellState();
      if (match.rematch.has(playerId)) settleRematch(match);
    }
  }

  function askForRematch(match: Match, playerId: string): void {
    const { rematch, state } = match;
    if (!match.seatOf(playerId) || !state.isFinished || rematch.has(playerId)) return;
    rematch.add(playerId);
    settleRematch(match);
  }

  /** Opens a room for the rematch when all players want one. Players who have left don't count until they return. */
  function settleRematch(match: Match): void {
    const { rematch, room, state, nextRoom } = match;
    if (nextRoom) return;
    const accepted = [...rematch].filter((id) => match.seatOf(id)?.isConnected);
    match.everybody().emit('game:rematch_requested', { accepted, total: state.players.length });
    if (accepted.length < state.players.length) return;
    const code = freeCode(room.code);
    const host = findPlayer(room.hostId);
    // A rematch doesn't count for the tournament, and the draft's bans and picks count only once.
    const { tournament, tournamentRound, bans, brought, ...terms } = room.terms;
    rooms.open({ code, players: recordsOf(room.playerIds), ...(host && { host }), terms });
    match.nextRoom = code;
    match.everybody().emit('game:rematch_ready', { roomCode: code });
  }

  // Keeps the first four characters and adds a number from 10 to 99, as `randomInt` excludes its
  // upper bound: `ATTIC` may become `ATTI47`, and a rematch of that `ATTI82`, so codes don't grow.
  // A code in use is drawn again.
  function freeCode(before: string): string {
    const code = `${before.slice(0, 4)}${randomInt(10, 100)}`;
    return rooms.find(code) ? freeCode(before) : code;
  }

  // Players' clients are connected directly, so the opponents' clients must close their connection to a banned player
  // themselves.
  use(sessions).onClosed((player) => {
    if (!findBan(player, 'ACCOUNT')) return;
    for (const match of running.values()) {
      const seat = match.seatOf(player.id);
      if (!seat) continue;
      seat.isBanned = true;
      match.tellState();
    }
  });

  handle((connection) => {
    const { playerId } = connection.data;
    connection.on('disconnect', () => depart(playerId));

    /** After a reconnect, queued commands can arrive before `game:join`, so joining isn't required here. */
    const atTable =
      <Value extends { roomCode: string }>(act: (match: Match, value: Value) => void) =>
      (value: Value) => {
        const room = rooms.find(value.roomCode);
        // The order matters: strangers are turned away before the pace is checked, and `matchAt`
        // comes last, so that a dropped command doesn't open a match. The pace is kept per player,
        // so all their windows share it. Dropped commands get no answer.
        if (room && belongsTo(room, playerId) && commandPace.admits(playerId)) act(matchAt(room), value);
      };

    const commands = Object.keys(GameCommands).flatMap((command) => {
      const run = (COMMANDS as Record<string, ((...args: unknown[]) => void) | undefined>)[command];
      const take = atTable((match, value) => {
        // `seat` is missing for a host or announcer who doesn't play, so handlers must allow for
        // that. A refusal is reported to this player, not to the table.
        const refusal = refusalOf(() => run?.(match, { id: playerId, seat: match.seatOf(playerId) }, value));
        if (refusal) match.one(playerId).emit('game:chat_error', { error: refusal.message });
      });
      return run ? [[command, take] as const] : [];
    });
    // `game:join` doesn't go through `atTable`, because it must answer with an error where
    // `atTable` stays silent.
    return {
      ...Object.fromEntries(commands),
      'game:join'({ roomCode }) {
        const room = rooms.find(roomCode);
        if (room) join(connection, room);
        else connection.emit('game:error', { code: 'NO_ROOM', message: 'This game room is closed.' });
      },
      'game:request_rematch': atTable((match) => askForRematch(match, playerId)),
    };
  });

  use(reportableMessages).add('game', (messageId, reader) => {
    for (const match of running.values()) {
      const { chat, seatOf } = match;
      if (!chat.some(({ id }) => id === messageId)) continue;
      if (!seatOf(reader.id)) return null;
      // Reads the chat when called, not when the message is looked up, so later messages are
      // included. Those whose author has no record are left out.
      const messages = () =>
        match.chat.flatMap(({ id, senderId, text, timestamp }) => {
          const author = findPlayer(senderId);
          return author ? [{ id, author, text, at: new Date(timestamp) }] : [];
        });
      return { kind: '', messages };
    }
    return null;
  });

  return {
    /** The match in the room that has this code now. A later tournament of the same host may reuse the code. */
    matchAt(code: string): Match | null {
      // Unlike the inner `matchAt`, this doesn't open a match: a room without one gives null.
      const room = rooms.find(code);
      return (room && running.get(room)) ?? null;
    },
  };
}
