/*
 * Builds the events tab: a form to create an event above the planned ones, where an event being
 * edited is replaced by the same form. Submitted fields stay strings until the shared validation
 * turns them into a payload, and edits are merged with the newest version while still in that
 * form. `planned` holds the loaded events; it is declared after the handlers, which therefore
 * reach it only through functions that run later.
 */
import { cancelEdit, edit, isEdited } from '#modules/house-console/edited-entry';
import {
  type HouseDesk,
  type HouseTab,
  houseAllows,
  houseChange,
  housePath,
  isChanging,
  sure,
} from '#modules/house-console/house-desk';
import { houseList } from '#modules/house-console/house-list';
import { formBar, houseFieldId, housePanel, submitButton } from '#modules/house-console/house-pieces';
import { pictureUpload } from '#modules/house-console/image-picker';
import { sendEdit } from '#modules/kit/frame/edits';
import { broughtBy } from '#modules/kit/frame/host-api';
import { pageEvents, type Sent } from '#modules/kit/frame/page-events';
import { Problem } from '#modules/kit/frame/problem';
import { button } from '#modules/kit/pieces/button';
import { selectField, textField } from '#modules/kit/pieces/fields';
import { icon } from '#modules/kit/pieces/icon';
import { pictureButton } from '#modules/kit/pieces/picture-button';
import { hubChip } from '#modules/organizer-hub/hub-pieces';
import { formatCount, formatHubWhen } from '#modules/organizer-hub/hub-texts';
import { type HouseEvent, HouseEventsAnswer } from '#shared/api/houses';
import { type HouseEventForm, NEW_HOUSE_EVENT, validateHouseEventForm } from '#shared/houses/event-form';
import { HOUSE_EVENT_LIMITS, HOUSE_EVENT_TYPES, houseEventTypeLabel } from '#shared/houses/house-choices';
import { html, type Markup } from '#shared/lib/markup';
import { mergeChanges } from '#shared/lib/merging';
import { dateTimeField } from '#shared/times/wall-times';
import { viewerTimeZone } from '#shared/times/zones';

/** Sent when an event is edited, so that emptied fields are cleared on the service. */
const EMPTIED = { endsAt: null, location: null, maxPlayers: null };

const on = pageEvents<HouseDesk>()({
  actions: {
    'h-ev-edit': ({ id }: { id: string }, desk) => edit(desk, { kind: 'ev', id }),
    'h-ev-cancel': (_, desk, control) => cancelEdit(desk, control),

    'h-ev-delete': houseChange<{ id: string; name: string }>({
      ask: ({ name }) =>
        sure(`Delete the event "${name || 'this event'}"? Its registrations are deleted with it.`, 'Delete'),
      send: ({ id }, desk) => desk.host.api('DELETE', housePath(desk, 'events', id)),
      failure: 'Could not delete the event',
      reloads: (desk) => planned.load(desk),
      done: () => 'Event deleted.',
    }),
  },
  forms: {
    'house-event': houseChange<Sent & { id: string; draft: string; house: string }>({
      send({ id, fields }, desk) {
        const entered = {
          name: fields.text('name'),
          type: fields.text('type'),
          startsAt: fields.text('startsAt'),
          endsAt: fields.text('endsAt'),
          location: fields.text('location'),
          maxPlayers: fields.text('maxPlayers'),
        };
        // Checked before the id is looked at, so neither a new nor an edited event is sent with an
        // error that validation finds. After the return below, `payload` is set.
        const { error, payload } = validateHouseEventForm(entered);
        if (error !== undefined) return error;
        if (!id) return desk.host.api('POST', housePath(desk, 'events'), payload);
        const find = (all?: readonly HouseEvent[]) => all?.find((one) => one.id === id);
        const known = find(planned.items(desk));
        return sendEdit(desk.host, {
          path: housePath(desk, 'events', id),
          known,
          // Undefined if the list doesn't arrive in time or no longer has the event; `body` then
          // uses the form as entered.
          newest: async () => find(await planned.newest(desk)),
          body(newest) {
            // `formOf` gives the stored versions the same string fields as `entered`, so the three
            // can be compared field by field.
            const form = known && newest ? mergeChanges(formOf(known), entered, formOf(newest)) : entered;
            // Validated a second time because a merge can combine values that were never checked
            // together: a start of 19:30 entered here could meet an end that someone else has just
            // moved to 19:00.
            const merged = validateHouseEventForm(form);
            // The nulls come first so that the payload overrides them. If it holds only a limit of
            // 20 players from these three fields, the body has `maxPlayers` 20, while `endsAt` and
            // `location` stay null. A new event is posted without these nulls, having nothing to
            // clear.
            return merged.payload ? { ...EMPTIED, ...merged.payload } : new Problem('', merged.error);
          },
        });
      },
      failure: 'Could not save the event',
      done: (_, __, { id }) => (id ? 'Event updated.' : 'Event created.'),
      reloads: (desk) => planned.load(desk),
      loaded(_, desk, { empty }) {
        empty();
        // Closes the edit form, so that the event is drawn as a row again.
        edit(desk, null);
      },
    }),
  },
  changes: {
    'h-ev-upload': pictureUpload<{ id: string }>({
      // For event 7 the upload path ends in "?kind=event&eventId=7".
      query: ({ id }) => ({ kind: 'event', eventId: id }),
      failure: 'Could not upload the event image',
      done: 'Event image updated.',
      // Uploads don't reload the list, so the new URL is put into the loaded event here. Without
      // this, the row would keep its old picture until the next load.
      show: (desk, imageUrl, { id }) =>
        planned.change(desk, (item) => (item.id === id ? { ...item, imageUrl } : item)),
    }),
  },
});

/**
 * Turns a stored event into the strings that the inputs hold. It fills the edit form and also
 * prepares both stored versions for merging, so a time that nobody changed has to come out the
 * same each time; that is why all of them use the viewer's time zone. A limit of null or 0 becomes
 * an empty field.
 */
function formOf({ name, type, startsAt, endsAt, location, maxPlayers }: HouseEvent): HouseEventForm {
  return {
    name,
    type,
    startsAt: dateTimeField(startsAt, viewerTimeZone()),
    endsAt: dateTimeField(endsAt, viewerTimeZone()),
    location: location ?? '',
    maxPlayers: maxPlayers ? String(maxPlayers) : '',
  };
}

/** Adds an event type that this version of the client doesn't know. */
function typesWith(type: string): readonly { value: string; label: string }[] {
  // If an event has the type "GALA" and the shared list lacks it, an option with "GALA" as value
  // and label is added. Otherwise the select couldn't show the stored type, and saving another
  // field could change it. The empty type counts as known, so it adds no blank option.
  const isKnown = type === '' || HOUSE_EVENT_TYPES.some(({ value }) => value === type);
  return isKnown ? HOUSE_EVENT_TYPES : [...HOUSE_EVENT_TYPES, { value: type, label: type }];
}

function drawForm(desk: HouseDesk, event?: HouseEvent): Markup {
  // An empty id means a new event. It also decides the autofocus: the form to create an event is
  // on the page during an edit too, so only the edit form asks for the focus.
  const id = event?.id ?? '';
  const draft = id ? `ev-edit:${id}` : 'ev-new';
  const form = event ? formOf(event) : NEW_HOUSE_EVENT;
  // Calls spread this first, so that properties after it win, as the wide `className` of the name
  // field does.
  const entry = (name: keyof HouseEventForm, label: string) => ({
    name,
    label,
    id: houseFieldId(draft, name),
    value: form[name],
    className: 'qlmr-oh-field',
  });
  return html`
    <form class="qlmr-oh-shopform qlmr-oh-fields"${on.form('house-event', { draft, house: desk.house.id, id })} novalidate>
      ${textField({
        ...entry('name', 'Event name'),
        className: 'qlmr-oh-field is-wide qlmr-oh-fields__wide',
        control: { maxlength: HOUSE_EVENT_LIMITS.name, autofocus: id !== '', autocomplete: 'off' },
      })}
      ${selectField({ ...entry('type', 'Type'), options: typesWith(form.type) })}
      ${textField({ ...entry('startsAt', 'Starts'), type: 'datetime-local' })}
      ${textField({ ...entry('endsAt', 'Ends (optional)'), type: 'datetime-local' })}
      ${textField({
        ...entry('location', 'Location (optional)'),
        control: { maxlength: HOUSE_EVENT_LIMITS.location, autocomplete: 'off' },
      })}
      ${textField({
        ...entry('maxPlayers', 'Max players (optional)'),
        type: 'number',
        control: { min: 1, step: 1, inputmode: 'numeric' },
      })}
      <div class="qlmr-oh-fields__wide">
        ${formBar(
          id && button('Cancel', { accent: 'cyan', on: on.action('h-ev-cancel') }),
          submitButton(id ? 'Save' : 'Create event', isChanging(desk)),
        )}
      </div>
    </form>`;
}

function drawEvent(desk: HouseDesk, event: HouseEvent): Markup {
  const { id, name, type, startsAt, location, registrationCount, maxPlayers, imageUrl } = event;
  const small = { size: 'sm', disabled: isChanging(desk) } as const;
  // The image is drawn from the resolved URL, but the button's label depends on the stored
  // `imageUrl`. If a stored URL can't be resolved, the row shows the calendar icon and still
  // offers "Change image".
  const picture = desk.host.picture(imageUrl);
  // With 12 registrations and a limit of 40 the chip reads "12 / 40 registered"; without a limit,
  // "12 registered".
  const seats = maxPlayers ? ` / ${maxPlayers}` : '';
  // Two separate permissions control the buttons: `events.image` for the picture, which also needs
  // a host that can upload, and `events.manage` for editing and deleting. Someone may therefore
  // see one group without the other.
  return html`
    <span class="qlmr-oh-evrow__thumb">
      ${picture ? html`<img src="${picture}" alt="" loading="lazy" data-key="${picture}" data-may-fail>` : icon('calendar')}
    </span>
    <div class="qlmr-oh-evrow__text">
      <span class="qlmr-oh-invite__name">${name}</span>
      <span class="qlmr-oh-chips qlmr-oh-trow__chips">
        ${hubChip(houseEventTypeLabel(type), 'role')}
        ${hubChip(formatHubWhen(startsAt), 'count')}
        ${hubChip(location ?? '', 'count')}
        ${hubChip(`${formatCount(registrationCount)}${seats} registered`, 'count')}
      </span>
    </div>
    <span class="qlmr-oh-invite__actions qlmr-oh-ctas" role="group" aria-label="${name}">
      ${
        houseAllows(desk, 'events.image') &&
        desk.host.canUpload &&
        html`<span>${pictureButton(imageUrl ? 'Change image' : 'Add image', {
          ...small,
          accent: 'cyan',
          className: 'qlmr-oh-upload',
          on: on.change('h-ev-upload', { id }),
        })}</span>`
      }
      ${
        houseAllows(desk, 'events.manage') &&
        html`
          ${button('Edit', { ...small, accent: 'cyan', on: on.action('h-ev-edit', { id }) })}
          ${button('Delete', { ...small, accent: 'orange', on: on.action('h-ev-delete', { id, name }) })}`
      }
    </span>`;
}

const planned = houseList({
  name: 'events',
  // Undefined marks the load as failed and leaves the old events in place, whereas an empty array
  // replaces them.
  read: (answer) => broughtBy(answer, HouseEventsAnswer)?.events,
  noneText: 'No events yet.',
  draw: (desk, items) => html`
    <ul class="qlmr-oh-tlist">
      ${items.map((item) =>
        isEdited(desk, 'ev', item.id)
          ? html`<li class="qlmr-oh-editedevent" data-key="${item.id}">${drawForm(desk, item)}</li>`
          : html`
              <li class="qlmr-oh-invite qlmr-oh-evrow" data-key="${item.id}" data-id="${item.id}">
                ${drawEvent(desk, item)}
              </li>`,
      )}
    </ul>`,
});

/**
 * The keys tell the two panels apart, since the second has no title. `planned.on` has to be
 * registered beside `on`, or a failed load couldn't be retried from its button.
 */
export const events: HouseTab = {
  draw: (desk) => html`
    ${housePanel({ title: 'Create event', key: 'new' }, drawForm(desk))}
    ${housePanel({ key: 'planned' }, planned.draw(desk))}`,
  on: [on, planned.on],
  load: planned.ensure,
};
