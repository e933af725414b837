/*
 * Shows the community page: a banner and tabs, with the screen of the chosen tab below. The URL
 * holds the choice, not a state: choosing a tab navigates, and the new address then determines
 * which entry of `HUB_TABS` is drawn. `SOCIAL_TABS` sets the order of the tabs, and `HUB_TABS`
 * gives their labels and screens.
 */
import type { ReactElement } from 'react';
import { useLocation, useNavigate, useSearchParams } from 'react-router';
import { isWithin } from '../../core/frame/paths';
import { PageBanner } from '../../core/kit/banner/page-banner';
import { Tabs } from '../../core/kit/choices/tabs';
import { Panel } from '../../core/kit/layout/panel';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { inPart } from '../../core/parts/in-part';
import {
  normalizeSocialTab,
  parseGameTypeParam,
  SOCIAL_TABS,
  type SocialTab,
  socialHref,
} from '../social-routes';
import './social-hub-page.css';

/**
 * The import is wrapped in a function, so loading this page does not load the sidebar by itself.
 */
const FriendsSidebar = inPart(() => import('../friends/friends-sidebar'), 'FriendsSidebar');

/**
 * The screens are elements created once with the module. Their components mount only when the page
 * draws the element.
 */
interface HubTab {
  label: string;
  screen: ReactElement;
}

/**
 * One element serves several tabs, which works because React elements are never changed.
 */
const UNAVAILABLE = (
  <EmptyState title="Not available yet">
    This part of Quillmoor is still being built. It will open here in a later version.
  </EmptyState>
);

/** Each screen comes in a part of its own, and is there only while its tab is chosen. */
const HUB_TABS: Readonly<Record<SocialTab, HubTab>> = {
  feeds: { label: 'Feeds', screen: UNAVAILABLE },
  chats: { label: 'Chats', screen: UNAVAILABLE },
  houses: { label: 'Houses', screen: UNAVAILABLE },
  lfg: { label: 'Looking for Group', screen: UNAVAILABLE },
  friends: {
    label: 'Friends',
    screen: (
      <Panel className="qlmr-social-hub__narrow">
        <FriendsSidebar />
      </Panel>
    ),
  },
};

export function SocialHubPage() {
  const [query] = useSearchParams();
  const { pathname } = useLocation();
  const navigate = useNavigate();
  // The path wins over the query: `/social/chats?tab=friends` still shows the chats.
  const tab = isWithin(pathname, ['/social/chats']) ? 'chats' : normalizeSocialTab(query.get('tab'));
  // Not shown on this page, just passed on in the link of each tab, so that changing the tab keeps
  // the chosen game.
  const game = parseGameTypeParam(query.get('game'));
  return (
    <div className="qlmr-page" data-pillar="community">
      <PageBanner
        pillar="community"
        eyebrow="Community"
        title={
          <>
            THE SOCIAL <span className="qlmr-banner__accent">HUB</span>
          </>
        }
        subtitle="Same games. Greater people."
      />
      <div>
        <Tabs
          name="social"
          label="Sections"
          tabs={SOCIAL_TABS.map((value) => ({ value, label: HUB_TABS[value].label }))}
          value={tab}
          onChange={(chosen) => navigate(socialHref({ tab: chosen, game }))}
        >
          {HUB_TABS[tab].screen}
        </Tabs>
      </div>
    </div>
  );
}
