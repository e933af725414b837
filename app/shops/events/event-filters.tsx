/*
 * Draws the search field, filters, sort order and view switch above the events, without holding
 * any of their values. Each change is reported to the parent, which passes the new values back in.
 * One table describes the filters: `facet` turns an entry and its current value into what the
 * toolbar needs, and the toolbar's answer comes back under the same id. Which controls appear
 * depends on the view and on whether there is a place to measure from.
 */
import { DATE_RANGES } from '#shared/events/event-lists';
import { EVENT_TYPES, eventTypeLabel } from '#shared/events/event-types';
import { hasOwnKey } from '#shared/lib/records';
import { SegmentedControl } from '../../core/kit/choices/segmented-control';
import { SearchField } from '../../core/kit/fields/search-field';
import type { OptionFacet } from '../../core/kit/filters/filter-facet';
import { FilterToolbar } from '../../core/kit/filters/filter-toolbar';
import { Panel } from '../../core/kit/layout/panel';
import { FormMessage } from '../../core/kit/notices/form-message';
import { LocateButton } from '../directory/locate-button';
import type { usePosition } from '../directory/use-position';
import './event-filters.css';

export type EventView = 'calendar' | 'list' | 'map';

/**
 * The field names match the ids in `EVENT_FILTER_OPTIONS`, so a change from the toolbar can be
 * passed on under its id. Renaming one means renaming the other.
 */
export interface EventFilterValue {
  /** One of `DATE_RANGES`. */
  datePreset: string;
  game: string;
  type: string;
  /** Miles or "any"; "" until the user chooses. */
  distance: string;
  /** "date" or "distance"; "" until the user chooses. */
  sort: string;
}

/**
 * An empty distance differs from "any": the first means no choice was made, the second is a
 * choice. The same goes for the empty sort.
 */
export const NO_EVENT_FILTERS: EventFilterValue = {
  datePreset: 'all',
  game: '',
  type: '',
  distance: '',
  sort: '',
};

const NO_AREA_HINT = 'Add your ZIP in Settings or use your location.';

/**
 * Filter values are strings, so 25 becomes the value "25" with the label "25 miles".
 */
const EVENT_DISTANCES_MILES = [10, 25, 50, 100];

/**
 * `otherwise` is the value that counts as not filtering. For game, type and distance it is also
 * the first option, so the user can pick it to go back.
 */
const EVENT_FILTER_OPTIONS = {
  datePreset: {
    label: 'When',
    otherwise: NO_EVENT_FILTERS.datePreset,
    values: DATE_RANGES.map(({ id, label }) => ({ value: id, label })),
  },
  game: {
    label: 'Game',
    otherwise: '',
    values: [
      { value: '', label: 'All games' },
      ...['Dice Throne', 'Other Board Games'].map((name) => ({ value: name, label: name })),
    ],
  },
  type: {
    label: 'Event Type',
    otherwise: '',
    values: [
      { value: '', label: 'All Event Types' },
      ...EVENT_TYPES.map((type) => ({ value: type, label: eventTypeLabel(type) })),
    ],
  },
  distance: {
    label: 'Distance',
    otherwise: 'any',
    values: [
      { value: 'any', label: 'Any' },
      ...EVENT_DISTANCES_MILES.map((miles) => ({ value: String(miles), label: `${miles} miles` })),
    ],
  },
} as const;

const VIEWS = [
  { value: 'calendar', label: 'Calendar' },
  { value: 'list', label: 'List' },
  { value: 'map', label: 'Map' },
] as const;

/**
 * The neutral value is given to the toolbar as an empty selection, so the filter doesn't look
 * active. A distance of "any" gives [], and "25" gives ["25"].
 */
function facet(id: keyof typeof EVENT_FILTER_OPTIONS, current: string): OptionFacet {
  const options = EVENT_FILTER_OPTIONS[id];
  return {
    spec: { id, kind: 'enum', single: true, ...options },
    state: { selected: current === options.otherwise ? [] : [current] },
  };
}

interface EventFiltersProps {
  text: string;
  onText: (text: string) => void;
  value: EventFilterValue;
  /**
   * Gets just the changed fields, such as a new `game`, and the parent must merge them into
   * `value`. A distance with nothing selected arrives as "", meaning not chosen.
   */
  onChange: (changes: Partial<EventFilterValue>) => void;
  view: EventView;
  onView: (view: EventView) => void;
  /**
   * Without maps, the map is left out of the view switch.
   */
  hasMaps: boolean;
  position: ReturnType<typeof usePosition>;
  /** Whether there is a location to measure distances from. */
  hasOrigin: boolean;
  /** The radius in effect, in miles. */
  radius: number | null;
  /**
   * The order in effect, unlike `value.sort`, which may still be empty. The sort control shows
   * this one.
   */
  sort: 'date' | 'distance';
  isFiltered: boolean;
  onClear: () => void;
}

/**
 * The distance filter is built from `radius` and not from `value.distance`, so it shows a radius
 * in effect even before the user has chosen one. Null is shown as "any". Without an origin the
 * filter is absent, "Nearest" is disabled, and a hint tells how to set a place.
 */
export function EventFilters(props: EventFiltersProps) {
  const { text, value, onChange, view, hasMaps, position, hasOrigin, radius, sort } = props;
  // The calendar has its own range of dates and places events by day, so the date filter and the
  // sort order are left out there.
  const isCalendar = view === 'calendar';
  return (
    <Panel padding="sm" contentClassName="qlmr-events__filters">
      <FilterToolbar
        searchSlot={
          <div className="qlmr-events__search">
            <SearchField
              label="Search events by title, city, or zip"
              placeholder="Search event titles, city, or zip…"
              value={text}
              onChange={props.onText}
            />
            <LocateButton position={position} />
            {!hasOrigin && (
              <span className="qlmr-events__hint">
                <button type="button" className="qlmr-btn qlmr-btn--sm" disabled>
                  Distance
                </button>
                {NO_AREA_HINT}
              </span>
            )}
          </div>
        }
        sortSlot={
          !isCalendar && (
            <SegmentedControl
              options={[
                { value: 'date', label: 'Soonest' },
                { value: 'distance', label: 'Nearest', disabled: !hasOrigin },
              ]}
              value={sort}
              onChange={(sort) => onChange({ sort })}
            />
          )
        }
        filters={[
          ...(isCalendar ? [] : [facet('datePreset', value.datePreset)]),
          facet('game', value.game),
          facet('type', value.type),
          ...(hasOrigin ? [facet('distance', radius === null ? 'any' : String(radius))] : []),
        ]}
        onEnumChange={(id, [chosen = '']) =>
          hasOwnKey(EVENT_FILTER_OPTIONS, id) && onChange({ [id]: chosen })
        }
        onRangeChange={() => {}}
        showClear={props.isFiltered}
        onClear={props.onClear}
      />
      <div className="qlmr-events__views">
        <SegmentedControl
          options={VIEWS.filter((option) => hasMaps || option.value !== 'map')}
          value={view}
          onChange={props.onView}
          size="lg"
        />
      </div>
      {position.status === 'error' && <FormMessage tone="error">Couldn’t get your location.</FormMessage>}
    </Panel>
  );
}
