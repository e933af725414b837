/*
 * Holds two tables from route patterns to elements: screens drawn inside the frame and screens
 * that fill the window. The elements are made once, when this module is loaded, but the code of a
 * page is imported when it is first opened. Some window screens are wrapped: `/game/:code` puts
 * the room page into `BesideRules` and both into the main-window check. The order of entries is
 * free, as the most specific pattern wins: `/game/breakdown` isn't taken for a game code. Moving
 * an entry to the other table changes whether the frame surrounds it.
 */
import type { ReactElement } from 'react';
import { BesideRules } from '../../content/rules/panel/beside-rules';
import { inPart } from '../../core/parts/in-part';
import { screen } from './screen';

/** Screens of webcam play. They check the player's age first. */
const webcam = (children: ReactElement): ReactElement =>
  screen(() => import('../../play/age-gate/webcam-window'), 'WebcamWindow', { children });

/** Draft and match. Only the main window may show them. */
const playing = (children: ReactElement): ReactElement =>
  screen(() => import('../../play/age-gate/main-window-only'), 'MainWindowOnly', { children });

/** The same element for all its paths, so that the console stays mounted when the address changes. */
const tournamentConsole = screen(
  () => import('../../tournaments/organize/tournament-organize-page'),
  'TournamentOrganizePage',
);

/**
 * Made at module level, so there is one component type for as long as the client runs. Made during
 * a render, it could be a new type each time, and React would then mount the form again and lose
 * what was typed. The import stays inside a function, so that loading the routes doesn't load the
 * form too. Unlike the screens, this is a component and not an element: whoever receives it
 * decides when to draw it and with which props.
 */
const ContactSupportModal = inPart(
  () => import('../../account/support/contact-support-modal'),
  'ContactSupportModal',
);

/**
 * Shared by `/store`, `/store/:shopId` and `/store/:shopId/:page`, so that going from one shop or
 * page to another, say from `/store/7` to `/store/8`, keeps the hub mounted, as with the
 * tournament console. Its props are fixed here once for all three paths, so the shop and the page
 * can't come from them and have to be taken from the address. State that belongs to one shop isn't
 * reset by a change of address alone. The support form is handed in as a prop, which makes this
 * table the place that ties the two together.
 */
const storeHub = screen(() => import('../../store-hub/store-hub-page'), 'StoreHubHostPage', {
  SupportForm: ContactSupportModal,
});

/** The same element for both its paths, so that the profile stays mounted when the address changes. */
const profile = screen(() => import('../../profile/page/profile-page'), 'ProfilePage');

/** Screens in the frame. */
export const SHELL_SCREENS: Readonly<Record<string, ReactElement>> = {
  '/': screen(() => import('../../play/arena/arena-page'), 'ArenaPage'),
  '/square-up': screen(() => import('../../content/library/square-up/square-up-page'), 'SquareUpPage'),
  '/social/houses/new': screen(() => import('../../houses/found/found-house-page'), 'FoundHousePage'),
  '/social/houses/browse': screen(() => import('../../houses/browse/browse-houses-page'), 'BrowseHousesPage'),
  '/social/houses/:id': screen(() => import('../../houses/house/house-page'), 'HousePage'),
  '/social/houses/:id/manage': screen(
    () => import('../../houses/console/house-manage-page'),
    'HouseManagePage',
  ),
  '/social/*': screen(() => import('../../social-hub/social-hub-page'), 'SocialHubPage'),
  '/rules': screen(() => import('../../content/rules/rules-page'), 'RulesPage'),
  '/settings/camera': screen(() => import('../../media/camera-setup/camera-setup-page'), 'CameraSetupPage'),
  '/settings': screen(() => import('../../account/settings/settings-page'), 'SettingsPage'),
  '/game-library': screen(() => import('../../content/library/packs/game-library-page'), 'GameLibraryPage'),
  '/profile': profile,
  '/achievements': profile,
  '/leaderboard': screen(() => import('../../profile/leaderboards/leaderboard-page'), 'LeaderboardPage'),
  '/leaderboard/heroes/:slug': screen(
    () => import('../../profile/leaderboards/hero-page/hero-detail-page'),
    'HeroDetailPage',
  ),
  '/local-shops': screen(() => import('../../shops/directory/shops-directory-page'), 'ShopsDirectoryPage'),
  '/local-shops/submit': screen(() => import('../../shops/submit/submit-shop-page'), 'SubmitShopPage'),
  '/local-shops/:shopId': screen(() => import('../../shops/shop/shop-detail-page'), 'ShopDetailPage'),
  '/events': screen(() => import('../../shops/events/events-directory-page'), 'EventsDirectoryPage'),
  '/events/:eventId': screen(() => import('../../shops/event/event-detail-page'), 'EventDetailPage'),
  '/matchmaking': screen(() => import('../../play/quick-match/matchmaking-page'), 'MatchmakingPage'),
  '/lobbies': screen(() => import('../../play/lobbies/lobbies-page'), 'LobbiesPage'),
  '/encyclopedia': screen(() => import('../../content/codex/codex-page'), 'CodexPage'),
  '/encyclopedia/rules': screen(() => import('../../content/rules/rules-page'), 'RulesPage'),
  '/encyclopedia/matchups': screen(
    () => import('../../content/library/matchups/matchup-analysis-page'),
    'MatchupAnalysisPage',
  ),
  '/tournament/organize': tournamentConsole,
  '/tournament/organize/new': tournamentConsole,
  '/tournament/organize/:id': tournamentConsole,
  '/organizer': screen(() => import('../../organizer-hub/organizer-hub-page'), 'OrganizerHubPage'),
  '/store': storeHub,
  '/store/:shopId': storeHub,
  '/store/:shopId/:page': storeHub,
};

/** Screens without the frame. */
export const FULLSCREEN_ROUTES: Readonly<Record<string, ReactElement>> = {
  '/host': screen(() => import('../../game/broadcast/host-dashboard-page'), 'HostDashboardPage'),
  '/replays': screen(() => import('../../profile/replays/replays-page'), 'ReplaysPage'),
  '/replays/:gameId': screen(() => import('../../profile/replays/replay-viewer-page'), 'ReplayViewerPage'),
  '/reels': screen(() => import('../../profile/replays/saved-reels-page'), 'SavedReelsPage'),
  '/lobby/:code': webcam(screen(() => import('../../play/lobby/lobby-room-page'), 'LobbyRoomPage')),
  '/draft/:code': playing(screen(() => import('../../play/draft/draft-page'), 'DraftPage')),
  '/game/:code': playing(
    <BesideRules>{screen(() => import('../../game/room/game-room-page'), 'GameRoomPage')}</BesideRules>,
  ),
  '/game/breakdown': screen(
    () => import('../../game/summary/breakdown/match-breakdown-page'),
    'MatchBreakdownPage',
  ),
  '/broadcast': screen(() => import('../../game/broadcast/broadcast-page'), 'BroadcastPage'),
  '/tournament/lobby': webcam(
    screen(() => import('../../tournaments/live/lobby/tournament-lobby-page'), 'TournamentLobbyPage'),
  ),
  '/tournament': webcam(
    screen(() => import('../../tournaments/live/player/tournament-player-page'), 'TournamentPlayerPage'),
  ),
  '/tournament/host': webcam(
    screen(() => import('../../tournaments/live/host/tournament-host-dashboard'), 'TournamentHostDashboard'),
  ),
  '/tournament/join/:id': screen(
    () => import('../../tournaments/live/join/tournament-join-page'),
    'TournamentJoinPage',
  ),
};
