/*
 * Renders one match room and ties its parts together. The hooks at the top join the room named in
 * the URL, open the peer connections and follow the game store; each store change then runs
 * through the same ladder: an error notice, a loading screen while no state has arrived, or the
 * one table that `roomScreen` picks. Pregame checklist, elimination dialog, summary and outage
 * notice are laid over that table as siblings, so it stays mounted while they come and go.
 */
import { type ReactElement, useEffect, useLayoutEffect, useState } from 'react';
import { useParams } from 'react-router';
import { gameLabel } from '#shared/games/catalog';
import { useHeroContentStore } from '../../content/heroes/hero-content-store';
import { useRulesPanelStore } from '../../content/rules/panel/rules-panel-store';
import { GoButton } from '../../core/kit/buttons/go-button';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { ScreenLoading } from '../../core/kit/notices/screen-loading';
import { pageInPart } from '../../core/parts/in-part';
import { useProfileStore } from '../../core/profile/profile-store';
import { stayDark } from '../../core/theme/theme-store';
import { useMonitoringStore } from '../../media/camera-profiles/monitoring-store';
import { HostWatchingBadge } from '../../media/peer/host-watching-badge';
import { TournamentClockChip } from '../../tournaments/live/pieces/tournament-clock-chip';
import { useTournamentAtTable } from '../../tournaments/live/pieces/use-tournament-at-table';
import { TcgTable } from '../cards/tcg-table';
import { DuelTable } from '../duel/duel-table';
import { EliminationDialog } from '../overlays/elimination-dialog';
import { isBeforeMatch, PregameOverlay } from '../pregame/pregame-overlay';
import { useGameStore } from '../session/game-store';
import { MatchSummary } from '../summary/match-summary';
import type { ShownPlayers } from '../teams/team-table';
import { useBroadcastStatePush } from './broadcast-push';
import { type RoomScreen, roomScreen } from './room-screen';
import { useTableView } from './table-view';
import { useQuestionsInSight } from './use-questions-in-sight';
import { useRoomVisit } from './use-room-visit';
import './game-room-page.css';

/** Loaded on demand: few players ever see these screens. */
const TeamTable = pageInPart(() => import('../teams/team-table'), 'TeamTable');
const HostSpectatorView = pageInPart(() => import('../host/host-spectator-view'), 'HostSpectatorView');

/** The room of a match, from before its start until the rematch. */
export function GameRoomPage() {
  // Without a code in the URL this is '', which `useRoomVisit` and `useTableView` take as a sign
  // to join and connect nothing. All hooks have to stay above the early returns further down,
  // because React needs the same hooks in the same order on each render.
  const { code = '' } = useParams();
  useRoomVisit(code);
  useTournamentAtTable(code);
  // A layout effect runs before the browser paints, so the first frame is already affected.
  useLayoutEffect(stayDark, []);
  useBroadcastStatePush();
  useQuestionsInSight();
  // Held by the page and not by the tables, so the streams outlive a change from one table to
  // another.
  const view = useTableView(code);
  const gameState = useGameStore((store) => store.gameState);
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  const isConnected = useGameStore((store) => store.isConnected);
  const error = useGameStore((store) => store.error);
  // This choice and the one below live here so that they aren't lost when the host view or the
  // team table unmounts.
  const [watchedId, setWatchedId] = useState<string | null>(null);
  const [shownPlayers, setShownPlayers] = useState<ShownPlayers>({});

  // Runs once per visit. `getState()` reads the stores without subscribing, so loading this
  // content doesn't by itself render the page again.
  useEffect(() => {
    void useHeroContentStore.getState().loadRoster();
    void useHeroContentStore.getState().loadArkivane();
    void useMonitoringStore.getState().refreshCameras();
    // On other screens the frame loads the profile; after a reload on this screen it hasn't been loaded yet.
    if (!useProfileStore.getState().profile) void useProfileStore.getState().loadProfile();
    // The function itself is returned, not called: React runs it as the cleanup, which closes the
    // rules panel on leaving.
    return useRulesPanelStore.getState().close;
  }, []);

  // Checked before the state, because an error can arrive while an old `gameState` is still there.
  if (error) {
    return (
      <div className="qlmr-screen-notice qlmr-room-notice" role="alert">
        <h1>{error}</h1>
        <GoButton className="qlmr-btn qlmr-btn--primary" to="/">
          Back to Home
        </GoButton>
      </div>
    );
  }
  if (!gameState) return <ScreenLoading>Connecting to game...</ScreenLoading>;
  const screen = roomScreen(gameState, myPlayerId);
  // Creating an element doesn't render it: only the one placed in the tree below is mounted. The
  // `Record` type makes the compiler demand an entry for each new `RoomScreen`.
  const screens: Readonly<Record<RoomScreen, ReactElement>> = {
    host: <HostSpectatorView {...{ gameState, watchedId }} onWatch={setWatchedId} />,
    teams: <TeamTable view={view} shown={shownPlayers} onShow={setShownPlayers} />,
    cards: <TcgTable view={view} />,
    duel: <DuelTable view={view} />,
  };
  // A spectating host has no pregame checklist.
  const isPlayer = screen !== 'host';
  // Before the match the table is mounted but inert, so it takes no clicks or focus, while the
  // overlay outside that div stays usable.
  return (
    <>
      {isPlayer && <TournamentClockChip roomCode={code} />}
      <div className="qlmr-room" inert={isPlayer && isBeforeMatch(gameState)}>
        <h1 className="qlmr-unseen">{gameLabel(gameState.gameType)} match</h1>
        {screens[screen]}
      </div>
      {isPlayer && <PregameOverlay />}
      {(screen === 'duel' || screen === 'cards') && <HostWatchingBadge />}
      <EliminationDialog />
      <MatchSummary />
      {/* An overlay instead of another screen: peer connections and entered values survive a short outage. */}
      {!isConnected && (
        <div className="qlmr-room-away">
          <LoadingLine>Connecting to game...</LoadingLine>
        </div>
      )}
    </>
  );
}
