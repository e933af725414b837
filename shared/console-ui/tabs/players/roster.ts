/*
 * Lists the players of a tournament, or its teams in a team event, narrowed by a search and a
 * filter. Both are kept by desk and read again at each draw, so the events only store the new
 * value. Players who wait for approval are set apart: they come first, whatever is searched or
 * filtered, and only for those who may approve them.
 */
import type { TournamentPlayer, TournamentTeam } from '#shared/api/tournaments';
import { type Desk, kept } from '#shared/console-ui/desk/desk';
import type { Section } from '#shared/console-ui/desk/sections';
import { loadHeroRoster } from '#shared/console-ui/heroes';
import { consoleCan } from '#shared/console-ui/rights';
import { html, type Markup } from '#shared/lib/markup';
import { matchesQuery } from '#shared/lib/search';
import { searchField } from '#shared/ui/kit/fields';
import { empty } from '#shared/ui/kit/notices';
import { panel } from '#shared/ui/kit/panel';
import { segmented } from '#shared/ui/kit/segmented';
import { pageEvents } from '#shared/ui/page-module/page-events';
import { drawApproval, drawPlayer } from './player-row';
import { rowEvents } from './row-changes';
import { rowMenuEvents } from './row-menu';
import { isTeamEvent, membersOf } from './team-event';
import { drawTeam } from './team-row';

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
 * Kept outside the section because the list is redrawn with each refresh, and the search would
 * otherwise be lost.
 */
const view = kept((): View => ({ words: '', filter: 'all' }));

const on = pageEvents<Desk>()({
  actions: {
    'players-filter'({ value }: { value: Filter }, desk) {
      view(desk).filter = value;
    },
  },
  inputs: {
    'players-search'({ value }, desk) {
      view(desk).words = value;
    },
  },
});

/** Everybody who plays, to be found while they stand in front of the organizer. */
export const roster: Section = {
  on: [on, rowEvents, rowMenuEvents],
  enter: loadHeroRoster,
  draw(desk) {
    const { words, filter } = view(desk);
    // Drawn before the panel, as their number decides between the list and the notice that it is
    // empty.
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
            on: on.input('players-search'),
            control: { placeholder: 'Search players…' },
          })}
          ${segmented({
            label: 'Which players',
            options: FILTERS,
            value: filter,
            on: (value) => on.action('players-filter', { value }),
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
  // In a team event the team is the row, so its members aren't listed as players of their own.
  if (isTeamEvent(tournament)) {
    return teams
      .map((team) => ({ team, members: membersOf(tournament, team) }))
      .filter(({ team, members }) => [team, ...members].some(({ name }) => matchesQuery(name, words)))
      .filter(({ team, members }) => isShown(stateOf(team, members), filter))
      .map(({ team, members }) => drawTeam(desk, team, members));
  }
  // This list may still hold players who wait; they are taken out below, or they would stand there
  // twice.
  const found = players.filter(({ name }) => matchesQuery(name, words));
  // They come first and aren't searched: nobody who waits to be let in may be forgotten.
  const waiting = players.filter(isWaiting);
  // With the filter at 'pending' only the waiting rows are left, since the second part leaves out
  // everybody who waits.
  return [
    ...(consoleCan(tournament, 'player.approve') ? waiting : []).map((player) => drawApproval(desk, player)),
    ...found
      .filter((player) => !isWaiting(player) && isShown(player, filter))
      .map((player) => drawPlayer(desk, player)),
  ];
}

type State = Pick<TournamentPlayer, 'dropped' | 'checkedIn' | 'approved'>;

/** Somebody who signed up, and whom nobody has let in yet. */
function isWaiting({ approved, dropped }: State): boolean {
  // Dropping out ends the wait, so somebody declined or gone before approval isn't asked about
  // again.
  return !approved && !dropped;
}

/** A team is as far as the last of its members. */
function stateOf({ approved }: TournamentTeam, members: readonly TournamentPlayer[]): State {
  // Gives a team the same shape as a player, so that one isShown serves both. A single member who
  // hasn't checked in keeps the team out of 'Checked in'.
  return {
    approved,
    dropped: members.some(({ dropped }) => dropped),
    checkedIn: members.every(({ checkedIn }) => checkedIn),
  };
}

function isShown(state: State, filter: Filter): boolean {
  // Those who dropped out appear under their own filter and no other. A dropped player under 'all'
  // gives true && false and is hidden, even if checked in; one still playing is hidden under
  // 'dropped'.
  if (state.dropped || filter === 'dropped') return state.dropped && filter === 'dropped';
  // Nobody who dropped out gets this far. What remains after 'all' and 'checkedIn' is 'pending',
  // which asks for approval still to come and not for a missing check-in.
  return filter === 'all' || (filter === 'checkedIn' ? state.checkedIn : isWaiting(state));
}
