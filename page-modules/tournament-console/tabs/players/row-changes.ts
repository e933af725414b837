import { hostRules } from '#modules/kit/frame/host-rules';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { offerRefund } from '#modules/tournament-console/paid-entry/entries';
import { nameOfPlayer } from '#modules/tournament-console/players';
import { consoleCan } from '#modules/tournament-console/rights';
import type { TournamentPlayer } from '#shared/api/tournaments';
import { attributes, html, type Markup } from '#shared/lib/markup';

interface Row {
  id: string;
}

/** The place of changes to a player or a team (see `Change.place`). */
export const placeOfRow = (id: string) => `row ${id}`;

const place = ({ id }: Row) => placeOfRow(id);

export const playerPath = (id: string) => `/players/${encodeURIComponent(id)}`;
const teamPath = (id: string) => `/teams/${encodeURIComponent(id)}`;

/** Shows no error: after a refusal the row simply keeps its old state. */
const SILENT = { failure: '', refused: () => true };

const checkIn = change<Row & { checked: boolean }>({
  place,
  send: ({ id, checked }, desk) => desk.api('PATCH', playerPath(id), { checkedIn: checked }),
  ...SILENT,
});

/** Player id → check-in state being sent. Shown at once, because the list is updated only by the next refresh. */
const wished = kept(() => new Map<string, boolean>());

function isHere(desk: Desk, id: string): boolean {
  const player = desk.tournament.players.find((one) => one.id === id);
  return wished(desk).get(id) ?? player?.checkedIn ?? false;
}

export const rowEvents = pageEvents<Desk>()({
  actions: {
    async 'player-checkin-toggle'({ id }: Row, desk) {
      const checked = !isHere(desk, id);
      wished(desk).set(id, checked);
      try {
        await checkIn({ id, checked }, desk);
      } finally {
        wished(desk).delete(id);
      }
    },
    'player-approve': change<Row>({
      place,
      send: ({ id }, desk) => desk.api('POST', `${playerPath(id)}/approve`, { approved: true }),
      ...SILENT,
    }),
    'player-decline': change<Row>({
      place,
      send: ({ id }, desk) => desk.api('DELETE', playerPath(id)),
      ...SILENT,
    }),
    'player-drop': change<Row & { entry: string }>({
      place,
      // After round 1 has begun, dropping a player can't be undone.
      ask: ({ id }, { tournament }) =>
        tournament.currentRound > 0
          ? {
              message: `Drop ${nameOfPlayer(tournament, id)}? They are paired no more, and lose a match that they haven’t finished.`,
              yes: 'Drop',
              danger: true,
            }
          : null,
      send: ({ id }, desk) => desk.api('POST', `${playerPath(id)}/drop`, {}),
      ...SILENT,
      // Uses `entry` from the button: the dropped player may no longer be in the list with their `entryId`.
      loaded: (_, desk, { entry }) => void offerRefund(desk, entry, 'Refund their entry? '),
    }),
    'team-approve': change<Row>({
      place,
      send: ({ id }, desk) => desk.api('POST', `${teamPath(id)}/approve`, { approved: true }),
      ...SILENT,
    }),
    'team-remove': change<Row>({
      place,
      // Always ask: the item is right below "Edit", and removing a team can't be undone.
      ask: ({ id }, { tournament }) => ({
        message: `Remove ${tournament.teams.find((team) => team.id === id)?.name ?? 'this team'}? They lose a match that they haven’t finished, and what they paid is refunded.`,
        yes: 'Remove',
        danger: true,
      }),
      send: ({ id }, desk) => desk.api('DELETE', teamPath(id)),
      ...SILENT,
    }),
  },
});

/** Shows whether a player is checked in, as a switch if the viewer may change it. */
export function checkInSwitch(desk: Desk, { id, name }: TournamentPlayer): Markup | string {
  const isChecked = isHere(desk, id);
  if (!consoleCan(desk.tournament, 'player.edit')) return isChecked ? 'Checked in' : '';
  const state = {
    'aria-pressed': String(isChecked),
    'aria-label': `${hostRules.displayPlayerName(name)}: checked in`,
  };
  return html`
    <label class="qlmr-tn-here">
      <span>${isChecked ? 'Checked in' : 'Not checked in'}</span>
      <button type="button" class="qlmr-switch qlmr-tn-toggle"${attributes(state)}${rowEvents.action('player-checkin-toggle', { id })}></button>
    </label>`;
}
