/*
 * Renders the arena page, whose current view is kept in the query string and not in component
 * state, so a reload or the back button restores it. The segmented control and the lobbies view
 * both report changes to show, which rewrites the query; the new query then decides which view is
 * mounted. The banner above the views polls the number of live games by itself.
 */
import { useSearchParams } from 'react-router';
import { LobbyCounts } from '#shared/api/lobbies';
import { isOneOf } from '#shared/lib/records';
import { useLacksPack } from '../../content/games/installed-games';
import { callService } from '../../core/api/call-service';
import { usePolled } from '../../core/async/use-polled';
import { useTopOnChange } from '../../core/dom/use-top-on-change';
import { PageBanner } from '../../core/kit/banner/page-banner';
import { GoButton } from '../../core/kit/buttons/go-button';
import { SegmentedControl } from '../../core/kit/choices/segmented-control';
import { useProfileStore } from '../../core/profile/profile-store';
import { LobbiesView } from '../lobbies/lobbies-view';
import { QuickMatchWidget } from '../quick-match/quick-match-widget';
import { ArenaHome } from './arena-home';
import './arena.css';

/**
 * The View type is derived from this list, which is also used to check the address. A new view
 * needs an entry here, an option in VIEW_OPTIONS and a branch in the page.
 */
const VIEWS = ['home', 'quick-match', 'lobbies'] as const;
type View = (typeof VIEWS)[number];

const VIEW_OPTIONS: readonly { value: View; label: string }[] = [
  { value: 'home', label: 'Home' },
  { value: 'quick-match', label: 'Quick Match' },
  { value: 'lobbies', label: 'Lobbies' },
];

const COUNT_MS = 15_000;

/**
 * A failed request becomes null and doesn't reject. The banner hides its badge for null and for 0
 * alike.
 */
async function fetchLiveGames(): Promise<number | null> {
  const counts = await callService('/api/lobbies/counts', LobbyCounts, { via: fetch }).catch(() => null);
  return counts?.activeGames ?? null;
}

/** The first page of the client: open lobbies, events and games. */
export function ArenaPage() {
  const [query, setQuery] = useSearchParams();
  const displayName = useProfileStore((store) => store.profile?.displayName);
  const { value: liveGames } = usePolled(fetchLiveGames, COUNT_MS);
  const lacksPack = useLacksPack();
  const asked = query.get('view');
  // A missing or unknown value counts as home, so "?view=nonsense" shows the home view. The
  // address itself isn't corrected.
  const view = isOneOf(VIEWS, asked) ? asked : 'home';
  const top = useTopOnChange(view);

  // Changes only view and tab and leaves other parameters alone. From
  // "?view=lobbies&tab=create&from=mail", show('lobbies', 'browse') gives
  // "?view=lobbies&tab=browse&from=mail", and show('home') then leaves "?from=mail".
  function show(next: View, tab?: string): void {
    setQuery((before) => {
      // Home is what a missing parameter means, so it is written by deleting the parameter.
      if (next === 'home') before.delete('view');
      else before.set('view', next);
      // The tab belongs to the lobbies view and would otherwise stay in the address of the other
      // views.
      if (next !== 'lobbies') before.delete('tab');
      // Without a tab argument, a tab already in the address is kept when the next view is
      // lobbies.
      if (tab) before.set('tab', tab);
      return before;
    });
  }

  // Choosing the current view again is ignored, which avoids a second history entry for the same
  // address. Any tab other than "create" is treated as "browse".
  return (
    <div ref={top} className="qlmr-page qlmr-arena" data-pillar="arena" data-view={view}>
      {lacksPack && <NoPackNotice />}
      <fieldset className="qlmr-arena__views" aria-label="Home view">
        <SegmentedControl
          size="lg"
          options={VIEW_OPTIONS}
          value={view}
          onChange={(next) => next !== view && show(next)}
        />
      </fieldset>
      <PageBanner
        pillar="arena"
        eyebrow={displayName ? `WELCOME BACK, ${displayName}` : 'WELCOME'}
        title={
          <>
            PULL UP A CHAIR. <br />
            <span className="qlmr-banner__accent">OWN THE TABLE.</span>
          </>
        }
        subtitle="Challenge opponents, sharpen your strategy, and climb the leaderboard. A home for every card, every game, and every player."
        actions={
          liveGames ? (
            <span className="qlmr-badge qlmr-badge--green qlmr-arena__live">{liveGames} LIVE</span>
          ) : null
        }
      />
      {view === 'home' && <ArenaHome />}
      {view === 'quick-match' && <QuickMatchWidget />}
      {view === 'lobbies' && (
        <LobbiesView
          tab={query.get('tab') === 'create' ? 'create' : 'browse'}
          onTabChange={(tab) => show('lobbies', tab)}
        />
      )}
    </div>
  );
}

function NoPackNotice() {
  return (
    <div className="qlmr-notice" role="note">
      <p>You haven't installed a game pack yet — install one to start playing.</p>
      <GoButton className="qlmr-btn qlmr-btn--primary" to="/game-library">
        Install a Game Pack
      </GoButton>
    </div>
  );
}
