/*
 * Keeps the player in touch with a running tournament and renders nothing itself. It reconnects a
 * signed-in player whose tournament code is stored, and turns some socket events into toasts.
 * Beside these it holds one toast for what the player has to do next: `callOf` picks it from the
 * store, and an effect pushes and withdraws it.
 */
import { useEffect, useState } from 'react';
import { useLocation } from 'react-router';
import { displayPlayerName } from '#shared/account/deleted-players';
import { LiveTournamentEvents } from '#shared/api/live-tournament-events';
import { useLiveGameStore } from '../../core/live-game/live-game-store';
import { handleEvents } from '../../core/realtime/handle-events';
import { useAuthStore } from '../../core/session/auth-store';
import { type Toast, useToastStore } from '../../core/toasts/toast-store';
import type { LiveTournamentStore } from './live-tournament-state';
import { cancelledText, KICKED_TEXT, useLiveTournamentStore } from './live-tournament-store';
import { isOver } from './pieces/outcome';
import { participantName } from './pieces/participants';
import { storedTournamentCode } from './tournament-code';

const LOBBY_PATH = '/tournament/lobby';
const TOURNAMENT_PATHS = ['/tournament', '/tournament/host', LOBBY_PATH];

const toast = (title: string, tone: Toast['tone'] = 'info') =>
  void useToastStore.getState().push({ title, tone });

/**
 * Shows toasts about the player's live tournament while they are on another page. Clicking on one leads back to the
 * tournament.
 */
export function TournamentCalls() {
  const { pathname } = useLocation();
  // Compares whole paths, so a longer one such as '/tournament/host/x' would count as elsewhere.
  const isElsewhere = !TOURNAMENT_PATHS.includes(pathname);
  const isAuthenticated = useAuthStore((store) => store.isAuthenticated);
  const socket = useLiveTournamentStore((store) => store.socket);
  /** False if the client was started during a tournament, until the player has opened one of its pages. */
  const [hasBeenThere, setBeenThere] = useState(() => storedTournamentCode.read() === null);

  useEffect(() => {
    // Goes one way: after a visit to one of these pages, the general reminder stays off for as
    // long as this component is mounted.
    if (!isElsewhere) setBeenThere(true);
  }, [isElsewhere]);

  useEffect(() => {
    if (isAuthenticated && !socket && storedTournamentCode.read())
      useLiveTournamentStore.getState().connect();
  }, [isAuthenticated, socket]);

  useEffect(() => {
    if (!socket) return;
    // The returned function is the effect's cleanup: a new socket or page replaces the handlers
    // instead of adding a second set, which would double the toasts. `isElsewhere` is a dependency
    // because the handler for 'tournament:kicked' reads it.
    return handleEvents(
      socket,
      {
        'tournament:cancelled': (given) => toast(cancelledText(given?.reason), 'error'),
        'tournament:vfx': (given) => toast(`Host triggered ${given?.word ?? ''}`.trim()),
        'tournament:feed_cut': () => toast('Host cut the feed'),
        'tournament:kicked'() {
          // Pages of the tournament redirect to the lobby, which shows this text itself.
          if (isElsewhere) toast(KICKED_TEXT, 'error');
        },
      },
      LiveTournamentEvents,
    );
  }, [socket, isElsewhere]);

  const roomInBanner = useLiveGameStore(({ live }) => live?.roomCode);
  // Split into two strings, so that the effect below runs again when the text changes. The object
  // from `callOf` is new at each render and, as a dependency, would replace the toast each time.
  const { title, body } = callOf(useLiveTournamentStore(), hasBeenThere, roomInBanner) ?? {};
  useEffect(() => {
    if (!isElsewhere || !title) return;
    const { push, dismiss } = useToastStore.getState();
    const onClick = () => {
      location.hash = LOBBY_PATH;
    };
    const id = push({ title, ...(body && { body }), ttlMs: 0, onClick });
    // Withdraws the toast when its text changes or the player reaches a tournament page, so no
    // outdated call stays beside a new one.
    return () => dismiss(id);
  }, [isElsewhere, title, body]);
  return null;
}

/** The toast if the player has to do something in the tournament, otherwise null. */
function callOf(
  store: LiveTournamentStore,
  hasBeenThere: boolean,
  /** The game room to which the banner for running matches leads. */
  roomInBanner?: string,
): Pick<Toast, 'title' | 'body'> | null {
  // The order of the tests below is their priority: a ready match, a result to answer, an open
  // table, then the general reminder. The first hit wins.
  const { tournament, myPlayerId, matchReadyNotification: notice, isApprovedForMatch } = store;
  if (!tournament || isOver(tournament)) return null;
  const ownMatch = store.myActiveMatch();
  const roomCode = store.matchRoomCodes[ownMatch?.id ?? ''];
  // Without the test for undefined, a missing room and a missing banner would count as equal and
  // suppress the call.
  const isInBanner = roomCode !== undefined && roomCode === roomInBanner;
  if (notice && !isApprovedForMatch && !isInBanner) {
    const body = `Against ${displayPlayerName(notice.opponentName)}. Press here to go there.`;
    return { title: 'Your tournament match is ready!', body };
  }
  const { reportedBy, winnerId = null } = ownMatch?.pendingResult ?? {};
  // The player's own report needs no answer from them, so only one by somebody else leads to a
  // call.
  if (reportedBy && reportedBy !== myPlayerId) {
    const nameOf = (playerId: string | null) => participantName(tournament.participants, playerId);
    const title = `${nameOf(reportedBy)} reported ${nameOf(winnerId)} won`;
    return { title, body: 'Press here to confirm or dispute it.' };
  }
  if (isApprovedForMatch && roomCode && store.enteredMatchId !== ownMatch?.id && !isInBanner)
    return { title: 'Your tournament match begins!', body: 'Press here to go to your table.' };
  // The comparison with `false` is strict, because somebody who isn't a participant yields
  // undefined and must not count as still playing. The host is awaited either way.
  const isAwaited = store.isHost() || store.myParticipant()?.isEliminated === false;
  if (hasBeenThere || ownMatch || !isAwaited) return null;
  return { title: 'Your tournament goes on', body: 'Press here to go back there.' };
}
