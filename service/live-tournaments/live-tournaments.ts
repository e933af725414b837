import { randomUUID } from 'node:crypto';
import type { DefaultEventsMap, Namespace, Socket } from 'socket.io';
import type {
  LiveChatMessage,
  LiveMatch,
  LiveTournamentEvents,
  LiveTournamentSettings,
} from '#shared/api/live-tournament-events';
import type { PlayerRecord } from '#shared/api/players';
import { HERO_ROSTER } from '#shared/codex/roster';
import { SECOND_MS } from '#shared/lib/dates';
import { clamp } from '#shared/lib/numbers';
import { cutText } from '#shared/lib/texts';
import { LOBBY_CODE_LETTERS } from '#shared/lobby/lobby-codes';
import {
  CHARACTER_POOL_SIZE,
  LIVE_PLAYERS_MAX,
  LIVE_PLAYERS_MIN,
  matchRoomCode,
  TOURNAMENT_CHAT_KEPT,
} from '#shared/tournament/live-tournaments';
import { accounts } from '../accounts/accounts';
import { clock } from '../core/clock';
import { freeCode } from '../core/codes';
import type { Ground } from '../core/family';
import { soundSettings as lobbySettings } from '../play/lobby-book';
import { admitPlayers, type Sender } from '../realtime/signed-in';
import { reportableMessages } from '../reports/reportable-messages';
import { gameRooms } from '../rooms/game-rooms';
import type { Match } from '../rooms/match/match';
import { matchNews } from '../rooms/match-news';
import { matches } from '../rooms/matches';
import { onRecord } from './on-record';
import { awardIfLeft, decide } from './rounds';
import {
  activeMatches,
  audienceOf,
  entrantOf,
  isHeroGame,
  isOver,
  isPlayerOf,
  newRun,
  opponentIn,
  type Run,
  seatsOf,
  stateFor,
} from './run';

export type TournamentConnection = Socket<DefaultEventsMap, LiveTournamentEvents, DefaultEventsMap, Sender>;

const CODE_LENGTH = 6;
/** A player who isn't ready yet is asked again. */
const REMINDER_MS = 30 * SECOND_MS;

const ANY_OF = new Intl.ListFormat('en', { type: 'disjunction' });
const heroName = (slug: string) => HERO_ROSTER.find((hero) => hero.slug === slug)?.name ?? slug;

/** Why something can't be done, for the player to read. */
export type Refusal = { code: string; message: string } | string | undefined;

function soundSettings(given: LiveTournamentSettings): LiveTournamentSettings {
  return {
    ...given,
    maxPlayers: clamp(Math.trunc(given.maxPlayers), LIVE_PLAYERS_MIN, LIVE_PLAYERS_MAX),
    ...(given.topCutSize !== undefined && { topCutSize: clamp(Math.trunc(given.topCutSize), 2, 16) }),
  };
}

function poolProblem(pool: readonly string[]): string | undefined {
  const stranger = pool.find((slug) => !HERO_ROSTER.some((hero) => hero.slug === slug));
  if (stranger) return `There is no hero called "${cutText(stranger, 40)}".`;
  return new Set(pool).size === CHARACTER_POOL_SIZE ? undefined : `Choose ${CHARACTER_POOL_SIZE} characters.`;
}

/** Tournaments that are held online in one evening. Who may do what is told by the connection alone. */
export function liveTournaments(ground: Ground) {
  const { use } = ground;
  const time = use(clock);
  const { byId } = use(accounts);
  const rooms = use(gameRooms);
  const { matchAt } = use(matches);
  const io: Namespace<DefaultEventsMap, LiveTournamentEvents, DefaultEventsMap, Sender> =
    ground.io.of('/tournament');
  admitPlayers(ground, io);
  const runs = new Map<string, Run>();
  const now = () => time.now().getTime();
  const everybody = (run: Run) => io.to(audienceOf(run));
  const nameOf = (run: Run, playerId: string | null) => entrantOf(run, playerId)?.player.displayName ?? '';

  function tellState(run: Run): void {
    for (const viewerId of audienceOf(run))
      io.to(viewerId).emit('tournament:state', stateFor(run, viewerId, now()));
  }

  function say(run: Run, text: string, author?: PlayerRecord, contentUrl?: string): void {
    const message: LiveChatMessage = {
      id: randomUUID(),
      type: contentUrl ? 'shared_content' : author ? 'chat' : 'system',
      senderId: author?.id ?? '',
      senderName: author?.displayName ?? 'Quillmoor',
      senderTier: '',
      isHost: author === run.host,
      timestamp: now(),
      text,
      ...(contentUrl && { contentUrl }),
    };
    run.chat = [...run.chat, message].slice(-TOURNAMENT_CHAT_KEPT);
    everybody(run).emit('tournament:chat', message);
  }

  /** Asks a player of a match whether they are ready, unless they have said so. */
  function callUp(run: Run, match: LiveMatch, playerId: string): void {
    if (match.status !== 'PENDING' || run.approvals.get(match.id)?.has(playerId)) return;
    const opponent = entrantOf(run, opponentIn(match, playerId));
    io.to(playerId).emit('tournament:match_ready', {
      matchId: match.id,
      round: match.round,
      opponentName: opponent?.player.displayName ?? '',
      opponentCharacter: ANY_OF.format(opponent?.characterPool.map(heroName) ?? []),
    });
  }

  function callUpAll(run: Run): void {
    const waiting = activeMatches(run).filter(({ status }) => status === 'PENDING');
    if (waiting.length === 0) return;
    for (const match of waiting)
      for (const playerId of [match.player1Id, match.player2Id]) if (playerId) callUp(run, match, playerId);
    time.after(REMINDER_MS, () => callUpAll(run));
  }

  function openTable(run: Run, match: LiveMatch, heroes: ReadonlyMap<string, string>): void {
    const roomCode = matchRoomCode(run.code, match.round, match.matchIndex);
    const players = [match.player1Id, match.player2Id].flatMap((id) => entrantOf(run, id)?.player ?? []);
    const { gameType, tcgFormat } = run.settings;
    rooms.open({
      code: roomCode,
      players,
      host: run.host,
      terms: {
        settings: lobbySettings({ gameType, ...(tcgFormat && { format: tcgFormat }) }),
        heroes: Object.fromEntries(isHeroGame(run) ? heroes : []),
        tournamentRound: match.round,
        tournament: onRecord(run),
      },
    });
    const [player1CharacterId, player2CharacterId] = players.map(({ id }) => heroes.get(id));
    Object.assign(match, { status: 'ACTIVE', roomCode, player1CharacterId, player2CharacterId });
    io.to([run.host.id, ...players.map(({ id }) => id)]).emit('tournament:match_started', {
      matchId: match.id,
      roomCode,
    });
  }

  function settle(run: Run, match: LiveMatch, winnerId: string): undefined {
    const { roomCode = '' } = match;
    const isRoundOver = decide(run, match, winnerId);
    everybody(run).emit('tournament:match_ended', { matchId: match.id });
    // Its players may have gone on without ending it at the table.
    matchAt(roomCode)?.finish(winnerId);
    say(run, `${nameOf(run, winnerId)} beats ${nameOf(run, opponentIn(match, winnerId))}.`);
    if (isRoundOver) everybody(run).emit('tournament:round_complete');
    tellState(run);
  }

  /** The match whose table this is, as long as it is being played. */
  function matchOf({ room: { code } }: Match) {
    for (const run of runs.values()) {
      const match = activeMatches(run).find(({ roomCode }) => roomCode === code);
      if (match) return { run, match };
    }
    return null;
  }

  use(matchNews).follow({
    onState(table) {
      const found = matchOf(table);
      if (!found) return;
      const { run, match } = found;
      const { isFinished, winnerId, turnNumber, currentPhase } = table.state;
      if (isFinished && winnerId) return settle(run, match, winnerId);
      const [one, two] = [match.player1Id, match.player2Id].map((id) => table.seatOf(id ?? ''));
      const liveState = {
        matchId: match.id,
        player1Hp: one?.health,
        player2Hp: two?.health,
        player1MaxHp: one?.maxHealth,
        player2MaxHp: two?.maxHealth,
        player1Name: one?.displayName ?? '',
        player2Name: two?.displayName ?? '',
        turnNumber,
        currentPhase,
      };
      run.liveStates.set(match.id, liveState);
      everybody(run).emit('tournament:match_live_update', liveState);
    },
    onLine(table, { id, senderName, text }) {
      const found = matchOf(table);
      if (!found) return;
      io.to(found.run.host.id).emit('tournament:match_chat', {
        matchId: found.match.id,
        id,
        senderName,
        text,
      });
    },
  });

  /** Brings a page up to date, whichever way it came back. */
  function welcome(run: Run, connection: TournamentConnection): undefined {
    const { playerId } = connection.data;
    connection.emit('tournament:state', stateFor(run, playerId, now()));
    for (const match of activeMatches(run)) {
      const isMine = isPlayerOf(match, playerId);
      if (isMine) callUp(run, match, playerId);
      const { id: matchId, roomCode } = match;
      if (roomCode && !matchAt(roomCode)?.state.isFinished && (isMine || playerId === run.host.id))
        connection.emit('tournament:match_started', { matchId, roomCode });
    }
  }

  function join(run: Run, player: PlayerRecord, pool: readonly string[]): Refusal {
    if (run.banned.has(player.id)) return 'The host has removed you from this tournament.';
    const known = entrantOf(run, player.id);
    if (known) known.hasLeft = false;
    if (known || player === run.host) return;
    if (run.status !== 'LOBBY') return 'This tournament has already begun.';
    if (run.entrants.length >= seatsOf(run)) return 'This tournament is full.';
    const problem = isHeroGame(run) ? poolProblem(pool) : undefined;
    if (problem) return problem;
    const characterPool = isHeroGame(run) ? [...pool] : [];
    run.entrants.push({ player, characterPool, wins: 0, losses: 0, isEliminated: false, hasLeft: false });
    run.changedAt = now();
    say(run, `${player.displayName} has joined.`);
    tellState(run);
  }

  function leave(run: Run, player: PlayerRecord): undefined {
    const entrant = entrantOf(run, player.id);
    if (player === run.host) {
      if (isOver(run)) return;
      run.status = 'CANCELLED';
      everybody(run).except(player.id).emit('tournament:cancelled', { reason: 'The host has left.' });
      runs.delete(run.code);
      return;
    }
    if (!entrant || entrant.hasLeft) return;
    if (run.status === 'LOBBY') run.entrants = run.entrants.filter((other) => other !== entrant);
    else entrant.hasLeft = true;
    say(run, `${player.displayName} has left.`);
    for (const match of activeMatches(run)) {
      if (isPlayerOf(match, player.id)) settle(run, match, opponentIn(match, player.id));
    }
    for (const match of run.matches) awardIfLeft(run, match);
    tellState(run);
  }

  /** Oldest first, without what the service said itself. */
  const writtenIn = ({ chat }: Run) =>
    chat.flatMap(({ id, senderId, text, timestamp }) => {
      const author = byId(senderId)?.player;
      return author ? [{ id, author, text, at: new Date(timestamp) }] : [];
    });
  use(reportableMessages).add('chat', (messageId, reader) => {
    const run = [...runs.values()].find(({ chat }) => chat.some(({ id }) => id === messageId));
    return run && audienceOf(run).includes(reader.id)
      ? { kind: 'tournament', messages: () => writtenIn(run) }
      : null;
  });

  return {
    io,
    now,
    all: (): readonly Run[] => [...runs.values()],
    find: (code: string) => runs.get(code.toUpperCase()) ?? null,
    /** Whether they are in a tournament that goes on, which takes a host who is there. */
    isIn: (player: PlayerRecord) =>
      [...runs.values()].some(
        (run) => !isOver(run) && io.adapter.rooms.has(run.host.id) && audienceOf(run).includes(player.id),
      ),
    open(host: PlayerRecord, settings: LiveTournamentSettings): Run {
      const code = freeCode(LOBBY_CODE_LETTERS, CODE_LENGTH, (taken) => runs.has(taken));
      const run = newRun(code, host, soundSettings(settings), now());
      runs.set(code, run);
      return run;
    },
    everybody,
    tellState,
    say,
    callUpAll,
    openTable,
    settle,
    welcome,
    join,
    leave,
  };
}
