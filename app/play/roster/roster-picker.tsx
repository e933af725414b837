import { useState } from 'react';
import { HERO_SETS } from '#shared/codex/hero-traits';
import { balanceColumns } from '#shared/lib/columns';
import { ownValue } from '#shared/lib/records';
import { BRING_MIN_OWNED } from '#shared/lobby/draft-modes';
import { HERO_SET_COLORS } from '../../content/heroes/hero-list';
import { MyCharactersEditor } from '../../content/library/packs/my-characters-editor';
import { classNames } from '../../core/kit/class-names';
import { SearchField } from '../../core/kit/fields/search-field';
import { Panel } from '../../core/kit/layout/panel';
import { StickyActionBar } from '../../core/kit/layout/sticky-action-bar';
import { HeroPortrait } from '../../core/kit/portraits/hero-portrait';
import { styleVariables } from '../../core/kit/style-variables';
import { useProfileStore } from '../../core/profile/profile-store';
import { type PickableHero, useHeroBySlug, useHeroList } from './heroes';
import {
  autoFillRoster,
  type DtStyle,
  groupHeroesBySet,
  type HeroGroup,
  isPlayableHero,
  type RosterFilters,
  rosterBlockReason,
} from './roster-rules';
import './roster.css';

const MODE_LABELS: Readonly<Record<DtStyle, string>> = {
  select: 'Select a Hero',
  draft: 'Bring 3 Ban 1',
  random: 'Random Hero',
};

const LEAST_OWNED: Readonly<Record<DtStyle, number>> = { select: 1, draft: BRING_MIN_OWNED, random: 0 };

const ALL_HEROES_SHOWN: RosterFilters = { search: '', set: 'all', ownedOnly: false, sort: 'az' };
const REASON_ID = 'roster-reason';

export const setColor = (set: string) => ownValue(HERO_SET_COLORS, set) ?? 'var(--muted)';

interface RosterPickerProps {
  /** No longer than the roster. */
  selected: readonly string[];
  onToggle: (slug: string) => void;
  onSetRoster: (slugs: string[]) => void;
  rosterSize: number;
  dtStyle: DtStyle;
  onBack: () => void;
  onConfirm: () => void;
}

/** Chooses the heroes that a player brings, after asking for the owned ones when it knows of too few. */
export function RosterPicker(props: RosterPickerProps) {
  const heroes = useHeroList();
  const collection = useProfileStore((store) => store.profile?.collection);
  const ownedSlugs = new Set(collection);
  const owned = heroes.filter(({ slug }) => ownedSlugs.has(slug));
  const ownsTooFew = owned.length < LEAST_OWNED[props.dtStyle];
  const [isCollecting, setCollecting] = useState(ownsTooFew);
  if (!ownsTooFew && !isCollecting) {
    return <HeroChoice {...props} {...{ heroes, owned, ownedSlugs }} onCollect={() => setCollecting(true)} />;
  }

  function leave(): void {
    // What was ticked and not saved isn't theirs.
    void useProfileStore.getState().loadProfile();
    if (ownsTooFew) props.onBack();
    else setCollecting(false);
  }
  return (
    <Panel step={1} accent="arena" eyebrow="Choose your roster" title="Which heroes do you own?">
      <MyCharactersEditor onSaved={() => setCollecting(false)} />
      <div className="qlmr-actions">
        <button type="button" className="qlmr-btn" onClick={leave}>
          Back
        </button>
      </div>
    </Panel>
  );
}

interface HeroChoiceProps extends RosterPickerProps {
  heroes: readonly PickableHero[];
  owned: readonly PickableHero[];
  ownedSlugs: ReadonlySet<string>;
  onCollect: () => void;
}

function HeroChoice(props: HeroChoiceProps) {
  const { selected, onToggle, onSetRoster, rosterSize, dtStyle, onBack, onConfirm } = props;
  const { heroes, owned, ownedSlugs, onCollect } = props;
  const [filters, setFilters] = useState(ALL_HEROES_SHOWN);
  const isRandom = dtStyle === 'random';
  const reason = rosterBlockReason(dtStyle, selected.length, rosterSize, owned.length);
  const groups = isRandom ? [] : groupHeroesBySet(heroes, ownedSlugs, filters);
  const [left, right] = balanceColumns(groups);
  const column = (shown: readonly HeroGroup[]) => (
    <div className="qlmr-roster__column">
      {shown.map((group) => (
        <SetGroup key={group.key} {...{ group, ownedSlugs, selected, rosterSize, onToggle }} />
      ))}
    </div>
  );

  return (
    <Panel
      step={1}
      accent="arena"
      eyebrow="Choose your roster"
      title={
        isRandom
          ? 'A random hero is offered when the match starts'
          : `Pick ${rosterSize} ${rosterSize === 1 ? 'hero' : 'heroes'} from your collection`
      }
      actions={<span className="qlmr-badge qlmr-badge--gold">Mode: {MODE_LABELS[dtStyle]}</span>}
    >
      {!isRandom && (
        <Filters
          filters={filters}
          sets={HERO_SETS.filter((set) => heroes.some((hero) => hero.set === set))}
          onChange={(changes) => setFilters({ ...filters, ...changes })}
          onCollect={onCollect}
        />
      )}
      <div className={classNames('qlmr-roster', isRandom && 'is-random')}>
        {!isRandom && column(left)}
        <Slots {...{ selected, rosterSize, isRandom, onToggle }} onClear={() => onSetRoster([])} />
        {!isRandom && column(right)}
      </div>
      {!isRandom && groups.length === 0 && <p className="qlmr-setup__note">No heroes match your filters.</p>}
      <StickyActionBar
        ariaLabel="Roster actions"
        left={
          <button type="button" className="qlmr-btn" title="Change Style" onClick={() => onBack()}>
            Back
          </button>
        }
        middle={
          !isRandom && (
            <button
              type="button"
              className="qlmr-btn"
              title="Random valid roster"
              disabled={rosterSize < 1 || owned.length === 0}
              onClick={() => onSetRoster(autoFillRoster(owned, [], rosterSize))}
            >
              Auto Fill
            </button>
          )
        }
        reasonId={REASON_ID}
        disabledReason={reason ?? undefined}
        primary={
          <button
            type="button"
            className="qlmr-btn qlmr-btn--primary qlmr-btn--lg"
            disabled={reason !== null}
            aria-describedby={REASON_ID}
            onClick={() => onConfirm()}
          >
            Confirm Roster
          </button>
        }
      />
    </Panel>
  );
}

interface FiltersProps {
  filters: RosterFilters;
  sets: readonly string[];
  onChange: (changes: Partial<RosterFilters>) => void;
  onCollect: () => void;
}

function Filters({ filters, sets, onChange, onCollect }: FiltersProps) {
  const { search, set, ownedOnly, sort } = filters;
  return (
    <div className="qlmr-roster__filters">
      <SearchField
        label="Search your heroes"
        placeholder="Search your heroes..."
        value={search}
        onChange={(text) => onChange({ search: text })}
      />
      <select
        aria-label="Filter by set"
        value={set}
        onChange={({ target }) => onChange({ set: target.value })}
      >
        <option value="all">All Sets</option>
        {sets.map((name) => (
          <option key={name}>{name}</option>
        ))}
      </select>
      <select
        aria-label="Show heroes"
        value={String(ownedOnly)}
        onChange={({ target }) => onChange({ ownedOnly: target.value === 'true' })}
      >
        <option value="false">All Heroes</option>
        <option value="true">Owned Heroes</option>
      </select>
      <select
        aria-label="Sort heroes"
        value={sort}
        onChange={({ target }) => onChange({ sort: target.value === 'za' ? 'za' : 'az' })}
      >
        <option value="az">Sort: A - Z</option>
        <option value="za">Sort: Z - A</option>
      </select>
      <button type="button" className="qlmr-btn qlmr-btn--ghost" onClick={() => onCollect()}>
        Manage Collection →
      </button>
    </div>
  );
}

interface SlotsProps extends Pick<RosterPickerProps, 'selected' | 'rosterSize' | 'onToggle'> {
  isRandom: boolean;
  onClear: () => void;
}

function Slots({ selected, rosterSize, isRandom, onToggle, onClear }: SlotsProps) {
  const heroes = useHeroBySlug();
  if (isRandom) {
    return (
      <section className="qlmr-roster__slots">
        <h3>Your Roster</h3>
        <div className="qlmr-roster__slot" role="img" aria-label="Random hero slot, locked">
          <span className="qlmr-roster__blank">?</span>
          <strong>Locked</strong>
          <span>You pick 1 of 3 random heroes when the match starts</span>
        </div>
      </section>
    );
  }
  return (
    <section className="qlmr-roster__slots">
      <h3>Your Roster</h3>
      {Array.from({ length: rosterSize }, (_, index) => {
        const slug = selected[index];
        const hero = slug === undefined ? undefined : heroes.get(slug);
        const number = index + 1;
        if (!slug) {
          return (
            <div key={number} className="qlmr-roster__slot">
              <span className="qlmr-roster__blank">+</span>
              <strong>Slot {number}</strong>
              <span>Select a hero</span>
            </div>
          );
        }
        return (
          <button
            key={slug}
            type="button"
            className="qlmr-roster__slot is-filled"
            title="Remove"
            onClick={() => onToggle(slug)}
          >
            <HeroPortrait slug={slug} name={hero?.name ?? slug} />
            <strong>{hero?.name ?? slug}</strong>
            <span style={{ color: setColor(hero?.set ?? '') }}>{hero?.set}</span>
            <span className="qlmr-badge">{number}</span>
          </button>
        );
      })}
      {selected.length > 0 && (
        <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={() => onClear()}>
          Clear
        </button>
      )}
    </section>
  );
}

interface SetGroupProps extends Pick<RosterPickerProps, 'selected' | 'rosterSize' | 'onToggle'> {
  group: HeroGroup;
  ownedSlugs: ReadonlySet<string>;
}

function SetGroup({ group, ownedSlugs, selected, rosterSize, onToggle }: SetGroupProps) {
  const [isOpen, setOpen] = useState(true);
  const { key, heroes, owned, total } = group;
  return (
    <section style={styleVariables({ '--set': setColor(key) })}>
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
      </button>
      {isOpen && (
        <div className="qlmr-roster__tiles">
          {heroes.map((hero) => {
            const isOwned = ownedSlugs.has(hero.slug);
            const isChosen = selected.includes(hero.slug);
            const isFull = selected.length >= rosterSize;
            return (
              <button
                key={hero.slug}
                type="button"
                className={classNames('qlmr-roster__tile', !isOwned && 'is-missing')}
                aria-pressed={isChosen}
                title={hero.name}
                disabled={!isOwned || !isPlayableHero(hero) || (isFull && !isChosen)}
                onClick={() => onToggle(hero.slug)}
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
