/*
 * Lets the user put a hero on each of two sides and compares them when both are found, or else
 * offers lists of pairs. The state holds slugs, and the heroes are looked up in the store at each
 * render. Every change of the pair goes through choose, which also records complete pairs, and
 * pick closes the picker before it does the same.
 */
import { useDeferredValue, useState } from 'react';
import { useHeroContentStore } from '../../heroes/hero-content-store';
import { InstallHeroesNotice } from '../../heroes/install-heroes-notice';
import { type BySide, OTHER_SIDE, SIDES, type Side } from '../sides';
import { CharacterPicker } from './character-picker';
import { MatchupComparison } from './matchup-comparison';
import { PairList } from './pair-list';
import { EmptyPickSlot, SelectedHeroCard } from './pick-slot';
import { PickerPanel } from './picker-panel';
import { POPULAR_MATCHUPS } from './popular-matchups';
import { readRecentMatchups, recordRecentMatchup } from './recent-matchups';
import './matchup-analysis.css';

const PICK_LABELS: BySide<string> = { a: 'Select Character A', b: 'Select Character B' };

export function MatchupAnalysis() {
  const characters = useHeroContentStore((store) => store.characters);
  // A slug can be set without its hero being in the store, for example after a popular pair is
  // picked without the pack. Its side then looks empty.
  const [slugs, setSlugs] = useState<BySide<string | null>>({ a: null, b: null });
  // A single value for both sides, so opening one picker closes the other.
  const [openSide, setOpenSide] = useState<Side | null>(null);
  // The function is passed and not called, so that the stored pairs aren't read again at each
  // render.
  const [recent, setRecent] = useState(readRecentMatchups);
  // The lists are rendered after the first paint, because their portraits take long.
  const areListsDue = useDeferredValue(true, false);

  // Undefined for an empty side and for a slug that the store doesn't know.
  const heroOn = (side: Side) => characters.find(({ id }) => id === slugs[side]);
  const a = heroOn('a');
  const b = heroOn('b');

  function choose(chosen: BySide<string | null>) {
    setSlugs(chosen);
    // Clearing a side stops here, so half a pair is never recorded. The slugs alone decide,
    // whether or not their heroes are in the store.
    if (!chosen.a || !chosen.b) return;
    recordRecentMatchup(chosen.a, chosen.b);
    // The state doesn't follow what is stored, so the list must be read again after the pair is
    // recorded.
    setRecent(readRecentMatchups());
  }
  // The lists pass a whole pair, the picker the present one with its side replaced. With the ninja
  // on side a, picking the barbarian for b gives { a: 'ninja', b: 'barbarian' }.
  function pick(chosen: BySide<string | null>) {
    setOpenSide(null);
    choose(chosen);
  }

  return (
    <>
      <div className="qlmr-matchup__picks">
        {SIDES.map((side) => {
          const hero = heroOn(side);
          const isOpen = openSide === side;
          // Pressing the slot whose picker is open closes it.
          const toggle = () => setOpenSide(isOpen ? null : side);
          return hero ? (
            <SelectedHeroCard
              key={side}
              side={side}
              hero={hero}
              isOpen={isOpen}
              onToggle={toggle}
              onClear={() => choose({ ...slugs, [side]: null })}
            />
          ) : (
            <EmptyPickSlot key={side} {...{ side, isOpen }} label={PICK_LABELS[side]} onToggle={toggle} />
          );
        })}
        <div className="qlmr-matchup__versus">
          <span data-ready={Boolean(a && b)}>VS</span>
          {a && b && (
            <button
              type="button"
              className="qlmr-btn qlmr-btn--sm"
              title="Swap characters"
              onClick={() => choose({ a: slugs.b, b: slugs.a })}
            >
              Swap
            </button>
          )}
        </div>
      </div>
      {openSide && (
        <PickerPanel
          key={openSide}
          side={openSide}
          title={PICK_LABELS[openSide]}
          onClose={() => setOpenSide(null)}
        >
          <CharacterPicker
            label={PICK_LABELS[openSide]}
            characters={characters}
            disabledSlug={slugs[OTHER_SIDE[openSide]]}
            onPick={(slug) => pick({ ...slugs, [openSide]: slug })}
          />
        </PickerPanel>
      )}
      {characters.length === 0 && (
        <InstallHeroesNotice>Install the Dice Throne pack to compare heroes head-to-head</InstallHeroesNotice>
      )}
      {a && b ? (
        <MatchupComparison heroes={{ a, b }} />
      ) : (
        areListsDue && (
          <div className="qlmr-matchup__lists">
            <PairList title="Popular Matchups" pairs={POPULAR_MATCHUPS} onPick={pick} />
            <PairList title="Recent Matchups" pairs={recent} onPick={pick} />
          </div>
        )
      )}
    </>
  );
}
