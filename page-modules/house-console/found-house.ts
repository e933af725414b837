/*
 * Draws the form that founds a House and handles its submission. The fields are validated first,
 * and an error text takes the place of the request. A valid form is posted, and the answer counts
 * as a success only if it has an id. The form is then emptied and the console opens the new House
 * by that id.
 */
import { isBusy } from '#modules/kit/frame/changes';
import type { FieldValues } from '#modules/kit/frame/field-values';
import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { pageEvents, type Sent } from '#modules/kit/frame/page-events';
import { textField } from '#modules/kit/pieces/fields';
import { change } from '#modules/organizer-hub/change';
import type { NewHouse } from '#shared/api/houses';
import { HOUSE_TEXT_LIMITS } from '#shared/houses/house-choices';
import { html, type Markup } from '#shared/lib/markup';
import { id, record } from '#shared/lib/reading';
import type { HouseConsole } from './house-console';
import { HOUSE } from './house-desk';
import { emblemColor, houseFields, readHouseFields } from './house-fields';
import type { HouseHost } from './house-host';
import { formBar, houseFieldId, housePanel, submitButton } from './house-pieces';

const DRAFT = 'create';

const FoundAnswer = record({ id });

/** The validated form, or the error text. */
function readNewHouse(fields: FieldValues): NewHouse | string {
  // Both texts are trimmed before they are measured and sent, so " shot " becomes "shot" with 4
  // characters, and a name of spaces counts as empty. The name is checked first, so if both are
  // wrong only its error is returned.
  const [name, tag] = [fields.text('name').trim(), fields.text('tag').trim()];
  const isGiven = (text: string, max: number) => text !== '' && text.length <= max;
  if (!isGiven(name, HOUSE_TEXT_LIMITS.name)) {
    return `Enter a name of 1 to ${HOUSE_TEXT_LIMITS.name} characters.`;
  }
  if (!isGiven(tag, HOUSE_TEXT_LIMITS.tag)) return `Enter a tag of 1 to ${HOUSE_TEXT_LIMITS.tag} characters.`;
  return { name, tag, ...readHouseFields(fields) };
}

const on = pageEvents<HouseConsole>()({
  forms: {
    'house-create': change<Sent & { draft: string; house: string }, HouseConsole>({
      place: HOUSE,
      send({ fields }, { host }) {
        const house = readNewHouse(fields);
        // A string is the error to show, and returning it here means that `found` is never called
        // and nothing is posted.
        return typeof house === 'string' ? house : found(host, house);
      },
      failure: 'Could not create the House',
      reloads: false,
      done(answer, { open }, { empty }) {
        empty();
        // The answer is read a second time here, because `found` passes on the raw answer and not
        // the id it looked for.
        const founded = broughtBy(answer, FoundAnswer);
        if (founded) open(founded.id);
        return 'House created.';
      },
    }),
  },
});

export const foundingEvents = on;

/**
 * Posts the House and replaces the `ok` of the answer, while its other properties are kept. An
 * answer with a success status but no readable id is thereby reported as a failure.
 */
async function found({ api }: HouseHost, house: NewHouse): Promise<ApiResult> {
  const answer = await api('POST', '/groups', house);
  // Without the id in the answer, the new House can't be opened.
  return { ...answer, ok: broughtBy(answer, FoundAnswer) !== null };
}

/** The form to found a House, for hosts without a page of their own for it. */
export function drawFounding(console: HouseConsole): Markup {
  const {
    emblemColor: color,
    visibility,
    joinPolicy,
    description,
  } = houseFields(DRAFT, {
    emblemColor: emblemColor(null),
    visibility: 'PUBLIC',
    joinPolicy: 'REQUEST',
    description: '',
  });
  // The same limits serve as `maxlength` here and in `readNewHouse`. The form has `novalidate`, so
  // the error texts come from `readNewHouse` and not from the browser.
  const entry = (name: 'name' | 'tag') => ({
    name,
    id: houseFieldId(DRAFT, name),
    control: { maxlength: HOUSE_TEXT_LIMITS[name], autocomplete: 'off' },
  });
  return housePanel(
    { title: 'Create a House', key: 'found' },
    html`
      <form class="qlmr-oh-fields"${on.form('house-create', { draft: DRAFT, house: '' })} novalidate>
        <p class="qlmr-oh-fields__wide">
          A House is a community with its own feed, announcements and events. You become its owner.
        </p>
        ${textField({ ...entry('name'), label: 'Name', className: 'qlmr-oh-field is-wide qlmr-oh-fields__wide' })}
        ${textField({
          ...entry('tag'),
          label: 'Tag',
          className: 'qlmr-oh-field',
          hint: html`<span class="qlmr-oh-field__h">${`Up to ${HOUSE_TEXT_LIMITS.tag} characters.`}</span>`,
        })}
        ${color} ${visibility} ${joinPolicy} ${description}
        <div class="qlmr-oh-fields__wide">
          ${formBar(submitButton('Create House', isBusy(console, HOUSE)))}
        </div>
      </form>`,
  );
}
