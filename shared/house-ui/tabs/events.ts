/*
 * Lets the staff create, edit and delete events and give them pictures. `planned` holds the loaded
 * events and `edited` the one that shows as a form, both kept per desk. Saving and deleting fetch
 * the list anew, while an uploaded picture only changes the address in the loaded entry. One form
 * serves new and existing events: an empty id means a new one, and the id is also part of the
 * field ids that validation messages point to.
 */
import { type HouseEvent, HouseEventsAnswer } from '#shared/api/houses';
import { deletedMeanwhile, editedEntry } from '#shared/house-ui/edited-entry';
import {
  formPlace,
  type HouseDesk,
  type HouseTab,
  houseAllows,
  houseChange,
  housePath,
  isChanging,
  sure,
} from '#shared/house-ui/house-desk';
import { houseList } from '#shared/house-ui/house-list';
import { imagePicker } from '#shared/house-ui/image-picker';
import { type HouseEventForm, NEW_HOUSE_EVENT, validateHouseEventForm } from '#shared/houses/event-form';
import { HOUSE_EVENT_LIMITS, HOUSE_EVENT_TYPES, houseEventTypeLabel } from '#shared/houses/house-choices';
import { hubChip } from '#shared/hub-ui/hub-pieces';
import { formatCount, formatHubWhen } from '#shared/hub-ui/hub-texts';
import { html, type Markup } from '#shared/lib/markup';
import { dateTimeField } from '#shared/times/wall-times';
import { viewerTimeZone } from '#shared/times/zones';
import { button, buttonRow } from '#shared/ui/kit/button';
import { selectField, textField } from '#shared/ui/kit/fields';
import { icon } from '#shared/ui/kit/icon';
import { panel } from '#shared/ui/kit/panel';
import { row } from '#shared/ui/kit/row';
import { outcome } from '#shared/ui/page-module/changes';
import { broughtBy } from '#shared/ui/page-module/host-api';
import { pageEvents, type Sent } from '#shared/ui/page-module/page-events';
import { Problem } from '#shared/ui/page-module/problem';

const edited = editedEntry<HouseEvent>();
/**
 * An upload reloads nothing, so the new address is written into the loaded event here. `planned`
 * is declared further down, which works because this function runs only after an upload.
 */
const pictures = imagePicker((desk, { event }, imageUrl) =>
  planned.change(desk, (item) => (item.id === event ? { ...item, imageUrl } : item)),
);

/** What an event that has them loses when their fields are emptied. */
const EMPTIED = { endsAt: null, location: null, maxPlayers: null };

const on = pageEvents<HouseDesk>()({
  actions: {
    edit({ id }: { id: string }, desk) {
      // Takes the entry as it was loaded last, together with its place in the list, so it can be
      // put back there if it disappears.
      edited.open(desk, planned.items(desk), id);
    },

    cancel(_, desk, control) {
      // Drops what was typed by going back to the drawn values, then closes the form without a
      // request.
      control.closest('form')?.reset();
      edited.close(desk);
    },

    delete: houseChange<{ id: string; name: string }>({
      ask: ({ name }) =>
        sure(`Delete the event "${name || 'this event'}"? Its registrations are deleted with it.`, 'Delete'),
      send: ({ id }, desk) => desk.host.api('DELETE', housePath(desk, 'events', id)),
      failure: 'Could not delete the event',
      reloads: (desk) => planned.load(desk),
      done: () => 'Event deleted.',
    }),
  },
  forms: {
    save: houseChange<Sent & { id: string }>({
      saidIn: formPlace,
      send({ id, fields }, desk) {
        // The fields go in as plain text, and what is sent is the payload that comes back, not the
        // texts themselves.
        const { error, field, payload } = validateHouseEventForm({
          name: fields.text('name'),
          type: fields.text('type'),
          startsAt: fields.text('startsAt'),
          endsAt: fields.text('endsAt'),
          location: fields.text('location'),
          maxPlayers: fields.text('maxPlayers'),
        });
        // Builds the id the same way as `drawForm`, so the message finds its field: a bad name is
        // reported at `event--name` for a new event and at `event-7-name` for event "7".
        if (error !== undefined) return new Problem(fieldId(id, field), error);
        // A new event has nothing to clear, so the payload goes out without the nulls of
        // `EMPTIED`.
        if (!id) return desk.host.api('POST', housePath(desk, 'events'), payload);
        // The order of the spreads matters. A payload without a location sends `location: null`
        // and clears the old one, while a payload with "Hall" overrides the null. The other way
        // round, the nulls would wipe what was entered.
        return desk.host.api('PATCH', housePath(desk, 'events', id), { ...EMPTIED, ...payload });
      },
      failure: 'Could not save the event',
      reloads: (desk) => planned.load(desk),
      done(_, desk, { id, empty }) {
        empty();
        // After creating an event the id is "", which matches no entry, so a form open for an
        // existing event stays open.
        edited.close(desk, id);
        return id ? 'Event updated.' : 'Event created.';
      },
    }),
  },
});

/** Several events may have their forms open. */
const fieldId = (id: string, name: keyof HouseEventForm) => `event-${id}-${name}`;

/**
 * Turns a loaded event into the texts its inputs show. Times are given in the viewer's time zone,
 * and a player limit of null or 0 becomes an empty field, while 12 becomes "12".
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

/** Events may be of a type that is newer than this client. */
function typesWith(type: string): readonly { value: string; label: string }[] {
  // An empty type adds no option. A type missing from the list is added at the end with its raw
  // value as label, since the select would otherwise have no option for the event's present value.
  const isKnown = type === '' || HOUSE_EVENT_TYPES.some(({ value }) => value === type);
  return isKnown ? HOUSE_EVENT_TYPES : [...HOUSE_EVENT_TYPES, { value: type, label: type }];
}

function drawForm(desk: HouseDesk, event?: HouseEvent): Markup {
  const id = event?.id ?? '';
  const form = event ? formOf(event) : NEW_HOUSE_EVENT;
  // Asks the loaded list, which lacks the entry that `keptIn` puts back. A missing entry therefore
  // means the event was deleted elsewhere: the notice appears and Save goes, but the typed values
  // stay. For a new event this is undefined, so its button remains.
  const isGone = event && !planned.items(desk).some((item) => item.id === id);
  // Ties one key of the form to a field's name, id and value. The `save` handler reads the field
  // by that name and a `Problem` points to that id, so a renamed key has to change there too.
  const entry = (name: keyof HouseEventForm, label: string) => ({
    name,
    label,
    id: fieldId(id, name),
    value: form[name],
  });
  // `novalidate` means that `min` and `step` shape the number input but don't stop a submit;
  // `validateHouseEventForm` has the say.
  return html`
    <form class="qlmr-oh-fields"${on.form('save', { id })} data-draft="event-${id}" novalidate>
      ${textField({
        ...entry('name', 'Event name'),
        className: 'qlmr-oh-fields__wide',
        control: { maxlength: HOUSE_EVENT_LIMITS.name, autofocus: id !== '' },
      })}
      ${selectField({ ...entry('type', 'Type'), options: typesWith(form.type) })}
      ${textField({ ...entry('startsAt', 'Starts'), type: 'datetime-local' })}
      ${textField({ ...entry('endsAt', 'Ends (optional)'), type: 'datetime-local' })}
      ${textField({
        ...entry('location', 'Location (optional)'),
        control: { maxlength: HOUSE_EVENT_LIMITS.location },
      })}
      ${textField({
        ...entry('maxPlayers', 'Max players (optional)'),
        type: 'number',
        control: { min: 1, step: 1, inputmode: 'numeric' },
      })}
      <div class="qlmr-oh-stack qlmr-oh-fields__wide">
        ${isGone && deletedMeanwhile}
        ${outcome(desk, formPlace({ id }))}
        ${buttonRow(
          id && button('Cancel', { look: 'ghost', on: on.action('cancel') }),
          !isGone &&
            button(id ? 'Save' : 'Create event', {
              look: 'primary',
              submits: true,
              disabled: isChanging(desk),
            }),
        )}
      </div>
    </form>`;
}

function drawEvent(desk: HouseDesk, event: HouseEvent): Markup {
  const { id, name, type, startsAt, location, registrationCount, maxPlayers, imageUrl } = event;
  const disabled = isChanging(desk);
  // A limit of null or 0 counts as none: 5 registrations read "5 / 20 registered" with a limit of
  // 20 and "5 registered" without one.
  const seats = maxPlayers ? ` / ${maxPlayers}` : '';
  // The calendar icon stands in when the host gives no picture for the address. The image button
  // needs the `events.image` right here and, inside `pictures.draw`, a host that can upload.
  return row({
    key: id,
    thumb: desk.host.picture(imageUrl),
    icon: !desk.host.picture(imageUrl) && icon('calendar'),
    title: name,
    badges: html`
      ${hubChip(houseEventTypeLabel(type), 'role')}
      ${hubChip(formatHubWhen(startsAt), 'count')}
      ${hubChip(location ?? '', 'count')}
      ${hubChip(`${formatCount(registrationCount)}${seats} registered`, 'count')}`,
    action: html`
      ${houseAllows(desk, 'events.image') && pictures.draw(desk, { kind: 'event', event: id }, imageUrl ? 'Change image' : 'Add image')}
      ${button('Edit', { size: 'sm', disabled, on: on.action('edit', { id }) })}
      ${button('Delete', { size: 'sm', accent: 'red', disabled, on: on.action('delete', { id, name }) })}`,
  });
}

const planned = houseList({
  name: 'events',
  // Undefined when the answer brings no events; the entries loaded before then stay in view.
  read: (answer) => broughtBy(answer, HouseEventsAnswer)?.events,
  noneText: 'No events yet.',
  keep: edited.keptIn,
  // The edited entry swaps its row for the form at the same place in the list, and the others keep
  // their rows.
  draw: (desk, items) =>
    html`${items.map((item) =>
      edited.is(desk, item)
        ? html`<div class="qlmr-oh-editedevent" data-key="${item.id}">${drawForm(desk, item)}</div>`
        : drawEvent(desk, item),
    )}`,
});

/** What the members do together. */
export const events: HouseTab = {
  // The create form has no event and so the id "". Its field ids, such as `event--name`, can't
  // clash with those of an entry edited below it at the same time.
  draw: (desk) => html`
    ${panel({ title: 'Create event', key: 'new' }, drawForm(desk))}
    ${panel({ title: 'Upcoming events', key: 'planned' }, planned.draw(desk))}`,
  on: [on, pictures.on, planned.on],
  enter: planned.load,
  follow: planned.load,
};
