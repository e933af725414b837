import { say } from '#modules/kit/frame/changes';
import { sendEdit } from '#modules/kit/frame/edits';
import type { ApiResult } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents, type Sent } from '#modules/kit/frame/page-events';
import { Problem } from '#modules/kit/frame/problem';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { loadHeroRoster } from '#modules/tournament-console/heroes';
import { customNumberBounds } from '#modules/tournament-console/host-choices';
import { errorText } from '#shared/api/refusal';
import type { TournamentPlayer, TournamentRecord } from '#shared/api/tournaments';
import { isWholeBetween } from '#shared/lib/numbers';
import { isRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { withHero } from './hero-picker';
import { emptyFormOf, leadOn } from './player-form';
import { playerPath } from './row-changes';
import { menuButtonOf } from './row-menu';

interface Row {
  id: string;
}

export const placeOfEdit = ({ id }: Row) => `edit ${id}`;

const edits = kept(() => ({
  /** As they were last seen: somebody else may take them off the list meanwhile. */
  player: null as TournamentPlayer | null,
  /** Heroes that were chosen instead of those of the record, by the players' ids. */
  heroes: new Map<string, string[]>(),
}));

/** The player who is being edited, with the heroes that were chosen for them. */
export function editedPlayer(desk: Desk): TournamentPlayer | null {
  const edit = edits(desk);
  const { player: known, heroes } = edit;
  if (!known) return null;
  edit.player = desk.tournament.players.find(({ id }) => id === known.id) ?? known;
  return { ...edit.player, roster: heroes.get(known.id) ?? edit.player.roster };
}

/** How many heroes the form asks for. */
export function heroesToEdit({ formatConfigV2 }: TournamentRecord): number {
  const { heroRule, teamSize, bring } = formatConfigV2;
  if (heroRule === 'open') return 0;
  return teamSize === 2 ? 1 : bring;
}

function chooseHeroes(desk: Desk, choose: (heroes: readonly string[]) => string[]): void {
  const player = editedPlayer(desk);
  if (player) edits(desk).heroes.set(player.id, choose(player.roster));
}

function close(desk: Desk, id: string): void {
  const edit = edits(desk);
  edit.heroes.delete(id);
  if (edit.player?.id === id) edit.player = null;
  leadOn(desk, menuButtonOf(id));
}

export const editPlayerEvents = pageEvents<Desk>()({
  actions: {
    'player-edit-start'({ id }: Row, desk) {
      edits(desk).player = desk.tournament.players.find((player) => player.id === id) ?? null;
      void loadHeroRoster(desk);
    },
    'player-edit-close'(row: Row, desk, control) {
      emptyFormOf(control);
      say(desk, placeOfEdit(row), null);
      close(desk, row.id);
    },
    'player-edit-hero-add': ({ hero }: { match: 'edit'; hero: string }, desk) =>
      chooseHeroes(desk, (heroes) => withHero(heroes, hero, heroesToEdit(desk.tournament))),
    'player-edit-hero-remove': ({ hero }: { hero: string }, desk) =>
      chooseHeroes(desk, (heroes) => heroes.filter((one) => one !== hero)),
  },
  forms: {
    'player-edit-submit': change<Sent & Row>({
      place: placeOfEdit,
      send({ fields }, desk) {
        const player = editedPlayer(desk);
        const { player: before } = edits(desk);
        const name = fields.text('name').trim();
        if (!player || !before || name === '') return new Problem('tn-edit-name', 'Name required');
        const values = checkCustomValues(desk.tournament, (id) => fields.text(`custom-${id}`));
        if (values instanceof Problem) return values;
        const contactEmail = fields.text('email').trim();
        const isNewEmail = contactEmail !== (before.contactEmail ?? '').trim();
        const changes = { name, roster: player.roster, ...(isNewEmail && { contactEmail }) };
        return submitEditPlayer(desk, before, changes, values);
      },
      failure: ({ data }) => messageIn(data) || errorText(data, 'Could not save changes.'),
      loaded(_, desk, { id, empty }) {
        empty();
        close(desk, id);
      },
    }),
  },
});

function messageIn(data: unknown): string {
  return isRecord(data) ? textOf(data.message) : '';
}

type Values = Record<string, string | number>;

/** What was entered into the tournament's own fields, or what is wrong with it. */
export function checkCustomValues(
  { customFields }: Pick<TournamentRecord, 'customFields'>,
  entered: (id: string) => string,
): Values | Problem {
  const values: Values = {};
  for (const { id, type } of customFields) {
    const text = entered(id).trim();
    const number = /^-?\d{1,9}$/.test(text) ? Number(text) : Number.NaN;
    if (text === '') continue;
    const bounds = customNumberBounds();
    const { min, max } = bounds ?? { min: -Infinity, max: Infinity };
    if (type === 'number' && !isWholeBetween(number, min, max)) {
      const range = bounds ? ` from ${min} to ${max}` : '';
      return new Problem(`custom-${id}`, `Number fields take a whole number${range}.`);
    }
    // Not minus zero.
    values[id] = type === 'number' ? number + 0 : text;
  }
  return values;
}

async function submitEditPlayer(
  desk: Desk,
  { id }: TournamentPlayer,
  changes: object,
  values: Values,
): Promise<ApiResult> {
  const known = desk.tournament;
  const saved = await sendEdit(desk, { path: playerPath(id), known, body: () => changes });
  if (!saved.ok || desk.tournament.customFields.length === 0) return saved;
  const path = `${playerPath(id)}/custom-values`;
  const answer = await sendEdit(desk, { method: 'PUT', path, known, body: () => ({ values }) });
  if (answer.ok) return answer;
  // The rest is saved, and the list shows it.
  void desk.refresh();
  const message = messageIn(answer.data) || 'Saved, but the custom values could not be saved.';
  return { ...answer, data: { message } };
}
