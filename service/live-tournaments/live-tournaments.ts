import { randomUUID } from 'node:crypto';
import type { DefaultEventsMap, Namespace, Socket } from 'socket.io';
import type {
  LiveChatMessage,
  LiveTournamentEvents,
  LiveTournamentSettings,
} from '#shared/api/live-tournament-events';
import type { PlayerRecord } from '#shared/api/players';
import { clamp } from '#shared/lib/numbers';
import { LOBBY_CODE_LETTERS } from '#shared/lobby/lobby-codes';
import {
  LIVE_PLAYERS_MAX,
  LIVE_PLAYERS_MIN,
  TOURNAMENT_CHAT_KEPT,
} from '#shared/tournament/live-tournaments';
import { accounts } from '../accounts/accounts';
import { clock } from '../core/clock';
import { freeCode } from '../core/codes';
import type { Ground } from '../core/family';
import { admitPlayers, type Sender } from '../realtime/signed-in';
import { reportableMessages } from '../reports/reportable-messages';
import { isOver, newRun, type Run, stateFor } from './run';

export type TournamentConnection = Socket<DefaultEventsMap, LiveTournamentEvents, DefaultEventsMap, Sender>;

const CODE_LENGTH = 6;

/** A room that nobody is in: with an empty list of rooms `io.to()` would send to every client. */
const NOBODY = 'nobody';

function soundSettings(given: LiveTournamentSettings): LiveTournamentSettings {
  return {
    ...given,
    maxPlayers: clamp(Math.trunc(given.maxPlayers), LIVE_PLAYERS_MIN, LIVE_PLAYERS_MAX),
    ...(given.topCutSize !== undefined && { topCutSize: clamp(Math.trunc(given.topCutSize), 2, 16) }),
  };
}

/**
 * Live tournaments, which are played online in one session. Permissions depend on the signed-in player of the
 * connection, never on ids in a message.
 */
export function liveTournaments(ground: Ground) {
  const { use } = ground;
  const time = use(clock);
  const { byId } = use(accounts);
  const io: Namespace<DefaultEventsMap, LiveTournamentEvents, DefaultEventsMap, Sender> =
    ground.io.of('/tournament');
  admitPlayers(ground, io);
  const runs = new Map<string, Run>();
  /** Player id → the tournament that the player joined last and hasn't left. Players receive only this one's events. */
  const places = new Map<string, Run>();
  const now = () => time.now().getTime();
  const isAt = (run: Run, playerId: string | null) => places.get(playerId ?? '') === run;
  const audienceOf = (run: Run) => [...places.keys()].filter((playerId) => isAt(run, playerId));
  const among = (run: Run, ...playerIds: (string | null)[]) =>
    io.to([NOBODY, ...playerIds.flatMap((id) => (id && isAt(run, id) ? id : []))]);
  const everybody = (run: Run) => among(run, ...audienceOf(run));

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

  /** The players' chat messages without the service's own, oldest first. */
  const writtenIn = ({ chat }: Run) =>
    chat.flatMap(({ id, senderId, text, timestamp }) => {
      const author = byId(senderId)?.player;
      return author ? [{ id, author, text, at: new Date(timestamp) }] : [];
    });
  use(reportableMessages).add('chat', (messageId, reader) => {
    const run = [...runs.values()].find(({ chat }) => chat.some(({ id }) => id === messageId));
    return run && isAt(run, reader.id) ? { kind: 'tournament', messages: () => writtenIn(run) } : null;
  });

  return {
    io,
    now,
    all: (): readonly Run[] => [...runs.values()],
    find: (code: string) => runs.get(code.toUpperCase()) ?? null,
    isAt,
    placeOf: ({ id }: PlayerRecord) => places.get(id) ?? null,
    enter: ({ id }: PlayerRecord, run: Run) => void places.set(id, run),
    exit({ id }: PlayerRecord, run: Run): void {
      if (isAt(run, id)) places.delete(id);
    },
    /** True if the player is in an unfinished tournament whose host is connected. */
    isIn({ id }: PlayerRecord): boolean {
      const run = places.get(id);
      return run !== undefined && !isOver(run) && io.adapter.rooms.has(run.host.id);
    },
    /** With `givenCode` it replaces an earlier tournament with the same code. */
    open(host: PlayerRecord, settings: LiveTournamentSettings, givenCode?: string): Run {
      const code = givenCode ?? freeCode(LOBBY_CODE_LETTERS, CODE_LENGTH, (taken) => runs.has(taken));
      const run = newRun(code, host, soundSettings(settings), now());
      runs.set(code, run);
      return run;
    },
    close(run: Run): void {
      runs.delete(run.code);
      for (const playerId of audienceOf(run)) places.delete(playerId);
    },
    among,
    everybody,
    tellState,
    say,
  };
}
