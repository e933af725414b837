/*
 * Puts the social hub together and keeps its state in the address. The path and the `tab` and
 * `game` parameters decide what is shown, and choosing a tab or game navigates instead of setting
 * local state, so reloads and the back button work. The summary is read here once and handed to
 * the header and to the selected tab's `screen`.
 */
import type { ReactElement } from 'react';
import { useLocation, useNavigate, useSearchParams } from 'react-router';
import type { SocialSummary } from '#shared/api/social-summary';
import type { GameType } from '#shared/games/game-types';
import { Tabs } from '../core/kit/choices/tabs';
import { Panel } from '../core/kit/layout/panel';
import { inPart } from '../core/parts/in-part';
import { WebcamAgeGate } from '../play/age-gate/webcam-age-gate';
import { useConversationStore } from '../social/chats/conversation-store';
import {
  normalizeSocialTab,
  parseGameTypeParam,
  parseSocialChatsPath,
  SOCIAL_TABS,
  type SocialTab,
  socialHref,
} from '../social/social-routes';
import { SocialHubHeader } from './social-hub-header';
import { useSocialSummary } from './social-summary';
import './social-hub-page.css';

/**
 * The second argument names the export to take from the imported module, so renaming a tab
 * component means changing this string too.
 */
const ChatsTab = inPart(() => import('../social/chats/chats-tab'), 'ChatsTab');
const FeedsTab = inPart(() => import('../social/feeds/feeds-tab'), 'FeedsTab');
const FriendsSidebar = inPart(() => import('../social/friends/friends-sidebar'), 'FriendsSidebar');
const HousesTab = inPart(() => import('./houses/houses-tab'), 'HousesTab');
const LookingForGroupTab = inPart(
  () => import('../social/looking-for-group/looking-for-group-tab'),
  'LookingForGroupTab',
);

interface HubTab {
  label: string;
  /**
   * A function, so that the page creates the element for the selected tab alone. Each tab picks
   * what it needs from `hub`.
   */
  screen: (hub: { summary: SocialSummary | null; game: GameType | null }) => ReactElement;
}

/** The tabs. Only the selected one is loaded and mounted. */
const SOCIAL_HUB_TABS: Readonly<Record<SocialTab, HubTab>> = {
  feeds: { label: 'Feeds', screen: ({ summary }) => <FeedsTab summary={summary} /> },
  chats: { label: 'Chats', screen: () => <ChatsTab /> },
  houses: { label: 'Houses', screen: ({ game }) => <HousesTab game={game} /> },
  lfg: { label: 'Looking for Group', screen: () => <LfgTabGate /> },
  friends: {
    label: 'Friends',
    screen: () => (
      <Panel className="qlmr-social-hub__narrow">
        <FriendsSidebar />
      </Panel>
    ),
  },
};

/** Players who meet here play over webcams, so the tab checks their age. */
function LfgTabGate() {
  // The tab is passed as a child, so the gate decides whether it is rendered.
  return (
    <WebcamAgeGate>
      <LookingForGroupTab />
    </WebcamAgeGate>
  );
}

export function SocialHubPage() {
  const [query] = useSearchParams();
  const { pathname } = useLocation();
  const navigate = useNavigate();
  const summary = useSocialSummary();
  // Selecting the length instead of the array means that store changes which keep the number of
  // requests the same cause no render here.
  const requestCount = useConversationStore((store) => store.requests.length);
  const { inChats } = parseSocialChatsPath(pathname);
  // The chats path takes precedence: `/social/chats/c1?tab=friends` opens Chats. Elsewhere the
  // parameter decides, even under `/social/houses`.
  const tab = inChats ? 'chats' : normalizeSocialTab(query.get('tab'));
  const game = parseGameTypeParam(query.get('game'));

  const selectGame = (chosen: GameType | null) => {
    // Works on a copy, which leaves the router's own parameters untouched and preserves the
    // others. Choosing `LORCANA` at `?tab=houses&game=MTG` gives `?tab=houses&game=LORCANA`.
    const next = new URLSearchParams(query);
    if (chosen) next.set('game', chosen);
    else next.delete('game');
    // A single chat can't be filtered by game, so selecting a game leads back to the list.
    navigate({ pathname: inChats ? '/social' : pathname, search: next.toString() });
  };
  return (
    <div className="qlmr-page qlmr-social-hub" data-pillar="community">
      <SocialHubHeader summary={summary} game={game} onSelectGame={selectGame} />
      <div>
        <Tabs
          name="social"
          label="Sections"
          tabs={SOCIAL_TABS.map((value) => ({
            value,
            label:
              value === 'chats' && requestCount > 0
                ? `Chats (${requestCount} new)`
                : SOCIAL_HUB_TABS[value].label,
          }))}
          value={tab}
          onChange={(chosen) => {
            // `socialHref` is given only the tab and game, so other parameters such as `feed` are
            // lost on a change of tab. Without this check, pressing the open Feeds tab would drop
            // the selected feed.
            if (chosen !== tab) navigate(socialHref({ tab: chosen, game }));
          }}
        >
          {SOCIAL_HUB_TABS[tab].screen({ summary, game })}
        </Tabs>
      </div>
    </div>
  );
}
