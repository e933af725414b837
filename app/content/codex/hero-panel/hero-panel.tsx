/*
 * Shows everything about one hero in tabs below a common header, and opens the hero's rules in the
 * rules panel. The data is looked up here by slug and handed down as `detail` to the header and to
 * the component of the selected tab. If the pack doesn't have the hero, nothing is rendered, but
 * the rules are opened all the same.
 */
import { useEffect, useState } from 'react';
import { Tabs } from '../../../core/kit/choices/tabs';
import { Panel } from '../../../core/kit/layout/panel';
import { useOpenRulesPanel } from '../../rules/panel/rules-panel-store';
import { CommunityRatingPanel } from './community-rating-panel';
import { HeroCommunityStats } from './hero-community-stats';
import { type HeroDetail, useHeroDetail } from './hero-detail';
import { HeroIdentityCard } from './hero-identity-card';
import { HeroMatchups } from './hero-matchups';
import { HeroPanelHeader } from './hero-panel-header';
import { HeroStrategy } from './hero-strategy';
import { Paragraphs } from './paragraphs';
import './hero-panel.css';

const HERO_DETAIL_TABS = [
  { value: 'overview', label: 'Overview' },
  { value: 'strategy', label: 'Strategy' },
  { value: 'matchups', label: 'Matchups' },
] as const;

type HeroDetailTab = (typeof HERO_DETAIL_TABS)[number]['value'];

/**
 * `satisfies` demands an entry for each tab but keeps the types of the components, so `Content`
 * can be rendered with `detail`.
 */
const TAB_CONTENTS = {
  overview: HeroOverview,
  strategy: HeroStrategy,
  matchups: HeroMatchups,
} as const satisfies Record<HeroDetailTab, unknown>;

interface HeroPanelProps {
  slug: string;
  onClose: () => void;
}

/** All data of a hero, with the official rules in the panel beside it. Use the slug as `key`. */
export function HeroPanel({ slug, onClose }: HeroPanelProps) {
  const detail = useHeroDetail(slug);
  const openRules = useOpenRulesPanel();
  // Nothing resets the tab when the slug changes, which is why the slug has to be the `key`: a new
  // key mounts a new panel that starts here. Otherwise an open 'strategy' tab would carry over to
  // a `light` hero, which is offered only the first tab.
  const [tab, setTab] = useState<HeroDetailTab>('overview');
  // This has to stay above the early return, as React needs the same hooks in the same order in
  // each render.
  useEffect(() => openRules({ kind: 'hero', slug }), [openRules, slug]);
  if (!detail) return null;

  const Content = TAB_CONTENTS[tab];
  return (
    <section className="qlmr-hero-panel" aria-label={`${detail.name} detail`}>
      <HeroPanelHeader detail={detail} onClose={onClose} />
      <button type="button" className="qlmr-btn" onClick={() => openRules({ kind: 'hero', slug })}>
        Rules on Scrollwick
      </button>
      <div>
        <Tabs
          name="hero"
          label={`About ${detail.name}`}
          tabs={detail.light ? HERO_DETAIL_TABS.slice(0, 1) : HERO_DETAIL_TABS}
          value={tab}
          onChange={setTab}
        >
          <div className="qlmr-hero-panel__tab">
            <Content detail={detail} />
          </div>
        </Tabs>
      </div>
    </section>
  );
}

function HeroOverview({ detail }: { detail: HeroDetail }) {
  return (
    <>
      <CommunityRatingPanel slug={detail.id} />
      <HeroIdentityCard detail={detail} />
      <HeroCommunityStats slug={detail.id} />
      {detail.overview.length > 0 && (
        <Panel title="Character Analysis" accent="library">
          <Paragraphs texts={detail.overview} />
        </Panel>
      )}
    </>
  );
}
