/*
 * Shows the heroes in tier rows for the chosen view and, in the player's own list, lets them
 * change their ratings. `tierBoardRows` sorts the payload of the store into rows, and each row
 * gets an `editing` object that ties it to its place, or null if it can't be changed. Dropping a
 * hero on a row and selecting a hero and then a row both end in `put`, which calls the store to
 * save or clear the vote. The selection and the moved hero are kept here because they concern
 * several rows.
 */
import { useEffect, useRef, useState } from 'react';
import type { HeroTier } from '#shared/codex/hero-tiers';
import { ownValue } from '#shared/lib/records';
import { useEscape } from '../../../core/dom/use-escape';
import { SegmentedControl } from '../../../core/kit/choices/segmented-control';
import { useHeroTierStore } from '../../heroes/hero-tier-store';
import { useCanVote } from '../can-vote';
import { HeroTiersPending } from '../hero-tiers-pending';
import { TIER_TONES } from '../tier-tones';
import { VoteNotice } from '../vote-notice';
import { TIER_LIST_TABS, type TierListView, tierBoardRows } from './tier-board';
import { TierRow } from './tier-row';
import './hero-tier-list.css';

/**
 * Where a hero can be put. 'unrated' stands for having no vote, so putting a hero there clears the
 * vote.
 */
type Place = HeroTier | 'unrated';

/** All heroes by tier: by the votes of the community, by win rate, or as the player has rated them. */
export function HeroTierList({ onOpenHero }: { onOpenHero: (slug: string) => void }) {
  const payload = useHeroTierStore((store) => store.payload);
  const canVote = useCanVote();
  const [view, setView] = useState<TierListView>('community');
  const [selectedSlug, setSelectedSlug] = useState<string | null>(null);
  // Read without subscribing, so these two actions cause no renders by themselves.
  const { vote, clear } = useHeroTierStore.getState();

  const list = useRef<HTMLDivElement>(null);
  // The hero that should get the focus back after a move. Set by `put` and used up by the effect
  // below.
  const movedSlug = useRef<string | null>(null);

  useEffect(() => void useHeroTierStore.getState().load(), []);
  // Has no dependency list, so it runs after every render, but it does nothing unless a hero was
  // moved. The slug is cleared straight away, so later renders don't take the focus from
  // elsewhere.
  useEffect(() => {
    // The hero was rendered again in another row and has lost the focus.
    const hero = movedSlug.current && `[data-slug="${CSS.escape(movedSlug.current)}"]`;
    if (hero) list.current?.querySelector<HTMLElement>(hero)?.focus({ preventScroll: true });
    movedSlug.current = null;
  });
  useEscape(selectedSlug !== null, () => setSelectedSlug(null));

  // Comes after all hooks, so their order stays the same when the payload arrives.
  if (!payload) return <HeroTiersPending />;

  const { heroes, mine } = payload;
  function put(slug: string, place: Place) {
    setSelectedSlug(null);
    // Other things can be dropped here too, e.g. text.
    const isHero = heroes.some((hero) => hero.slug === slug);
    // A hero without an entry in `mine` counts as 'unrated'. So a hero rated A and dropped on row
    // A changes nothing, and neither does an unrated one dropped on Unrated. Returning before
    // `movedSlug` is set also avoids a focus change with no move behind it.
    if (!isHero || place === (ownValue(mine, slug) ?? 'unrated')) return;
    movedSlug.current = slug;
    void (place === 'unrated' ? clear(slug) : vote(slug, place));
  }

  const isOwnList = view === 'mylist';
  // Null makes the row read-only: its chips open heroes and it accepts no drops. Otherwise `onPut`
  // already knows the place, so the row only has to pass a slug.
  const editingOf = (place: Place, putText: (name: string) => string) =>
    isOwnList && canVote
      ? { selectedSlug, putText, onSelect: setSelectedSlug, onPut: (slug: string) => put(slug, place) }
      : null;
  const { rows, noData, unrated } = tierBoardRows(payload, view);
  return (
    <>
      <SegmentedControl
        className="qlmr-codex__views"
        options={TIER_LIST_TABS}
        value={view}
        onChange={(chosen) => {
          setView(chosen);
          // A hero selected in the player's own list would otherwise still be selected on
          // returning to it.
          setSelectedSlug(null);
        }}
      />
      {isOwnList && <VoteNotice canVote={canVote} />}
      <div ref={list} className="qlmr-tier-list">
        {rows.map(({ tier, slugs }) => (
          <TierRow
            key={tier}
            label={tier}
            tone={TIER_TONES[tier]}
            slugs={slugs}
            onOpen={onOpenHero}
            editing={editingOf(tier, (name) => `Place ${name} in tier ${tier}`)}
          />
        ))}
        {view === 'winrate' && (
          <TierRow label="Not enough data" slugs={noData} onOpen={onOpenHero} editing={null} />
        )}
        {isOwnList && (
          <TierRow
            label="Unrated"
            slugs={unrated}
            onOpen={onOpenHero}
            editing={editingOf('unrated', (name) => `Move ${name} to Unrated`)}
          />
        )}
      </div>
    </>
  );
}
