/*
 * Runs the editing of one player at a time, from opening the form to saving it. Starting stores
 * the player's record, the hero actions update an unsaved selection, and submitting checks the
 * fields, then sends the main changes and after them the custom values. Typed text stays in the
 * form; only the record and the heroes are kept here, and `editedPlayer` combines them for both
 * drawing and saving. Cancelling and a successful save both end in `close`, which drops this state
 * and moves the focus to the row's menu button.
 */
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

/**
 * A place for each player keeps the busy state and messages of one edit apart from those of
 * another: id `7` gives `edit 7`.
 */
export const placeOfEdit = ({ id }: Row) => `edit ${id}`;

const edits = kept(() => ({
  /** The latest known record of the player, kept in case another organizer removes them during the edit. */
  player: null as TournamentPlayer | null,
  /** Player id → unsaved selection of heroes. */
  heroes: new Map<string, string[]>(),
}));

/** The player being edited, with the unsaved selection of heroes. */
export function editedPlayer(desk: Desk): TournamentPlayer | null {
  const edit = edits(desk);
  const { player: known, heroes } = edit;
  if (!known) return null;
  // Each call brings the kept record up to date with the desk, so callers that read
  // `edits(desk).player` afterwards get the latest one.
  edit.player = desk.tournament.players.find(({ id }) => id === known.id) ?? known;
  // The unsaved heroes go into a copy, so the kept record still holds the saved roster.
  return { ...edit.player, roster: heroes.get(known.id) ?? edit.player.roster };
}

/** Number of heroes that the form asks for. */
export function heroesToEdit({ formatConfigV2 }: TournamentRecord): number {
  const { heroRule, teamSize, bring } = formatConfigV2;
  // An open rule asks for no heroes. In teams of two each player has one, whatever `bring` says;
  // otherwise `bring` decides, so a `teamSize` of 1 with a `bring` of 3 gives 3.
  if (heroRule === 'open') return 0;
  return teamSize === 2 ? 1 : bring;
}

/**
 * Starts from the selection so far, or from the saved roster on the first change. Does nothing if
 * no player is being edited.
 */
function chooseHeroes(desk: Desk, choose: (heroes: readonly string[]) => string[]): void {
  const player = editedPlayer(desk);
  if (player) edits(desk).heroes.set(player.id, choose(player.roster));
}

function close(desk: Desk, id: string): void {
  const edit = edits(desk);
  edit.heroes.delete(id);
  // If a save finishes after the edit of another player was started, the ids differ and that newer
  // edit stays open.
  if (edit.player?.id === id) edit.player = null;
  leadOn(desk, menuButtonOf(id));
}

export const editPlayerEvents = pageEvents<Desk>()({
  actions: {
    'player-edit-start'({ id }: Row, desk) {
      // An id that is no longer in the list opens no form. Unsaved heroes stay in the map under
      // their player's id, so switching to another player and back without cancelling keeps them.
      edits(desk).player = desk.tournament.players.find((player) => player.id === id) ?? null;
      void loadHeroRoster(desk);
    },
    'player-edit-close'(row: Row, desk, control) {
      // The form is found through the button's panel, so it is cleared before `close` redraws
      // without that panel.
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
        // This call has to come first, because it refreshes the record that the next line reads as
        // `before`.
        const player = editedPlayer(desk);
        const { player: before } = edits(desk);
        const name = fields.text('name').trim();
        if (!player || !before || name === '') return new Problem('tn-edit-name', 'Name required');
        const values = checkCustomValues(desk.tournament, (id) => fields.text(`custom-${id}`));
        if (values instanceof Problem) return values;
        const contactEmail = fields.text('email').trim();
        // Both sides are trimmed and a missing address counts as empty, so an untouched field
        // leaves `contactEmail` out of the body. Clearing the field sends an empty string.
        const isNewEmail = contactEmail !== (before.contactEmail ?? '').trim();
        const changes = { name, roster: player.roster, ...(isNewEmail && { contactEmail }) };
        return submitEditPlayer(desk, before, changes, values);
      },
      // A message in the answer comes first. That is also how the text of a half-finished save
      // from `submitEditPlayer` reaches the form.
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

/** Returns the values typed into the custom fields, or a `Problem` if one is invalid. */
export function checkCustomValues(
  { customFields }: Pick<TournamentRecord, 'customFields'>,
  entered: (id: string) => string,
): Values | Problem {
  const values: Values = {};
  for (const { id, type } of customFields) {
    const text = entered(id).trim();
    // Accepts one to nine digits with an optional minus: `-12` gives -12, while `1.5`, `1e3` and a
    // number of ten digits give NaN, which a number field then rejects.
    const number = /^-?\d{1,9}$/.test(text) ? Number(text) : Number.NaN;
    // An empty field is skipped rather than rejected, so no custom field is mandatory here.
    if (text === '') continue;
    const bounds = customNumberBounds();
    // Without bounds the pattern above is the only limit, and the message then names no range.
    const { min, max } = bounds ?? { min: -Infinity, max: Infinity };
    if (type === 'number' && !isWholeBetween(number, min, max)) {
      const range = bounds ? ` from ${min} to ${max}` : '';
      return new Problem(`custom-${id}`, `Number fields take a whole number${range}.`);
    }
    // Turns -0 into 0.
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
  // Taken once before the first request, so that both edits refer to the same state even if
  // `desk.tournament` is replaced in between.
  const known = desk.tournament;
  const saved = await sendEdit(desk, { path: playerPath(id), known, body: () => changes });
  // The custom values need a second request, which is made only if the first succeeded and the
  // tournament has such fields.
  if (!saved.ok || desk.tournament.customFields.length === 0) return saved;
  const path = `${playerPath(id)}/custom-values`;
  const answer = await sendEdit(desk, { method: 'PUT', path, known, body: () => ({ values }) });
  if (answer.ok) return answer;
  // The first request succeeded: reload the list to show its changes.
  void desk.refresh();
  // `messageIn` finds this text again in `failure`. The spread below keeps `ok` false, so the
  // change still counts as failed although its first half was saved.
  const message = messageIn(answer.data) || 'Saved, but the custom values could not be saved.';
  return { ...answer, data: { message } };
}
