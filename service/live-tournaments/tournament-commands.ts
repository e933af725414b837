/*
 * Answers the Socket.IO commands with which hosts and players run a live tournament. Most handlers
 * are wrapped in guards: `inRun` looks up the player's own tournament, and `asHost`, `inMatch`,
 * `onPlayer` and `inChat` build on it. A guarded handler returns a refusal, which `tell` sends
 * back as `tournament:error`, or nothing. In the usual order, the host starts the tournament and
 * then a round, both players approve their match, which opens its table, and one of them reports a
 * result for the other to confirm.
 */
import { randomUUID } from 'node:crypto';
import {
  type LiveMatch,
  type LiveRoundClock,
  LiveTournamentCommands,
} from '#shared/api/live-tournament-events';
import type { PlayerRecord } from '#shared/api/players';
import { SECOND_MS } from '#shared/lib/dates';
import { cutText } from '#shared/lib/texts';
import { isHttpUrl } from '#shared/lib/urls';
import { applyClockAction } from '#shared/tournament/clock/clock-actions';
import { canStartWith, LIVE_PLAYERS_MIN, TOURNAMENT_CHAT_MAX } from '#shared/tournament/live-tournaments';
import { accounts } from '../accounts/accounts';
import { bans } from '../accounts/bans';
import { attemptLimit } from '../core/attempt-limit';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { refusalOf, refuseIf } from '../core/refusal';
import { admissionRefusal } from '../play/admission';
import { answerCommands } from '../realtime/answer-commands';
import { type Refusal, tournamentAttendance } from './attendance';
import { liveTournaments, type TournamentConnection } from './live-tournaments';
import { matchTables } from './match-tables';
import { beginRounds } from './rounds';
import { activeMatches, clockOf, entrantOf, isPlayerOf, type Run } from './run';

const GONE: Refusal = { code: 'NOT_FOUND', message: 'No tournament has this code.' };
const LEFT_ELSEWHERE = { code: 'NOT_FOUND', message: 'You left the tournament on another device.' };

/**
 * The socket commands of hosts and players. Permissions depend on the signed-in player of the connection, never on ids
 * in a message.
 */
export function tournamentCommands({ use }: Ground) {
  const time = use(clock);
  const { byId } = use(accounts);
  const { spoken } = use(bans);
  const { io, now, isAt, placeOf, find, open, among, everybody, tellState, say } = use(liveTournaments);
  const { callUpAll, openTable, report, dispute, settle } = use(matchTables);
  const { welcome, moveTo, join, leave, sendAway } = use(tournamentAttendance);
  /** Rate limit for chat messages. */
  const pace = attemptLimit(time.now, {
    most: 10,
    withinMs: 10 * SECOND_MS,
    message: 'Slow down a little.',
  });

  // The guards and handlers below are made anew for each connection, but `pace` is shared and
  // keyed by player id, so a second device gives no extra allowance.
  io.on('connection', (connection: TournamentConnection) => {
    const { player } = connection.data;

    // A plain text becomes an error with the code REFUSED, an object is sent with its own code,
    // and nothing is sent without a refusal.
    function tell(refusal: Refusal): void {
      if (!refusal) return;
      const error = typeof refusal === 'string' ? { code: 'REFUSED', message: refusal } : refusal;
      connection.emit('tournament:error', error);
    }

    // Returns undefined if the player may go on, which lets `tournament:join` chain its next check
    // with `??`.
    function admit(): Refusal {
      const account = byId(player.id);
      const refusal = account && admissionRefusal(account, time.now());
      // The client asks for this consent when the player goes to their table.
      if (!refusal || refusal.code === 'CAPTURE_CONSENT_REQUIRED') return;
      return { code: refusal.code ?? '', message: refusal.error };
    }

    type InRun<Message> = (run: Run, message: Message) => Refusal;

    // The run comes from where the player is, and the code in the message only has to agree with
    // it. A command for another tournament is therefore answered with GONE, even if that
    // tournament exists.
    const inRun =
      <Message extends { code: string }>(act: InRun<Message>) =>
      (message: Message): void => {
        const run = placeOf(player);
        tell(run?.code === message.code ? act(run, message) : GONE);
      };
    // Compares the player records themselves and not their ids, so `host` and the connection's
    // player must be the same object.
    const asHost = <Message extends { code: string }>(act: InRun<Message>) =>
      inRun<Message>((run, message) =>
        run.host === player ? act(run, message) : 'Only the host of the tournament can do that.',
      );
    /** For commands of a player about their own active match. */
    const inMatch = <Message extends { code: string; matchId: string }>(
      act: (run: Run, match: LiveMatch, message: Message) => Refusal,
    ) =>
      inRun<Message>((run, message) => {
        // Only started and undecided matches are found here, so a late click after the result is
        // refused and can't count a match twice.
        const match = activeMatches(run).find(({ id }) => id === message.matchId);
        if (!match) return 'This match is over.';
        return isPlayerOf(match, player.id) ? act(run, match, message) : 'This is the match of others.';
      });
    /** For commands of the host about one of the players. */
    const onPlayer = (act: (run: Run, target: PlayerRecord) => Refusal) =>
      asHost<{ code: string; targetId: string }>((run, { targetId }) => {
        // The target must be an entrant and also still be at this tournament, because entrants
        // stay in the list after leaving.
        const target = entrantOf(run, targetId)?.player;
        return target && isAt(run, targetId) ? act(run, target) : 'This player has left the tournament.';
      });
    /** For chat messages: refuses muted players and passes on the checked text in `said`. */
    const inChat = <Message extends { code: string; text: string }>(
      act: (run: Run, said: string, message: Message) => void,
    ) =>
      inRun<Message>((run, message) => {
        if (run.muted.has(player.id)) return 'The host has muted you.';
        // The checks run inside the callback so that a refusal raised in them, such as by
        // `refuseIf` in `tournament:share_content`, comes back as a message for the sender.
        const refusal = refusalOf(() => {
          const said = cutText(spoken(player, message.text), TOURNAMENT_CHAT_MAX);
          // Counted after the text was checked and before `act`: a message that fails in `spoken`
          // costs nothing, while one that `act` refuses does count.
          pace.count(player.id);
          act(run, said, message);
        });
        return refusal?.message;
      });
    // Both commands only get this explanation, since `decide` pairs the next round itself after
    // the last result.
    const pairsByItself = asHost(() => 'Rounds and the top cut are paired as soon as all results are in.');

    answerCommands(connection, LiveTournamentCommands, {
      'tournament:create'({ settings }) {
        const refusal = admit();
        if (refusal) return tell(refusal);
        const run = open(player, settings);
        moveTo(run, player);
        connection.emit('tournament:created');
        welcome(run, connection);
      },
      'tournament:join'({ code, characterPool }) {
        const run = find(code);
        // `join` runs only if `admit` has no objection. The player is moved afterwards, so a
        // refused attempt doesn't reach `moveTo`.
        const refusal = admit() ?? (run ? join(run, player, characterPool) : GONE);
        if (refusal || !run) return tell(refusal);
        moveTo(run, player);
        welcome(run, connection);
      },
      'tournament:rejoin': inRun((run) => welcome(run, connection)),
      'tournament:leave': inRun((run) => {
        // `connection.to` leaves out the sending connection, so only the player's other devices
        // get this message.
        connection.to(player.id).emit('tournament:error', LEFT_ELSEWHERE);
        return leave(run, player);
      }),
      'tournament:drop': inRun((run) => leave(run, player)),

      'tournament:start': asHost((run) => {
        // `beginRounds` must run once per tournament, as it lays out the matches and raises
        // `currentRound`. Its first pairing also ends the LOBBY status, so a second start stops
        // here.
        if (run.status !== 'LOBBY') return 'The tournament has already begun.';
        if (!canStartWith(run.settings.format, run.entrants.length)) {
          return run.settings.format === 'SINGLE_ELIM'
            ? 'A single elimination starts with 4 or 6 players.'
            : `A tournament starts with at least ${LIVE_PLAYERS_MIN} players.`;
        }
        beginRounds(run);
        tellState(run);
      }),
      'tournament:start_round': asHost((run) => {
        if (run.status !== 'BRACKET_SHOW') return 'There is no round to start now.';
        run.status = 'MATCH_ACTIVE';
        for (const { id, round, status } of run.matches) {
          // The empty map makes the match active with nobody ready yet. Later rounds are PENDING
          // too, hence the check of the round; byes and matches already awarded have another
          // status and stay out.
          if (round === run.currentRound && status === 'PENDING') run.approvals.set(id, new Map());
        }
        tellState(run);
        callUpAll(run);
      }),
      'tournament:generate_round': pairsByItself,
      'tournament:start_top_cut': pairsByItself,

      'tournament:approve_match': inMatch((run, match, { characterId }) => {
        const { characterPool } = entrantOf(run, player.id) ?? {};
        const ready = run.approvals.get(match.id);
        if (!characterPool || !ready || match.status !== 'PENDING') return;
        // A hero outside the player's pool is replaced by the first of the pool: with a pool of A
        // and B, asking for C gives A. An empty pool gives an empty text.
        ready.set(player.id, characterPool.includes(characterId) ? characterId : (characterPool[0] ?? ''));
        // The map is keyed by player, so approving twice changes the hero but leaves the size at
        // 1. The table opens only when both are in.
        if (ready.size < 2) return;
        openTable(run, match, ready);
        tellState(run);
      }),
      'tournament:match_result': inMatch((run, match, { winnerId }) => {
        if (match.status !== 'ACTIVE' || !isPlayerOf(match, winnerId)) return;
        // One report at a time: the opponent has to accept or dispute it before another can be
        // made.
        if (match.pendingResult) return 'There is a result to confirm first.';
        report(run, match, player.id, winnerId);
      }),
      'tournament:confirm_result': inMatch((run, match, { accept }) => {
        const { pendingResult } = match;
        // Whoever reported the result can't confirm it as well; such a message is dropped without
        // an answer.
        if (!pendingResult || pendingResult.reportedBy === player.id) return;
        if (accept) return settle(run, match, pendingResult.winnerId);
        dispute(run, match, player.id);
      }),
      'tournament:override_result': asHost((run, { matchId, winnerId }) => {
        // `inMatch` doesn't fit here, as it demands a player of the match and the host may not be
        // one. A pending report doesn't hold the host's decision back.
        const match = activeMatches(run).find(({ id }) => id === matchId);
        if (!match || !isPlayerOf(match, winnerId)) return 'This match is over.';
        settle(run, match, winnerId);
      }),
      'tournament:ping_host': inRun((run) => {
        const match = activeMatches(run).find((one) => isPlayerOf(one, player.id));
        // The prefixed key keeps calls for the host apart from chat messages, which are counted
        // under the bare player id.
        if (!pace.admits(`ping ${player.id}`)) return 'The host has heard you. Give them a moment.';
        const ping = {
          id: randomUUID(),
          playerId: player.id,
          playerName: player.displayName,
          ...(match && { matchId: match.id }),
        };
        // The player's earlier call is dropped, so the list holds at most one per player, with the
        // newest last.
        run.pings = [...run.pings.filter(({ playerId }) => playerId !== player.id), ping];
        among(run, run.host.id).emit('tournament:host_pinged', ping);
      }),

      'tournament:chat': inChat((run, said) => {
        if (said) say(run, said, player);
      }),
      'tournament:share_content': inChat((run, said, { contentUrl }) => {
        refuseIf(isHttpUrl(contentUrl) ? null : 'Only addresses of the web can be shared.');
        // Without a caption the address itself becomes the message, cut to the chat's length,
        // while the full address is passed on separately.
        say(run, said || cutText(contentUrl, TOURNAMENT_CHAT_MAX), player, contentUrl);
      }),
      'tournament:vfx': asHost((run, { word }) => {
        if (pace.admits(`vfx ${player.id}`)) everybody(run).emit('tournament:vfx', { word });
      }),

      'tournament:kick_player': onPlayer((run, target) => {
        // The ban is noted before the player is sent away, so it already holds while `sendAway`
        // runs.
        run.banned.add(target.id);
        sendAway(run, target);
      }),
      'tournament:mute_player': onPlayer((run, { id }) => {
        run.muted.add(id);
        tellState(run);
      }),
      'tournament:unmute_player': onPlayer((run, { id }) => {
        run.muted.delete(id);
        tellState(run);
      }),
      'tournament:cut_feed': onPlayer((run, { id }) => {
        // `decide` lifts the hiding when the match ends. Outside a match nothing would be due to
        // lift it, so the command is refused.
        if (!activeMatches(run).some((match) => isPlayerOf(match, id))) return 'They are in no match now.';
        if (run.unseen.has(id)) return;
        run.unseen.add(id);
        io.to(id).emit('tournament:feed_cut');
        tellState(run);
      }),

      'tournament:clock': asHost((run, { action }) => {
        // The host's client sends minutes and the clock takes seconds, so adding 5 minutes becomes
        // 300. Other actions pass unchanged.
        const wanted = action.type === 'add' ? { type: action.type, sec: action.minutes * 60 } : action;
        const answer = applyClockAction(run.clock, wanted, now());
        if (!answer.ok) return `${answer.error}.`;
        run.clock = answer.clock;
        // Only the clock is sent, not the whole state, along with the server's time from
        // `clockOf`.
        everybody(run).emit('tournament:clock_state', clockOf(run, now()));
      }),
      'tournament:clock_get'({ code }): { ok: false } | ({ ok: true } & LiveRoundClock) {
        // Skips `inRun` because the caller expects a returned answer, also when the code doesn't
        // fit, and not a `tournament:error`.
        const run = placeOf(player);
        return run?.code === code ? { ok: true, ...clockOf(run, now()) } : { ok: false };
      },
    });
  });
}
