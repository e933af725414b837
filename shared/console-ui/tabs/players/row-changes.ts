import { displayPlayerName } from '#shared/account/player-names';
import type { TournamentPlayer } from '#shared/api/tournaments';
import { change } from '#shared/console-ui/desk/change';
import { type Desk, kept } from '#shared/console-ui/desk/desk';
import { offerRefund } from '#shared/console-ui/paid-entry/entries';
import { nameOfPlayer } from '#shared/console-ui/players';
import { consoleCan } from '#shared/console-ui/rights';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { type Entered, pageEvents } from '#shared/ui/page-module/page-events';

interface Row {
  id: string;
}

/** Where it is said what came of a change to a player or a team. */
export const placeOfRow = (id: string) => `row ${id}`;

const place = ({ id }: Row) => placeOfRow(id);

export const playerPath = (id: string) => `/players/${encodeURIComponent(id)}`;
const teamPath = (id: string) => `/teams/${encodeURIComponent(id)}`;

const checkIn = change<Row & { checked: boolean }>({
  place,
  send: ({ id, checked }, desk) => desk.api('PATCH', playerPath(id), { checkedIn: checked }),
  failure: 'Could not change the check-in.',
});

/** Whom the organizer is checking in or out: seen at once, long before the list has come anew. */
const wished = kept(() => new Map<string, boolean>());

export const rowEvents = pageEvents<Desk>()({
  actions: {
    'player-approve': change<Row>({
      place,
      send: ({ id }, desk) => desk.api('POST', `${playerPath(id)}/approve`, { approved: true }),
      failure: 'Could not approve this player.',
    }),
    'player-decline': change<Row>({
      place,
      send: ({ id }, desk) => desk.api('DELETE', playerPath(id)),
      failure: 'Could not decline this player.',
    }),
    'player-drop': change<Row & { entry: string }>({
      place,
      // Nobody who was dropped from a running tournament comes back with their results.
      ask: ({ id }, { tournament }) =>
        tournament.currentRound > 0
          ? {
              message: `Drop ${nameOfPlayer(tournament, id)}? They are paired no more, and lose a match that they haven’t finished.`,
              yes: 'Drop',
              danger: true,
            }
          : null,
      send: ({ id }, desk) => desk.api('POST', `${playerPath(id)}/drop`, {}),
      failure: 'Could not drop this player.',
      // Whoever has left the list may have taken the number of their entry along.
      done: (_, desk, { entry }) => void offerRefund(desk, entry, 'Refund their entry? '),
    }),
    'team-approve': change<Row>({
      place,
      send: ({ id }, desk) => desk.api('POST', `${teamPath(id)}/approve`, { approved: true }),
      failure: 'Could not approve this team.',
    }),
    'team-remove': change<Row>({
      place,
      // It stands right below "Edit", and there is no way back.
      ask: ({ id }, { tournament }) => ({
        message: `Remove ${tournament.teams.find((team) => team.id === id)?.name ?? 'this team'}? They lose a match that they haven’t finished, and what they paid is refunded.`,
        yes: 'Remove',
        danger: true,
      }),
      send: ({ id }, desk) => desk.api('DELETE', teamPath(id)),
      failure: 'Could not remove this team.',
    }),
  },
  changes: {
    async 'player-checkin-toggle'(given: Row & Entered, desk) {
      const { id, checked } = given;
      wished(desk).set(id, checked);
      try {
        await checkIn(given, desk);
      } finally {
        wished(desk).delete(id);
      }
    },
  },
});

/** Whether a player has come; for those who may say so, to be changed. */
export function checkInSwitch(desk: Desk, { id, name, checkedIn }: TournamentPlayer): Markup | string {
  const isHere = wished(desk).get(id) ?? checkedIn;
  if (!consoleCan(desk.tournament, 'player.edit')) return isHere ? 'Checked in' : '';
  const state = { checked: isHere, 'aria-label': `${displayPlayerName(name)}: checked in` };
  return html`
    <label class="qlmr-tn-here">
      <span>${isHere ? 'Checked in' : 'Not checked in'}</span>
      <input type="checkbox" role="switch"${attributes(state)}${rowEvents.change('player-checkin-toggle', { id })}>
    </label>`;
}
