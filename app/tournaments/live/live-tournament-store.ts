import type { Socket } from 'socket.io-client';
import { displayPlayerName } from '#shared/account/deleted-players';
import { type LiveRoundClock, LiveTournamentEvents, PlaceAnswer } from '#shared/api/live-tournament-events';
import { SECOND_MS } from '#shared/lib/dates';
import { deviceNow } from '#shared/lib/now';
import { read } from '#shared/lib/reading';
import { isRecord } from '#shared/lib/records';
import { TOURNAMENT_CHAT_KEPT } from '#shared/tournament/live-tournaments';
import { installEmailUnverifiedHook } from '../../core/api/refusals';
import { useLiveGameStore } from '../../core/live-game/live-game-store';
import { handleEvents } from '../../core/realtime/handle-events';
import { connectionAsPlayer } from '../../core/realtime/service-connection';
import { handleAgeGateError } from '../../core/session/age-gate';
import { createPlayerStore } from '../../core/session/player-store';
import { useToastStore } from '../../core/toasts/toast-store';
import { setFeedCut } from '../../media/peer/local-media';
import {
  type LiveTournamentState,
  type LiveTournamentStore,
  NO_TOURNAMENT,
  type TournamentSocket,
} from './live-tournament-state';
import { rejoinBackoff } from './rejoin-backoff';
import { tournamentActions } from './tournament-actions';

/** In messages, of each match. */
const MATCH_CHAT_KEPT = 50;

const TOURNAMENT_PATH = '/tournament';

/** At a table, too, nothing is seen of the tournament. */
const isElsewhere = () => !/^#\/tournament(\/(lobby|host))?$/.test(location.hash);

/** The service calls again after so long. */
const CALL_MS = 30 * SECOND_MS;

/** After so long a player may as well join anew. */
const PLACE_LIMIT_MS = 10 * SECOND_MS;

function without<Value>(map: Readonly<Record<string, Value>>, key: string): Record<string, Value> {
  return Object.fromEntries(Object.entries(map).filter(([other]) => other !== key));
}

/** The live tournament that the player hosts or plays in, as the service last described it. */
export const useLiveTournamentStore = createPlayerStore<LiveTournamentStore>((set, get, ended) => {
  const rejoin = () => {
    const { tournament, socket } = get();
    if (tournament) socket?.emit('tournament:rejoin', { code: tournament.code });
  };
  /** A page that was loaded anew holds nothing, and the service knows where the player is. */
  async function findPlace(socket: Pick<Socket, 'emit' | 'timeout'>): Promise<void> {
    const said: unknown = await socket
      .timeout(PLACE_LIMIT_MS)
      .emitWithAck('tournament:place', {})
      .catch(() => null);
    const { success, output } = read(PlaceAnswer, said);
    if (!success || !output.code || get().tournament) return;
    set({ myPlayerId: output.playerId });
    // From there everybody is led to where theirs goes on.
    if (!isElsewhere()) location.replace(`#${TOURNAMENT_PATH}/lobby`);
    socket.emit('tournament:rejoin', { code: output.code });
  }
  const { scheduleTournamentRejoin, resetTournamentRejoin } = rejoinBackoff(rejoin);
  const toast = (title: string, tone: 'info' | 'error' = 'info') =>
    void useToastStore.getState().push({ title, tone });
  /** Whoever looked around elsewhere meanwhile keeps their opponent waiting. */
  const callBack = (opponentName: string) =>
    void useToastStore.getState().push({
      title: 'Your tournament match is ready!',
      body: `Against ${displayPlayerName(opponentName)}. Press here to go there.`,
      ttlMs: CALL_MS,
      onClick() {
        location.hash = TOURNAMENT_PATH;
      },
    });
  const takeClock = (roundClock: LiveRoundClock) =>
    set({ roundClock, clockOffsetMs: roundClock.serverNow - deviceNow() });

  function leaveBehind(error: string): void {
    set({ tournament: null, enteredMatchId: null, isFeedCut: false, error });
  }

  function endMatch(matchId: string): void {
    const { matchRoomCodes, matchLiveStates, matchChats, enteredMatchId, matchReadyNotification } = get();
    const isAskedFor = matchReadyNotification?.matchId === matchId;
    // Others end their matches while this player still waits for an opponent.
    const ownMatchId = get().myActiveMatch()?.id ?? matchReadyNotification?.matchId ?? matchId;
    const isOwn = [ownMatchId, enteredMatchId].includes(matchId);
    // Nobody is asked back to its table.
    if (enteredMatchId === matchId) void useLiveGameStore.getState().refresh();
    set({
      ...(isOwn && { isApprovedForMatch: false, isFeedCut: false }),
      ...(isAskedFor && { matchReadyNotification: null }),
      ...(enteredMatchId === matchId && { enteredMatchId: null }),
      matchRoomCodes: without(matchRoomCodes, matchId),
      matchLiveStates: without(matchLiveStates, matchId),
      matchChats: without(matchChats, matchId),
    });
  }

  let stopListening = () => {};
  function listen(socket: TournamentSocket): void {
    stopListening = handleEvents(
      socket,
      {
        connect() {
          set({ socket, connected: true });
          if (get().tournament) rejoin();
        },
        'tournament:knows_places'() {
          if (!get().tournament) void findPlace(socket);
        },
        disconnect: () => set({ connected: false }),
        'tournament:state'(tournament) {
          resetTournamentRejoin();
          const { matchLiveStates = {}, roundClock, bracket } = tournament;
          set({ tournament, matchLiveStates, error: null });
          if (roundClock) takeClock(roundClock);
          // What ended while the connection was lost was told to nobody here.
          const { enteredMatchId, matchReadyNotification } = get();
          const own = [enteredMatchId, matchReadyNotification?.matchId];
          for (const { id, status } of bracket) if (status === 'COMPLETED' && own.includes(id)) endMatch(id);
        },
        'tournament:clock_state': takeClock,
        'tournament:error'({ code, message }) {
          const ageGate = handleAgeGateError({ code });
          if (code === 'NOT_READY') return scheduleTournamentRejoin();
          const error = ageGate?.message ?? message;
          if (code === 'NOT_FOUND') return leaveBehind(error);
          set({ error });
        },
        'tournament:match_ready'(matchReadyNotification) {
          set({ matchReadyNotification, isApprovedForMatch: false });
          if (isElsewhere()) callBack(matchReadyNotification.opponentName);
        },
        'tournament:match_started': ({ matchId, roomCode }) =>
          set(({ matchRoomCodes }) => ({
            matchReadyNotification: null,
            isApprovedForMatch: true,
            matchRoomCodes: { ...matchRoomCodes, [matchId]: roomCode },
          })),
        'tournament:match_ended': ({ matchId }) => endMatch(matchId),
        'tournament:match_live_update': (state) =>
          set(({ matchLiveStates }) => ({ matchLiveStates: { ...matchLiveStates, [state.matchId]: state } })),
        'tournament:match_chat': (line) =>
          set(({ matchChats }) => {
            const known = matchChats[line.matchId] ?? [];
            // They are told again to a host who comes back.
            if (line.id && known.some(({ id }) => id === line.id)) return {};
            const lines = [...known, line].slice(-MATCH_CHAT_KEPT);
            return { matchChats: { ...matchChats, [line.matchId]: lines } };
          }),
        'tournament:host_pinged': (ping) => set(({ hostPings }) => ({ hostPings: [...hostPings, ping] })),
        'tournament:round_complete': () => set({ matchLiveStates: {}, matchChats: {}, matchRoomCodes: {} }),
        'tournament:chat': (message) =>
          set(({ tournament }) => {
            const { chatMessages = [] } = tournament ?? {};
            if (!tournament || chatMessages.some(({ id }) => id === message.id)) return {};
            const kept = [...chatMessages, message].slice(-TOURNAMENT_CHAT_KEPT);
            return { tournament: { ...tournament, chatMessages: kept } };
          }),
        'tournament:cancelled'(given) {
          const title = `Tournament cancelled: ${given?.reason || 'Unknown'}`;
          toast(title, 'error');
          leaveBehind(title);
        },
        'tournament:vfx': (given) => toast(`Host triggered ${given?.word ?? ''}`.trim()),
        'tournament:feed_cut'() {
          set({ isFeedCut: true });
          toast('Host cut the feed');
        },
        'tournament:kicked'() {
          const title = 'You have been removed from the tournament.';
          leaveBehind(title);
          // Only the lobby says it by itself.
          if (isElsewhere()) toast(title, 'error');
        },
      },
      LiveTournamentEvents,
    );
  }

  function disconnect(): void {
    resetTournamentRejoin();
    stopListening();
    get().socket?.disconnect();
    set({ socket: null, connected: false, tournament: null });
  }
  ended.addEventListener('abort', disconnect);

  const hasPlayer = (playerId: string) => (match: { player1Id: string | null; player2Id: string | null }) =>
    match.player1Id === playerId || match.player2Id === playerId;

  return {
    ...NO_TOURNAMENT,
    ...tournamentActions(set, get),
    socket: null,
    connected: false,

    connect() {
      const held = get().socket;
      // One that was lost comes back by itself, and a second one would bring every event twice.
      if (held) {
        if (!held.active) held.connect();
        return;
      }
      const socket: TournamentSocket = connectionAsPlayer('/tournament');
      installEmailUnverifiedHook(socket);
      listen(socket);
      set({ socket });
      socket.connect();
    },
    disconnect,

    refreshClock(code) {
      const { socket, connected } = get();
      if (!socket || !connected) return;
      const connection: { emit(event: string, ...values: unknown[]): unknown } = socket;
      connection.emit('tournament:clock_get', { code }, (answer: unknown) => {
        if (!isRecord(answer) || answer.ok !== true) return;
        const { success, output } = read(LiveTournamentEvents['tournament:clock_state'], answer);
        if (success) takeClock(output);
      });
    },

    enterMatch: (enteredMatchId) => set({ enteredMatchId }),
    dismissMatchNotification: () => set({ matchReadyNotification: null }),
    dismissHostPing: (index) =>
      set(({ hostPings }) => ({ hostPings: hostPings.filter((_, other) => other !== index) })),
    reset() {
      resetTournamentRejoin();
      set(NO_TOURNAMENT);
    },

    isHost() {
      const { tournament, myPlayerId } = get();
      return tournament !== null && tournament.hostId === myPlayerId;
    },
    isParticipant: () => get().myParticipant() !== null,
    myParticipant() {
      const { tournament, myPlayerId } = get();
      return tournament?.participants.find(({ playerId }) => playerId === myPlayerId) ?? null;
    },
    activeMatches() {
      const { bracket = [], activeMatchIds = [] } = get().tournament ?? {};
      return bracket.filter(({ id }) => activeMatchIds.includes(id));
    },
    myActiveMatch() {
      const { myPlayerId, activeMatches } = get();
      return (myPlayerId !== null && activeMatches().find(hasPlayer(myPlayerId))) || null;
    },
    isMyMatch: () => get().myActiveMatch() !== null,
    standings: () => get().tournament?.standings ?? [],
    isSwiss: () => get().tournament?.format === 'SWISS_TOPCUT',
    swissComplete() {
      const { tournament, isSwiss } = get();
      if (!tournament || !isSwiss() || tournament.phase !== 'SWISS') return false;
      const { currentRound, swissRounds = Infinity, activeMatchIds } = tournament;
      return currentRound >= swissRounds && activeMatchIds.length === 0;
    },
  };
});

/** Some services go on telling it for as long as it holds. */
const isCut = ({ tournament, myPlayerId, isFeedCut }: LiveTournamentState) =>
  tournament !== null && (isFeedCut || tournament.cutPlayers.includes(myPlayerId ?? ''));

useLiveTournamentStore.subscribe((now, before) => {
  if (isCut(now) !== isCut(before)) setFeedCut(isCut(now));
});
