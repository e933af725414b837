/*
 * Holds the client's copy of one live tournament and keeps it in step with the service over a
 * realtime socket. `connect` opens the socket and `listen` routes its events into the state: a
 * full `tournament:state` replaces the tournament, while smaller events patch match data, chats,
 * pings and the clock. On connecting, the store asks to rejoin with the held or stored code, so
 * that the next full state makes up for missed events. Questions such as `myActiveMatch` or
 * `isHost` are worked out from the tournament and `myPlayerId` when asked. A subscription below
 * the store passes changes of the feed cut on to the local media.
 */
import {
  type LiveRoundClock,
  type LiveTournament,
  LiveTournamentEvents,
} from '#shared/api/live-tournament-events';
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
import { sessionPlayerId } from '../../core/session/session';
import { setFeedCut } from '../../media/peer/local-media';
import {
  type LiveTournamentState,
  type LiveTournamentStore,
  NO_MATCHES,
  NO_TOURNAMENT,
  type TournamentSocket,
} from './live-tournament-state';
import { isOver } from './pieces/outcome';
import { rejoinBackoff } from './rejoin-backoff';
import { tournamentActions } from './tournament-actions';
import { storedTournamentCode } from './tournament-code';

/** The number of messages to keep for each match. */
const MATCH_CHAT_KEPT = 50;

/**
 * Builds a new object instead of deleting from the given one, because the maps in the store must
 * not be changed in place. An unknown key just yields an equal copy.
 */
function without<Value>(map: Readonly<Record<string, Value>>, key: string): Record<string, Value> {
  return Object.fromEntries(Object.entries(map).filter(([other]) => other !== key));
}

export const KICKED_TEXT = 'You have been removed from the tournament.';
/**
 * Because of `||`, an empty reason also becomes 'Unknown', just like a missing one.
 */
export const cancelledText = (reason?: string) => `Tournament cancelled: ${reason || 'Unknown'}`;

/** The live tournament that the player hosts or plays in, as last sent by the service. */
export const useLiveTournamentStore = createPlayerStore<LiveTournamentStore>((set, get, ended) => {
  /** Rejoins the current tournament or, after a reload, the one whose code is stored on the device. */
  function rejoin(): void {
    const { tournament, socket } = get();
    const code = tournament?.code ?? storedTournamentCode.read();
    // With neither a held nor a stored tournament, nothing is sent and the state stays as it is.
    if (!code) return;
    // Only a player without a tournament on screen is marked as coming back. The mark stays until
    // a state arrives, the tournament is left behind or an error other than `NOT_READY` comes in.
    if (!tournament) set({ isComingBack: true });
    socket?.emit('tournament:rejoin', { code });
  }
  const { scheduleTournamentRejoin, resetTournamentRejoin } = rejoinBackoff(rejoin);
  /** The ids of all calls for help that were shown, including those that the host has dismissed. */
  const shownPings = new Set<string>();
  // Clock and offset are set together, so they belong to the same message. With `serverNow` 10000
  // and a device time of 9400, the offset is 600, which added to device time gives server time.
  const takeClock = (roundClock: LiveRoundClock) =>
    set({ roundClock, clockOffsetMs: roundClock.serverNow - deviceNow() });

  // Drops the tournament but keeps the socket. The stored code must go too, or the next connect
  // would ask for the same tournament again.
  function leaveBehind(error: string | null): void {
    storedTournamentCode.clear();
    set({ ...NO_MATCHES, tournament: null, isComingBack: false, error });
  }

  // Replaces the held tournament with a full state, then catches up on what happened to the
  // player's matches in the meantime. The values read first must come from before `set`, since
  // they are compared with the new state.
  function takeTournament(told: LiveTournament): void {
    const { tournament: held, matchRoomCodes, myPlayerId, myActiveMatch } = get();
    // A return to the lobby under the same code counts as another tournament, so the match data of
    // the earlier run is dropped.
    const isNewRun = told.status === 'LOBBY' && held?.status !== 'LOBBY';
    const isAnother = held !== null && (held.code !== told.code || isNewRun);
    // The match that the player already had before this state. It is undefined after a reload, so
    // a pending match is then announced again.
    const calledTo = isAnother ? undefined : myActiveMatch()?.id;
    const { matchLiveStates = {}, roundClock, bracket, activeMatchIds } = told;
    // Pairs of match id and room code, only for active matches that have a room. They overwrite
    // older codes of the same match below.
    const tables = bracket.flatMap(({ id, roomCode }) =>
      roomCode && activeMatchIds.includes(id) ? [[id, roomCode]] : [],
    );
    // The code of a finished tournament is not kept, so a reload doesn't rejoin it.
    storedTournamentCode.write(isOver(told) ? null : told.code);
    // `NO_MATCHES` comes first so that the fields after it win. Unlike the chat, live states
    // missing from the message are emptied, not kept.
    set({
      ...(isAnother && NO_MATCHES),
      // If the new state contains no chat, keep the current one.
      tournament: held && !isAnother ? { chatMessages: held.chatMessages, ...told } : told,
      isComingBack: false,
      myPlayerId: myPlayerId ?? sessionPlayerId(),
      matchLiveStates,
      matchRoomCodes: { ...(!isAnother && matchRoomCodes), ...Object.fromEntries(tables) },
      error: null,
    });
    if (roundClock) takeClock(roundClock);
    // Matches that ended while the connection was lost: their `tournament:match_ended` was missed.
    const { enteredMatchId, matchReadyNotification } = get();
    // Either entry may be null or undefined, which equals no match id in the bracket.
    const own = [enteredMatchId, matchReadyNotification?.matchId];
    for (const { id, status } of bracket) if (status === 'COMPLETED' && own.includes(id)) endMatch(id);
    // The service may have sent `tournament:match_ready` while the connection was lost.
    const next = get().myActiveMatch();
    // The match was played on another device.
    if (next?.pendingResult) set({ matchReadyNotification: null });
    // Ask only about a match that is new to the player: if 'm1' was active before and 'm2' is
    // pending now, the player is asked about 'm2', but a second state with 'm2' doesn't ask again.
    if (next?.status === 'PENDING' && ![calledTo, matchReadyNotification?.matchId].includes(next.id))
      get().askAboutMatch();
  }

  // Removes the data of a match. Approval, feed cut and notice are reset only if the match
  // concerns this player; `takeTournament` also calls this for matches whose end was missed.
  function endMatch(matchId: string): void {
    const { matchRoomCodes, matchLiveStates, matchChats, enteredMatchId, matchReadyNotification } = get();
    const isAskedFor = matchReadyNotification?.matchId === matchId;
    // Other matches may end while this player is waiting for theirs.
    const ownMatchId = get().myActiveMatch()?.id ?? matchReadyNotification?.matchId ?? matchId;
    // If the player is in 'm1' and 'm2' ends, this is false and the approval for 'm1' survives.
    // With no active or announced match, `ownMatchId` falls back to the ended one and this is
    // true.
    const isOwn = [ownMatchId, enteredMatchId].includes(matchId);
    // Update the banner that offers to rejoin the match.
    if ([enteredMatchId, get().myActiveMatch()?.id].includes(matchId))
      void useLiveGameStore.getState().refresh();
    // Spreading `false` adds nothing, so a condition that fails leaves its fields untouched.
    set({
      ...(isOwn && { isApprovedForMatch: false, isFeedCut: false }),
      ...(isAskedFor && { matchReadyNotification: null }),
      ...(enteredMatchId === matchId && { enteredMatchId: null }),
      matchRoomCodes: without(matchRoomCodes, matchId),
      matchLiveStates: without(matchLiveStates, matchId),
      matchChats: without(matchChats, matchId),
    });
  }

  // Does nothing at first, so `disconnect` may run before any `connect`.
  let stopListening = () => {};
  function listen(socket: TournamentSocket): void {
    stopListening = handleEvents(
      socket,
      {
        connect() {
          // Do this before `connected` is set: without a tournament, the pages would redirect to the lobby.
          rejoin();
          set({ socket, connected: true });
        },
        // The tournament stays, so the pages can go on showing it and `rejoin` can use its code.
        disconnect: () => set({ connected: false }),
        'tournament:state'(tournament) {
          // A state is the answer that the rejoin was waiting for, so the backoff starts over.
          resetTournamentRejoin();
          takeTournament(tournament);
        },
        'tournament:clock_state': takeClock,
        'tournament:error'({ code, message }) {
          const ageGate = handleAgeGateError({ code });
          // Returns before `isComingBack` or `error` is touched: the rejoin is still under way.
          if (code === 'NOT_READY') return scheduleTournamentRejoin();
          const error = ageGate?.message ?? message;
          if (code === 'NOT_FOUND') {
            // Without a player id, no tournament was created or joined in this window. Only the stored code was
            // outdated, so show no error.
            return leaveBehind(get().myPlayerId ? error : null);
          }
          // Other errors keep the tournament and its stored code and only show the message.
          set({ isComingBack: false, error });
        },
        'tournament:match_ready': (matchReadyNotification) =>
          set({ matchReadyNotification, isApprovedForMatch: false }),
        'tournament:match_started'({ matchId, roomCode }) {
          // Without approval the notice stays open, so the player can still answer it after the
          // match has started.
          const { matchRoomCodes, isApprovedForMatch, isHost } = get();
          set({ matchRoomCodes: { ...matchRoomCodes, [matchId]: roomCode } });
          if (isApprovedForMatch) set({ matchReadyNotification: null });
          // This window doesn't open the match by itself, so update the banner that links to running matches.
          else if (!isHost()) void useLiveGameStore.getState().refresh();
        },
        'tournament:match_ended': ({ matchId }) => endMatch(matchId),
        'tournament:match_live_update': (state) =>
          set(({ matchLiveStates }) => ({ matchLiveStates: { ...matchLiveStates, [state.matchId]: state } })),
        'tournament:match_chat': (line) =>
          set(({ matchChats }) => {
            // A line without an id can't be recognised as a repeat and is added. When the 51st
            // line arrives, the oldest is dropped.
            const known = matchChats[line.matchId] ?? [];
            // A host who rejoins gets old messages again.
            if (line.id && known.some(({ id }) => id === line.id)) return {};
            const lines = [...known, line].slice(-MATCH_CHAT_KEPT);
            return { matchChats: { ...matchChats, [line.matchId]: lines } };
          }),
        'tournament:host_pinged'(ping) {
          // Ids stay in `shownPings` after a dismissal, so a repeated ping doesn't return. Pings
          // without an id are shown every time.
          if (ping.id && shownPings.has(ping.id)) return;
          if (ping.id) shownPings.add(ping.id);
          set(({ hostPings }) => ({ hostPings: [...hostPings, ping] }));
        },
        'tournament:round_complete': () => set({ matchLiveStates: {}, matchChats: {}, matchRoomCodes: {} }),
        'tournament:chat': (message) =>
          set(({ tournament }) => {
            // Returning an empty object changes nothing, which covers both a message without a
            // tournament and a repeated one.
            const { chatMessages = [] } = tournament ?? {};
            if (!tournament || chatMessages.some(({ id }) => id === message.id)) return {};
            const kept = [...chatMessages, message].slice(-TOURNAMENT_CHAT_KEPT);
            return { tournament: { ...tournament, chatMessages: kept } };
          }),
        'tournament:cancelled': (given) => leaveBehind(cancelledText(given?.reason)),
        'tournament:feed_cut'() {
          // Between matches there is nothing to hide, and in the next match the player is visible again.
          if (get().isMyMatch()) set({ isFeedCut: true });
        },
        'tournament:kicked': () => leaveBehind(KICKED_TEXT),
      },
      LiveTournamentEvents,
    );
  }

  function disconnect(): void {
    // The handlers are removed before the socket closes, so closing it doesn't run them. The
    // stored code is left alone, so a later `connect` can rejoin.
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
      // A lost connection reconnects by itself. A second one would receive every event twice.
      if (held) {
        // An inactive socket doesn't reconnect by itself, so it is started again with its handlers
        // still attached.
        if (!held.active) held.connect();
        return;
      }
      const socket: TournamentSocket = connectionAsPlayer('/tournament');
      installEmailUnverifiedHook(socket);
      listen(socket);
      // `rejoin` sends through the socket in the state, so it has to be there before the
      // connection opens.
      set({ socket });
      socket.connect();
    },
    disconnect,

    // Asks for the clock and takes it from the acknowledgement. Does nothing while offline, and an
    // answer that is refused or doesn't fit the event's schema leaves the current clock in place.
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
    // Builds from the bracket the same kind of notice that `tournament:match_ready` delivers. An
    // opponent who isn't among the participants leaves the name and characters empty.
    askAboutMatch() {
      const { tournament, myPlayerId, myActiveMatch } = get();
      const match = myActiveMatch();
      if (!tournament || !match) return;
      const { id: matchId, round, player1Id, player2Id } = match;
      const opponentId = player1Id === myPlayerId ? player2Id : player1Id;
      const opponent = tournament.participants.find(({ playerId }) => playerId === opponentId);
      // Slugs are made readable: a pool of 'red-fox' and 'owl' becomes 'red fox, owl'.
      const matchReadyNotification = {
        matchId,
        round,
        opponentName: opponent?.displayName ?? '',
        opponentCharacter: opponent?.characterPool.join(', ').replaceAll('-', ' ') ?? '',
      };
      set({ matchReadyNotification, isApprovedForMatch: false });
    },
    // Removes by position, since a ping may have no id. The positions of later pings move down by
    // one.
    dismissHostPing: (index) =>
      set(({ hostPings }) => ({ hostPings: hostPings.filter((_, other) => other !== index) })),
    // Unlike `disconnect`, this neither closes the socket nor removes its handlers.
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
      // The null check matters because an empty place in a match is null as well and would
      // otherwise count as this player. `|| null` turns both false and undefined into null, which
      // `isMyMatch` relies on.
      return (myPlayerId !== null && activeMatches().find(hasPlayer(myPlayerId))) || null;
    },
    isMyMatch: () => get().myActiveMatch() !== null,
    standings: () => get().tournament?.standings ?? [],
    isSwiss: () => get().tournament?.format === 'SWISS_TOPCUT',
    // A missing number of rounds counts as infinite, so the phase is then not complete. In round 3
    // of 3 this is true once no match is active.
    swissComplete() {
      const { tournament, isSwiss } = get();
      if (!tournament || !isSwiss() || tournament.phase !== 'SWISS') return false;
      const { currentRound, swissRounds = Infinity, activeMatchIds } = tournament;
      return currentRound >= swissRounds && activeMatchIds.length === 0;
    },
  };
});

/** `cutPlayers` also counts: a service may list hidden players there as long as they are hidden. */
const isCut = ({ tournament, myPlayerId, isFeedCut }: LiveTournamentState) =>
  tournament !== null && (isFeedCut || tournament.cutPlayers.includes(myPlayerId ?? ''));

// Runs on every change of the store, so the media is told only when the result differs from
// before.
useLiveTournamentStore.subscribe((now, before) => {
  if (isCut(now) !== isCut(before)) setFeedCut(isCut(now));
});
