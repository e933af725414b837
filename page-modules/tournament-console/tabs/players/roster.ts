/*
 * Draws the roster with its search field and filter, and decides who is listed and in which order.
 * Typing and filtering only write to a view state kept for the desk, and `draw` reads that state
 * again to build the rows. The rows themselves and their changes come from neighbouring modules,
 * whose events are registered here along with the roster's own.
 */
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { searchField } from '#modules/kit/pieces/fields';
import { empty } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { segmented } from '#modules/kit/pieces/segmented';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { loadHeroRoster } from '#modules/tournament-console/heroes';
import { consoleCan } from '#modules/tournament-console/rights';
import type { TournamentPlayer } from '#shared/api/tournaments';
import { html, type Markup } from '#shared/lib/markup';
import { matchesQuery } from '#shared/lib/search';
import { drawApproval, drawPlayer } from './player-row';
import { rowEvents } from './row-changes';
import { rowMenuEvents } from './row-menu';
import { isTeamEvent, membersOf } from './team-event';
import { drawTeam } from './team-row';

/**
 * `as const` keeps the exact values, from which `Filter` is derived. A new option therefore
 * extends the type by itself, but `isShown` must also learn what it selects.
 */
const FILTERS = [
  { value: 'all', label: 'All' },
  { value: 'checkedIn', label: 'Checked in' },
  { value: 'pending', label: 'Pending' },
  { value: 'dropped', label: 'Dropped' },
] as const;
type Filter = (typeof FILTERS)[number]['value'];

interface View {
  words: string;
  filter: Filter;
}

/**
 * The handlers below change this object in place, so it has to be the same one at each call for a
 * desk; otherwise the search would be lost at the next drawing.
 */
const view = kept((): View => ({ words: '', filter: 'all' }));

const on = pageEvents<Desk>()({
  actions: {
    'players-filter'({ value }: { field: 'playersFilter'; value: Filter }, desk) {
      view(desk).filter = value;
    },
  },
  inputs: {
    playersSearch({ value }, desk) {
      view(desk).words = value;
    },
  },
});

/** The searchable list of all players. */
export const roster: Section = {
  on: [on, rowEvents, rowMenuEvents],
  load: loadHeroRoster,
  draw(desk) {
    const { words, filter } = view(desk);
    // Built before the markup because an empty list needs a message instead. A search of mere
    // spaces counts as no search when that message is chosen.
    const rows = drawRows(desk);
    return panel(
      { key: 'roster', className: 'qlmr-tn-roster', padding: 'none' },
      html`
        <div class="qlmr-tn-roster__head">
          ${searchField({
            name: 'players-search',
            id: 'tn-p-search',
            label: 'Search players',
            value: words,
            on: on.input('playersSearch'),
            control: { placeholder: 'Search players…', 'data-field': 'playersSearch' },
          })}
          ${segmented({
            label: 'Which players',
            options: FILTERS,
            value: filter,
            on: (value) => on.action('players-filter', { field: 'playersFilter', value }),
          })}
        </div>
        <div data-key="list">
          ${rows.length > 0 ? rows : empty(words.trim() ? 'Nobody here is called that.' : 'There is nobody here.')}
        </div>
        <p class="qlmr-tn-roster__note">Once check-in has been opened, only checked-in players are paired.</p>`,
    );
  },
};

function drawRows(desk: Desk): Markup[] {
  const { tournament } = desk;
  const { words, filter } = view(desk);
  const { players, teams } = tournament;
  // Players awaiting approval come first and ignore search and filter, so that none is overlooked.
  const waiting = consoleCan(tournament, 'player.approve') ? players.filter(isWaiting) : [];
  // Waiting players are left out here even if the viewer may not approve them, so such a viewer
  // doesn't see them at all.
  const listed = players.filter(
    (player) => !isWaiting(player) && matchesQuery(player.name, words) && isShown(player, filter),
  );
  // In a team event the waiting players are followed by all teams, and `listed` goes unused:
  // neither search nor filter applies to teams.
  return [
    ...waiting.map((player) => drawApproval(desk, player)),
    ...(isTeamEvent(tournament)
      ? teams.map((team) => drawTeam(desk, team, membersOf(tournament, team)))
      : listed.map((player) => drawPlayer(desk, player))),
  ];
}

/** Signed up, but not approved yet. */
function isWaiting({ approved, dropped }: TournamentPlayer): boolean {
  return !approved && !dropped;
}

function isShown({ dropped, checkedIn }: TournamentPlayer, filter: Filter): boolean {
  // Settles every case that involves dropping. A dropped player who had checked in gives true and
  // false under "Checked in", so they are hidden there and under "All".
  if (dropped || filter === 'dropped') return dropped && filter === 'dropped';
  // "Pending" matches nobody at this point, which leaves just the waiting players that `drawRows`
  // puts on top.
  return filter === 'all' || (filter === 'checkedIn' && checkedIn);
}
