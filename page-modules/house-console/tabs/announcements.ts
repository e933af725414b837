/*
 * Builds the announcements tab: a form for a new announcement above the posted ones, where an
 * entry being edited is replaced by the same form. Buttons and forms carry the entry's id to the
 * handlers, which call the service and reload the list. `told` holds the loaded entries, both for
 * drawing and as the base for merging edits.
 */
import { cancelEdit, edit, isEdited } from '#modules/house-console/edited-entry';
import {
  type HouseDesk,
  type HouseTab,
  houseChange,
  housePath,
  isChanging,
  sure,
} from '#modules/house-console/house-desk';
import { houseList } from '#modules/house-console/house-list';
import { formBar, houseFieldId, housePanel, submitButton } from '#modules/house-console/house-pieces';
import { sendEdit } from '#modules/kit/frame/edits';
import { broughtBy } from '#modules/kit/frame/host-api';
import { hostRules } from '#modules/kit/frame/host-rules';
import { pageEvents, type Sent } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { checkBox, textArea } from '#modules/kit/pieces/fields';
import { hubChip } from '#modules/organizer-hub/hub-pieces';
import { relativeTimeShort } from '#modules/organizer-hub/hub-texts';
import { type HouseAnnouncement, HouseAnnouncementsAnswer } from '#shared/api/houses';
import { HOUSE_ANNOUNCEMENT_MAX } from '#shared/houses/house-choices';
import { html, type Markup } from '#shared/lib/markup';
import { mergeChanges } from '#shared/lib/merging';
import '#modules/organizer-hub/feed/feed.css';

const on = pageEvents<HouseDesk>()({
  actions: {
    'h-ann-edit': ({ id }: { id: string }, desk) => edit(desk, { kind: 'ann', id }),
    'h-ann-cancel': (_, desk, control) => cancelEdit(desk, control),

    'h-ann-pin': houseChange<{ id: string; pinned: '1' | '0' }>({
      // The button carries the state to change to, not the current one: a pinned entry sends "0".
      // The comparison is needed because "0" is a string and would count as true.
      send: ({ id, pinned }, desk) =>
        desk.host.api('PATCH', housePath(desk, 'announcements', id), { pinned: pinned === '1' }),
      failure: 'Could not change the pin',
      // The arrow function is required: `told` is a const declared further down, so reading
      // `told.load` directly here would throw while the module loads.
      reloads: (desk) => told.load(desk),
    }),

    'h-ann-delete': houseChange<{ id: string }>({
      ask: () => sure('Delete this announcement?', 'Delete'),
      send: ({ id }, desk) => desk.host.api('DELETE', housePath(desk, 'announcements', id)),
      failure: 'Could not delete the announcement',
      reloads: (desk) => told.load(desk),
      done: () => 'Announcement deleted.',
    }),
  },
  forms: {
    'house-ann': houseChange<Sent & { id: string; draft: string; house: string }>({
      send({ id, fields }, desk) {
        const written = { text: fields.text('text').trim(), pinned: fields.isChecked('pinned') };
        // Text of only spaces is trimmed to an empty string and yields this message instead of a
        // request.
        if (!written.text) return 'Write something first.';
        // An empty id comes from the form for a new announcement, and there is nothing to merge
        // with.
        if (!id) return desk.host.api('POST', housePath(desk, 'announcements'), written);
        const find = (all?: readonly HouseAnnouncement[]) => all?.find((one) => one.id === id);
        const known = find(told.items(desk));
        return sendEdit(desk.host, {
          path: housePath(desk, 'announcements', id),
          known,
          newest: async () => find(await told.newest(desk)),
          // Merges three versions: the loaded one, the written one and the newest. If the entry
          // was loaded unpinned and someone pinned it since, `pinned` is false, false and true,
          // which shows that the pin wasn't changed in this form. If the loaded or the newest
          // version is missing, the written one is sent unmerged.
          body: (newest) =>
            known && newest ? mergeChanges(writtenOf(known), written, writtenOf(newest)) : written,
        });
      },
      failure: 'Could not save the announcement',
      done: (_, __, { id }) => (id ? 'Announcement updated.' : 'Announcement posted.'),
      reloads: (desk) => told.load(desk),
      loaded(_, desk, { empty }) {
        empty();
        // Ends editing, so that the entry is drawn as a normal row again.
        edit(desk, null);
      },
    }),
  },
});

/**
 * Reduces a stored entry to the shape that the form submits. The text is trimmed as in `send`;
 * otherwise a stored "Hi " would differ from an untouched "Hi" and look like an edit.
 */
const writtenOf = ({ text, pinned }: HouseAnnouncement) => ({ text: text.trim(), pinned });

function drawForm(desk: HouseDesk, announcement?: HouseAnnouncement): Markup {
  const { id = '', text = '', pinned = false } = announcement ?? {};
  // The form for a new entry stays on the page while another is edited, so each needs its own
  // draft name. Entry 7 gets "ann-edit:7", and its text field the id "qlmr-oh-h-ann-edit-7-text".
  const draft = id ? `ann-edit:${id}` : 'ann-new';
  return html`
    <form class="qlmr-oh-shopform qlmr-oh-stack"${on.form('house-ann', { draft, house: desk.house.id, id })} novalidate>
      ${textArea({
        name: 'text',
        id: houseFieldId(draft, 'text'),
        label: id ? 'Edit announcement' : 'New announcement',
        value: text,
        className: 'qlmr-oh-field is-wide',
        control: { rows: 3, maxlength: HOUSE_ANNOUNCEMENT_MAX, autofocus: id !== '' },
      })}
      ${checkBox({ name: 'pinned', label: 'Pin to the top', checked: pinned, className: 'qlmr-oh-check' })}
      ${formBar(
        id && button('Cancel', { accent: 'cyan', on: on.action('h-ann-cancel') }),
        submitButton(id ? 'Save' : 'Post', isChanging(desk)),
      )}
    </form>`;
}

function drawAnnouncement(desk: HouseDesk, announcement: HouseAnnouncement): Markup {
  const { id, text, pinned, authorDisplayName, createdAt, editedAt } = announcement;
  const small = { size: 'sm', disabled: isChanging(desk) } as const;
  const author = hostRules.displayPlayerName(authorDisplayName ?? '') || 'Someone';
  // Empty parts are dropped before joining, so an entry that was never edited has no separator at
  // the end.
  const byline = [author, relativeTimeShort(createdAt), editedAt && 'edited'].filter(Boolean).join(' · ');
  return html`
    <p class="qlmr-oh-invite__name qlmr-oh-post__body">${text}</p>
    <span class="qlmr-oh-chips qlmr-oh-trow__chips">${pinned && hubChip('Pinned', 'status')} ${hubChip(byline, 'count')}</span>
    <span class="qlmr-oh-invite__actions qlmr-oh-ctas">
      ${button(pinned ? 'Unpin' : 'Pin', { ...small, accent: 'cyan', on: on.action('h-ann-pin', { id, pinned: pinned ? '0' : '1' }) })}
      ${button('Edit', { ...small, accent: 'cyan', on: on.action('h-ann-edit', { id }) })}
      ${button('Delete', { ...small, accent: 'orange', on: on.action('h-ann-delete', { id }) })}
    </span>`;
}

const told = houseList({
  name: 'announcements',
  // Undefined, for an answer without the expected content, makes the list show an error. An empty
  // array is a valid result and shows `noneText`.
  read: (answer) => broughtBy(answer, HouseAnnouncementsAnswer)?.announcements,
  noneText: 'No announcements yet.',
  draw: (desk, items) => html`
    <ul class="qlmr-oh-tlist qlmr-oh-posts">
      ${items.map((item) =>
        isEdited(desk, 'ann', item.id)
          ? html`<li class="qlmr-oh-post" data-key="${item.id}">${drawForm(desk, item)}</li>`
          : html`
              <li class="qlmr-oh-invite qlmr-oh-post" data-key="${item.id}" data-id="${item.id}">
                ${drawAnnouncement(desk, item)}
              </li>`,
      )}
    </ul>`,
});

/**
 * `ensure` rather than `load`, so that returning to the tab doesn't request the list again unless
 * it is missing or marked as outdated. `told.on` is registered too, as it handles the list's "Try
 * again" button.
 */
export const announcements: HouseTab = {
  draw: (desk) => html`
    ${housePanel({ title: 'Announcements', key: 'new' }, drawForm(desk))}
    ${housePanel({ key: 'posted' }, told.draw(desk))}`,
  on: [on, told.on],
  load: told.ensure,
};
