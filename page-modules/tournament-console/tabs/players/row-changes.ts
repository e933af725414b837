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

/** Where it is said what came of a change to a player or a team. */
export const placeOfRow = (id: string) => `row ${id}`;

const place = ({ id }: Row) => placeOfRow(id);

export const playerPath = (id: string) => `/players/${encodeURIComponent(id)}`;
const teamPath = (id: string) => `/teams/${encodeURIComponent(id)}`;

/** Whatever is refused shows as it was. */
const SILENT = { failure: '', refused: () => true };

const checkIn = change<Row & { checked: boolean }>({
  place,
  send: ({ id, checked }, desk) => desk.api('PATCH', playerPath(id), { checkedIn: checked }),
  ...SILENT,
});

/** Whom the organizer is checking in or out: seen at once, long before the list has come anew. */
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
      ...SILENT,
      // Whoever has left the list may have taken the number of their entry along.
      loaded: (_, desk, { entry }) => void offerRefund(desk, entry, 'Refund their entry? '),
    }),
    'team-approve': change<Row>({
      place,
      send: ({ id }, desk) => desk.api('POST', `${teamPath(id)}/approve`, { approved: true }),
      ...SILENT,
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
      ...SILENT,
    }),
  },
});

/** Whether a player has come; for those who may say so, to be changed. */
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
