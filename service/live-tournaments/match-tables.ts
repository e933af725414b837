import type { GameChatMessage } from '#shared/api/game-events';
import type { LiveMatch } from '#shared/api/live-tournament-events';
import { HERO_ROSTER } from '#shared/codex/roster';
import { hasHeroes } from '#shared/games/has-heroes';
import { SECOND_MS } from '#shared/lib/dates';
import { matchRoomCode } from '#shared/tournament/live-tournaments';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { matchBook } from '../matches/match-book';
import { soundSettings } from '../play/lobby-book';
import { gameRooms } from '../rooms/game-rooms';
import type { Match } from '../rooms/match/match';
import { matchNews } from '../rooms/match-news';
import { matches } from '../rooms/matches';
import { liveTournaments } from './live-tournaments';
import { onRecord, walkover } from './on-record';
import { decide, reopen } from './rounds';
import { activeMatches, entrantOf, opponentIn, type Run } from './run';

/** How often players who aren't ready yet are asked again. */
const REMINDER_MS = 30 * SECOND_MS;

const ANY_OF = new Intl.ListFormat('en', { type: 'disjunction' });
const heroName = (slug: string) => HERO_ROSTER.find((hero) => hero.slug === slug)?.name ?? slug;

/** Opens a room for each match of a round, and takes the results from there into the tournament. */
export function matchTables({ use }: Ground) {
  const time = use(clock);
  const rooms = use(gameRooms);
  const { matchAt } = use(matches);
  const book = use(matchBook);
  const { all, among, everybody, tellState, say } = use(liveTournaments);
  const nameOf = (run: Run, playerId: string | null) => entrantOf(run, playerId)?.player.displayName ?? '';

  /** Asks one player of a match whether they are ready, unless they have already said so. */
  function callUp(run: Run, match: LiveMatch, playerId: string): void {
    if (match.status !== 'PENDING' || run.approvals.get(match.id)?.has(playerId)) return;
    const opponent = entrantOf(run, opponentIn(match, playerId));
    among(run, playerId).emit('tournament:match_ready', {
      matchId: match.id,
      round: match.round,
      opponentName: opponent?.player.displayName ?? '',
      opponentCharacter: ANY_OF.format(opponent?.characterPool.map(heroName) ?? []),
    });
  }

  /** Asks all players of the round who aren't ready, and repeats that until they are. */
  function callUpAll(run: Run, round = run.currentRound): void {
    const waiting = activeMatches(run).filter((match) => match.round === round && match.status === 'PENDING');
    if (waiting.length === 0) return;
    for (const match of waiting)
      for (const playerId of [match.player1Id, match.player2Id]) if (playerId) callUp(run, match, playerId);
    time.after(REMINDER_MS, () => callUpAll(run, round));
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
        settings: soundSettings({ gameType, ...(tcgFormat && { format: tcgFormat }) }),
        heroes: Object.fromEntries(hasHeroes(run.settings.gameType) ? heroes : []),
        tournamentRound: match.round,
        tournament: onRecord(run),
      },
    });
    const [player1CharacterId, player2CharacterId] = players.map(({ id }) => heroes.get(id));
    Object.assign(match, { status: 'ACTIVE', roomCode, player1CharacterId, player2CharacterId });
    callToTable(run, match);
  }

  function callToTable(run: Run, { id: matchId, roomCode = '', player1Id, player2Id }: LiveMatch): void {
    among(run, run.host.id, player1Id, player2Id).emit('tournament:match_started', { matchId, roomCode });
  }

  /**
   * Stores a result that one player has reported until the other confirms it. The table is told, too, since the other
   * player may still be there.
   */
  function report(run: Run, match: LiveMatch, reporterId: string, winnerId: string): void {
    match.pendingResult = { reportedBy: reporterId, winnerId };
    tellState(run);
    const table = matchAt(match.roomCode ?? '');
    if (!table) return;
    table.isReported = true;
    const claim = `${nameOf(run, reporterId)} reported that ${nameOf(run, winnerId)} won.`;
    table.whisper(opponentIn(match, reporterId), `${claim} Confirm or dispute it in the tournament.`);
  }

  function dispute(run: Run, match: LiveMatch, playerId: string): void {
    const reporter = nameOf(run, match.pendingResult?.reportedBy ?? null);
    delete match.pendingResult;
    const table = matchAt(match.roomCode ?? '');
    if (table) table.isReported = false;
    say(run, `${nameOf(run, playerId)} disputes the result that ${reporter} has reported.`);
    tellState(run);
  }

  function settle(run: Run, match: LiveMatch, winnerId: string): undefined {
    const { roomCode = '' } = match;
    const isRoundOver = decide(run, match, winnerId);
    everybody(run).emit('tournament:match_ended', { matchId: match.id });
    const table = matchAt(roomCode);
    if (table) {
      // The table may have finished without a confirmed result; `finish` only works on an open match.
      if (!table.state.winnerId) table.resume();
      // The players may have left the table without finishing the match.
      table.finish(winnerId);
    } else {
      // Close the room, so that nobody starts a match that is already decided.
      rooms.close(roomCode);
    }
    say(run, `${nameOf(run, winnerId)} beats ${nameOf(run, opponentIn(match, winnerId))}.`);
    if (isRoundOver) everybody(run).emit('tournament:round_complete');
    // The next round has been paired from these results, so they can't be undone at the tables any more.
    if (run.currentRound > match.round) {
      for (const { round, roomCode: code } of run.matches)
        if (code && round === match.round) matchAt(code)?.seal();
    }
    recordWalkovers(run);
    tellState(run);
  }

  /**
   * When the tournament is over, adds wins without a table, for example by default, to the match records, so that they
   * agree with its standings.
   */
  function recordWalkovers(run: Run): void {
    if (run.status !== 'TOURNAMENT_END') return;
    for (const match of run.matches) {
      const { winnerId, player2Id, roomCode = '' } = match;
      if (winnerId && player2Id && !matchAt(roomCode)) book.add(walkover(run, match, time.now().getTime()));
    }
  }

  /** Ends the open matches of a cancelled tournament without a result. */
  function clearTables(run: Run): void {
    for (const { roomCode } of activeMatches(run)) {
      if (!roomCode) continue;
      const table = matchAt(roomCode);
      if (table) table.finish(null, 'unconfirmed');
      else rooms.close(roomCode);
    }
  }

  const lineOf = ({ id: matchId }: LiveMatch, { id, senderName, text }: GameChatMessage) => ({
    matchId,
    id,
    senderName,
    text,
  });

  /** The chat messages at the match's table. */
  const chatOf = (match: LiveMatch) =>
    matchAt(match.roomCode ?? '')?.chat.map((line) => lineOf(match, line)) ?? [];

  /** The tournament and the match that are played at this table, or null. */
  function matchOf(table: Match) {
    const { code } = table.room;
    if (matchAt(code) !== table) return null;
    for (const run of all()) {
      const match = run.matches.find(({ roomCode }) => roomCode === code);
      if (match) return { run, match };
    }
    return null;
  }

  /** Called after the host has undone the result at the table. */
  function takeBack(run: Run, match: LiveMatch): void {
    const before = nameOf(run, match.winnerId);
    reopen(run, match);
    callToTable(run, match);
    say(run, `The host has taken back the win of ${before}.`);
    tellState(run);
  }

  use(matchNews).follow({
    onState(table) {
      const found = matchOf(table);
      if (!found) return;
      const { run, match } = found;
      const { isFinished, winnerId, turnNumber, currentPhase } = table.state;
      if (match.status === 'COMPLETED') {
        if (isFinished) return;
        takeBack(run, match);
      }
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
    onLine(table, line) {
      const found = matchOf(table);
      if (found?.match.status !== 'ACTIVE') return;
      among(found.run, found.run.host.id).emit('tournament:match_chat', lineOf(found.match, line));
    },
  });

  return { callUp, callUpAll, openTable, report, dispute, settle, recordWalkovers, clearTables, chatOf };
}
