/*
 * Shows the choice controls of the kit with live state, so that picking an option can be seen at
 * work. One view value feeds a segmented control per pillar, a large one and the chips, so a pick
 * in one of them moves them all. The tabs and the play style cards keep their own state and are
 * independent of it.
 */
import { useId, useState } from 'react';
import { PILLARS } from '#shared/navigation/pillars';
import { ChoiceChips } from '../../core/kit/choices/choice-chips';
import { OptionCard } from '../../core/kit/choices/option-card';
import { RadioCardGroup } from '../../core/kit/choices/radio-card-group';
import { SegmentedControl } from '../../core/kit/choices/segmented-control';
import { Tabs } from '../../core/kit/choices/tabs';
import { Icon } from '../../core/kit/icons/icon';

/**
 * The const assertion keeps the values as literal types, from which the view state below derives
 * its union. The disabled entry is still part of that union.
 */
const VIEWS = [
  { value: 'browse', label: 'Browse' },
  { value: 'create', label: 'Create' },
  { value: 'past', label: 'Past', disabled: true },
] as const;

/**
 * Decks has a count of 4, Match History a count of 0 and Overview none, so the tabs get a
 * positive, a zero and an absent count.
 */
const SECTIONS = [
  { value: 'overview', label: 'Overview' },
  { value: 'decks', label: 'Decks', count: 4 },
  { value: 'history', label: 'Match History', count: 0 },
] as const;

/**
 * Here icon is a name, while OptionCard is given an element. The map below therefore takes icon
 * out before it spreads the rest, and wraps the name in Icon.
 */
const STYLES = [
  {
    value: 'casual',
    label: 'Casual',
    description: 'No rating, all decks welcome.',
    accent: 'gold',
    icon: 'dice',
  },
  { value: 'ranked', label: 'Ranked', description: 'Counts for the season.', accent: 'cyan', icon: 'trophy' },
  { value: 'draft', label: 'Draft', description: 'Ban and pick in turn.', accent: 'magenta', icon: 'cards' },
] as const;

export function Choices() {
  const [view, setView] = useState<(typeof VIEWS)[number]['value']>('browse');
  const [section, setSection] = useState<(typeof SECTIONS)[number]['value']>('decks');
  // An id from useId differs between mounted instances, so two copies of this section would not
  // share a tab name.
  const name = useId();
  const [style, setStyle] = useState<string>('casual');
  return (
    <>
      <div className="kit-page__row">
        {PILLARS.map((pillar) => (
          <div key={pillar} data-pillar={pillar}>
            <SegmentedControl options={VIEWS} value={view} onChange={setView} />
          </div>
        ))}
      </div>
      <SegmentedControl options={VIEWS} value={view} onChange={setView} size="lg" />
      <ChoiceChips options={VIEWS} value={view} onChange={setView} />
      <div>
        <Tabs name={name} label="Profile sections" tabs={SECTIONS} value={section} onChange={setSection}>
          <p>What the tab "{section}" shows.</p>
        </Tabs>
      </div>
      <RadioCardGroup label="Play style" className="kit-page__grid">
        {STYLES.map(({ icon, ...card }) => (
          <OptionCard
            key={card.value}
            {...card}
            icon={<Icon name={icon} />}
            badge={card.value === 'ranked' ? 'Season 4' : undefined}
            selected={style === card.value}
            onSelect={setStyle}
          />
        ))}
        <OptionCard
          value="league"
          label="League"
          description="Fixed evenings with the same people."
          disabled
          disabledReason="Join a house first"
          selected={false}
          onSelect={setStyle}
        />
      </RadioCardGroup>
    </>
  );
}
