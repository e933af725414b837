/*
 * Founds a House from a form and opens it in the console. `drawFounding` draws the form, and
 * submitting it runs the `found` change, which checks the fields, posts the House and passes the
 * new id to the console's `open`. A missing name or tag ends that path before anything is sent.
 */
import type { NewHouse } from '#shared/api/houses';
import { HOUSE_TEXT_LIMITS } from '#shared/houses/house-choices';
import { change } from '#shared/hub-ui/change';
import { html, type Markup } from '#shared/lib/markup';
import { id, record } from '#shared/lib/reading';
import { button, buttonRow } from '#shared/ui/kit/button';
import { textField } from '#shared/ui/kit/fields';
import { panel } from '#shared/ui/kit/panel';
import { isBusy, outcome } from '#shared/ui/page-module/changes';
import type { FieldValues } from '#shared/ui/page-module/field-values';
import { type ApiResult, broughtBy } from '#shared/ui/page-module/host-api';
import { pageEvents, type Sent } from '#shared/ui/page-module/page-events';
import { Problem } from '#shared/ui/page-module/problem';
import type { HouseConsole } from './house-console';
import { emblemColor, houseFields, readHouseFields } from './house-fields';
import type { HouseHost } from './house-host';

/**
 * The change, its message and the busy state of the submit button meet under this key, so all
 * three have to use the same one.
 */
const FOUND = 'found';

/**
 * Read twice from the same answer: in `found` to decide whether founding worked, and in `done` to
 * learn which House to open.
 */
const FoundAnswer = record({ id });

/** The new house, or what is still missing. */
function readNewHouse(fields: FieldValues): NewHouse | Problem {
  // Trimmed before the check, so a name of nothing but spaces counts as empty and spaces at the
  // ends don't count towards the limit.
  const [name, tag] = [fields.text('name').trim(), fields.text('tag').trim()];
  const isGiven = (text: string, max: number) => text !== '' && text.length <= max;
  if (!isGiven(name, HOUSE_TEXT_LIMITS.name)) {
    return new Problem('name', `Enter a name of 1 to ${HOUSE_TEXT_LIMITS.name} characters.`);
  }
  // The name is checked before the tag, so when both are missing only the name is reported.
  if (!isGiven(tag, HOUSE_TEXT_LIMITS.tag))
    return new Problem('tag', `Enter a tag of 1 to ${HOUSE_TEXT_LIMITS.tag} characters.`);
  return { name, tag, ...readHouseFields(fields) };
}

const on = pageEvents<HouseConsole>()({
  forms: {
    found: change<Sent, HouseConsole>({
      place: FOUND,
      send({ fields }, { host }) {
        const house = readNewHouse(fields);
        // A `Problem` is handed back in place of a request, so nothing is posted until both texts
        // pass.
        return house instanceof Problem ? house : found(host, house);
      },
      failure: 'Could not create the House',
      reloads: false,
      done(answer, { open }, { empty }) {
        empty();
        // The id could already be read when `found` set `ok`; the check here covers the null that
        // `broughtBy` may return.
        const founded = broughtBy(answer, FoundAnswer);
        if (founded) open(founded.id);
      },
    }),
  },
});

export const foundingEvents = on;

/**
 * Replaces the `ok` of the answer by whether an id could be read, so a reply without one counts as
 * failed even if the service took the request.
 */
async function found({ api }: HouseHost, house: NewHouse): Promise<ApiResult> {
  const answer = await api('POST', '/groups', house);
  // Without its id it can't be opened.
  return { ...answer, ok: broughtBy(answer, FoundAnswer) !== null };
}

/** For hosts that have no page of their own to found a house. */
export function drawFounding(console: HouseConsole): Markup {
  // The colour field is renamed because a local `emblemColor` would hide the imported function
  // called below, and that call would then throw before the constant has its value.
  const {
    emblemColor: color,
    visibility,
    joinPolicy,
    description,
  } = houseFields({
    emblemColor: emblemColor(null),
    visibility: 'PUBLIC',
    joinPolicy: 'REQUEST',
    description: '',
  });
  // `novalidate` keeps the browser's own checks from stopping the submit, so `readNewHouse`
  // decides and its messages are the ones shown.
  return panel(
    { title: 'Create a House', key: 'found' },
    html`
      <form class="qlmr-oh-fields"${on.form('found')} data-draft="found" novalidate>
        <p class="qlmr-oh-fields__wide">
          A House is a community with its own feed, announcements and events. You become its owner.
        </p>
        ${textField({
          name: 'name',
          label: 'Name',
          className: 'qlmr-oh-fields__wide',
          control: { maxlength: HOUSE_TEXT_LIMITS.name, autocomplete: 'off' },
        })}
        ${textField({
          name: 'tag',
          label: 'Tag',
          hint: `Up to ${HOUSE_TEXT_LIMITS.tag} characters.`,
          control: { maxlength: HOUSE_TEXT_LIMITS.tag, autocomplete: 'off' },
        })}
        ${color} ${visibility} ${joinPolicy} ${description}
        <div class="qlmr-oh-stack qlmr-oh-fields__wide">
          ${outcome(console, FOUND)}
          ${buttonRow(button('Create House', { look: 'primary', submits: true, disabled: isBusy(console, FOUND) }))}
        </div>
      </form>`,
  );
}
