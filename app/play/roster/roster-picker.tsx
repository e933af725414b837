/*
 * Lets the player put together a roster from the heroes they own. The hero list is grouped by set,
 * filtered, and spread over two columns with the chosen slots between them; the random style shows
 * only the slots. The selection belongs to the parent: tiles and slots ask it to toggle a hero,
 * while "Auto Fill" and clearing replace the whole roster. Only the filters and the open state of
 * each set are kept here. The rules supply the reason that the bar at the bottom receives together
 * with the callbacks for going back and confirming.
 */
import { useState } from 'react';
import { HERO_SETS } from '#shared/codex/hero-traits';
import { classNames } from '#shared/lib/class-names';
import { balanceColumns } from '#shared/lib/columns';
import { countText } from '#shared/lib/texts';
import { HeroPortrait } from '../../content/heroes/portraits/hero-portrait';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { Icon } from '../../core/kit/icons/icon';
import { Panel } from '../../core/kit/layout/panel';
import { styleVariables } from '../../core/kit/style-variables';
import { useProfileStore } from '../../core/profile/profile-store';
import { ChoiceBar } from '../match-setup/choice-bar';
import { NotedButton } from '../match-setup/noted-button';
import { savedHeroes, useHeroList } from './heroes';
import { RosterFilterBar } from './roster-filter-bar';
import {
  autoFillRoster,
  type DtStyle,
  groupHeroesBySet,
  type HeroGroup,
  isPlayableHero,
  type RosterFilters,
  rosterBlockReason,
} from './roster-rules';
import { RosterSlots } from './roster-slots';
import { rosterSetColor } from './set-colors';
import './roster.css';

const MODE_LABELS: Readonly<Record<DtStyle, string>> = {
  select: 'Select a Hero',
  draft: 'Bring 3 Ban 1',
  random: 'Random Hero',
};

/**
 * "all" is the value of the "All Sets" option in the filter bar, so it must not be the name of a
 * set.
 */
const ALL_HEROES_SHOWN: RosterFilters = { search: '', set: 'all', ownedOnly: false, sort: 'az' };

interface RosterPickerProps {
  /** At most `rosterSize` heroes. */
  selected: readonly string[];
  /**
   * Called for chosen heroes too, to remove them.
   */
  onToggle: (slug: string) => void;
  /**
   * Replaces the whole roster; an empty list clears it.
   */
  onSetRoster: (slugs: string[]) => void;
  rosterSize: number;
  dtStyle: DtStyle;
  onBack: () => void;
  onConfirm: () => void;
}

/** Lets the player choose the heroes they bring from their collection. */
export function RosterPicker(props: RosterPickerProps) {
  const { selected, onToggle, onSetRoster, rosterSize, dtStyle, onBack, onConfirm } = props;
  const heroes = useHeroList();
  const ownedSlugs = new Set(useProfileStore(savedHeroes));
  // Counts only heroes in the current list. A saved slug that the list doesn't contain can't be
  // picked, so it must not count as owned in the reason or be used by "Auto Fill".
  const owned = heroes.filter(({ slug }) => ownedSlugs.has(slug));
  const [filters, setFilters] = useState(ALL_HEROES_SHOWN);
  const isRandom = dtStyle === 'random';
  const reason = rosterBlockReason(dtStyle, selected.length, rosterSize, owned.length);
  // Random has no groups, because there is nothing to pick. The note about filters without matches
  // therefore also checks the style, or it would appear there.
  const groups = isRandom ? [] : groupHeroesBySet(heroes, ownedSlugs, filters);
  const [left, right] = balanceColumns(groups);
  const column = (shown: readonly HeroGroup[]) => (
    <div className="qlmr-roster__column">
      {shown.map((group) => (
        <SetGroup key={group.key} {...{ group, ownedSlugs, selected, rosterSize, onToggle }} />
      ))}
    </div>
  );

  // A change from the filter bar is laid over the current filters, so choosing a set keeps the
  // search text. "Auto Fill" passes an empty list rather than the current selection, and its
  // result replaces what was chosen before. It is disabled if there is no slot to fill or no owned
  // hero to fill it with.
  return (
    <Panel
      step={1}
      accent="arena"
      eyebrow="Choose your roster"
      title={
        isRandom
          ? 'A random hero is offered when the match starts'
          : `Pick ${countText(rosterSize, 'hero', 'heroes')} from your collection`
      }
      actions={
        <span className="qlmr-badge qlmr-badge--gold qlmr-roster__mode">Mode: {MODE_LABELS[dtStyle]}</span>
      }
    >
      {!isRandom && (
        <RosterFilterBar
          filters={filters}
          sets={HERO_SETS.filter((set) => heroes.some((hero) => hero.set === set))}
          onChange={(changes) => setFilters({ ...filters, ...changes })}
        />
      )}
      <div className={classNames('qlmr-roster', isRandom && 'is-random')}>
        {!isRandom && column(left)}
        <RosterSlots {...{ selected, rosterSize, isRandom, onToggle }} onClear={() => onSetRoster([])} />
        {!isRandom && column(right)}
      </div>
      {!isRandom && groups.length === 0 && <p className="qlmr-setup__note">No heroes match your filters.</p>}
      <ChoiceBar
        name="Roster"
        backNote="Change Style"
        middle={
          !isRandom && (
            <NotedButton
              name="Auto Fill"
              note="Random valid roster"
              disabled={rosterSize < 1 || owned.length === 0}
              onClick={() => onSetRoster(autoFillRoster(owned, [], rosterSize))}
            />
          )
        }
        {...{ reason, onBack, onConfirm }}
      />
    </Panel>
  );
}

/**
 * Takes these props from the picker's own type, so the two can't drift apart.
 */
interface SetGroupProps extends Pick<RosterPickerProps, 'selected' | 'rosterSize' | 'onToggle'> {
  group: HeroGroup;
  ownedSlugs: ReadonlySet<string>;
}

function SetGroup({ group, ownedSlugs, selected, rosterSize, onToggle }: SetGroupProps) {
  // Each set starts open. The state is lost when the set is unmounted, so a set that was closed
  // and then filtered out is open when it returns.
  const [isOpen, setOpen] = useState(true);
  const { key, heroes, owned, total } = group;
  return (
    <section style={styleVariables({ '--set': rosterSetColor(key) })}>
      <button
        type="button"
        className="qlmr-roster__set"
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
      >
        <strong>{key}</strong>
        <span>
          {owned} / {total} heroes
        </span>
        <Icon name="chevron" />
      </button>
      {isOpen && (
        <div className="qlmr-roster__tiles">
          {heroes.map((hero) => {
            const isOwned = ownedSlugs.has(hero.slug);
            const isChosen = selected.includes(hero.slug);
            // A full roster disables the tiles that aren't chosen, but not the chosen ones, so
            // that a hero can still be removed to make room. With a size of 3 and 3 heroes
            // selected, exactly those three can be clicked. Heroes that aren't owned or playable
            // are disabled regardless of the free slots.
            const isFull = selected.length >= rosterSize;
            return (
              <button
                key={hero.slug}
                type="button"
                className={classNames('qlmr-roster__tile', !isOwned && 'is-missing')}
                aria-pressed={isChosen}
                title={hero.name}
                disabled={!isOwned || !isPlayableHero(hero) || (isFull && !isChosen)}
                onClick={onFirstClick(() => onToggle(hero.slug))}
              >
                <HeroPortrait slug={hero.slug} name={hero.name} />
                <span>{hero.name}</span>
              </button>
            );
          })}
        </div>
      )}
    </section>
  );
}
