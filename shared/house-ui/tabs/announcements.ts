/*
 * Lets the staff post, edit, pin and delete announcements. `told` holds the loaded list and
 * `edited` the entry that shows as a form, both kept per desk. Saving, pinning and deleting send a
 * request and name `told.load` as their reload, so entries change by being fetched anew and not by
 * local edits. One form serves new and existing announcements, and an empty id marks a new one.
 */
import { displayPlayerName } from '#shared/account/player-names';
import {
  type AnnouncementChanges,
  type HouseAnnouncement,
  HouseAnnouncementsAnswer,
} from '#shared/api/houses';
import { deletedMeanwhile, editedEntry } from '#shared/house-ui/edited-entry';
import {
  formPlace,
  type HouseDesk,
  type HouseTab,
  houseChange,
  housePath,
  isChanging,
  sure,
} from '#shared/house-ui/house-desk';
import { houseList } from '#shared/house-ui/house-list';
import { HOUSE_ANNOUNCEMENT_MAX } from '#shared/houses/house-choices';
import { hubChip } from '#shared/hub-ui/hub-pieces';
import { relativeTimeShort } from '#shared/hub-ui/hub-texts';
import { html, type Markup } from '#shared/lib/markup';
import { button, buttonRow } from '#shared/ui/kit/button';
import { checkBox, textArea } from '#shared/ui/kit/fields';
import { panel } from '#shared/ui/kit/panel';
import { outcome } from '#shared/ui/page-module/changes';
import { broughtBy } from '#shared/ui/page-module/host-api';
import { pageEvents, type Sent } from '#shared/ui/page-module/page-events';
import { Problem } from '#shared/ui/page-module/problem';
import '#shared/hub-ui/feed/feed.css';

/**
 * Has to stand before `told`, which reads `edited.keptIn` while it is being built.
 */
const edited = editedEntry<HouseAnnouncement>();

const on = pageEvents<HouseDesk>()({
  actions: {
    edit({ id }: { id: string }, desk) {
      // Looks the entry up in what was loaded last; an id that isn't there opens no form.
      edited.open(desk, told.items(desk), id);
    },

    cancel(_, desk, control) {
      // Puts the fields back to the values they were drawn with before the form closes. Nothing is
      // sent.
      control.closest('form')?.reset();
      edited.close(desk);
    },

    pin: houseChange<{ id: string; to: 'on' | 'off' }>({
      // Sends the wanted state and not a toggle, so the same press sent twice asks for the same
      // thing. The request carries no text.
      send: ({ id, to }, desk) => send(desk, id, { pinned: to === 'on' }),
      failure: 'Could not change the pin',
      // Wrapped in a function because `told` is declared further down and has no value yet when
      // this object is built.
      reloads: (desk) => told.load(desk),
    }),

    delete: houseChange<{ id: string }>({
      ask: () => sure('Delete this announcement?', 'Delete'),
      send: ({ id }, desk) => desk.host.api('DELETE', housePath(desk, 'announcements', id)),
      failure: 'Could not delete the announcement',
      reloads: (desk) => told.load(desk),
      done: () => 'Announcement deleted.',
    }),
  },
  forms: {
    save: houseChange<Sent & { id: string }>({
      saidIn: formPlace,
      send({ id, fields }, desk) {
        const entered = { text: fields.text('text').trim(), pinned: fields.isChecked('pinned') };
        // Text of nothing but spaces ends here without a request. The `Problem` names the id that
        // `drawForm` gives the text area, so the two patterns must stay alike.
        if (!entered.text) return new Problem(`announcement-${id}`, 'Write something first.');
        return send(desk, id, entered);
      },
      failure: 'Could not save the announcement',
      reloads: (desk) => told.load(desk),
      done(_, desk, { id, empty }) {
        empty();
        // For a new announcement the id is "", which is not undefined and matches no entry, so
        // posting leaves a form that is open for another entry alone.
        edited.close(desk, id);
        return id ? 'Announcement updated.' : 'Announcement posted.';
      },
    }),
  },
});

/** Without an id it is a new one. */
function send(desk: HouseDesk, id: string, changes: AnnouncementChanges) {
  return id
    ? desk.host.api('PATCH', housePath(desk, 'announcements', id), changes)
    : desk.host.api('POST', housePath(desk, 'announcements'), changes);
}

/**
 * Without an announcement the defaults give a blank form with the id "", and that empty id decides
 * the label, the focus, the button text and whether there is a Cancel button.
 */
function drawForm(desk: HouseDesk, announcement?: HouseAnnouncement): Markup {
  const { id = '', text = '', pinned = false } = announcement ?? {};
  // `told.items` gives the loaded entries without the one that `keptIn` puts back, so an entry
  // missing there is gone from the service's list. The form then loses its Save button and keeps
  // Cancel, so what was typed can still be copied.
  const isGone = announcement && !told.items(desk).some((item) => item.id === id);
  return html`
    <form class="qlmr-oh-stack"${on.form('save', { id })} data-draft="announcement-${id}">
      ${textArea({
        name: 'text',
        id: `announcement-${id}`,
        label: id ? 'Edit announcement' : 'New announcement',
        value: text,
        control: { rows: 3, maxlength: HOUSE_ANNOUNCEMENT_MAX, autofocus: id !== '' },
      })}
      ${checkBox({ name: 'pinned', label: 'Pin to the top', checked: pinned })}
      ${isGone && deletedMeanwhile}
      ${outcome(desk, formPlace({ id }))}
      ${buttonRow(
        id && button('Cancel', { look: 'ghost', on: on.action('cancel') }),
        !isGone &&
          button(id ? 'Save' : 'Post', { look: 'primary', submits: true, disabled: isChanging(desk) }),
      )}
    </form>`;
}

function drawAnnouncement(desk: HouseDesk, announcement: HouseAnnouncement): Markup {
  const { id, text, pinned, authorDisplayName, createdAt, editedAt } = announcement;
  // One state for the whole desk, so a running change disables the buttons of every entry.
  const disabled = isChanging(desk);
  const author = displayPlayerName(authorDisplayName ?? '') || 'Someone';
  // Empty parts drop out before joining. With no author name and a time of "2h", an edited post
  // reads "Someone · 2h · edited" and an untouched one "Someone · 2h".
  const byline = [author, relativeTimeShort(createdAt), editedAt && 'edited'].filter(Boolean).join(' · ');
  return html`
    <p class="qlmr-oh-post__body">${text}</p>
    <div class="qlmr-oh-chips">${pinned && hubChip('Pinned', 'status')} ${hubChip(byline, 'count')}</div>
    <div class="qlmr-oh-ctas">
      ${button(pinned ? 'Unpin' : 'Pin', { size: 'sm', disabled, on: on.action('pin', { id, to: pinned ? 'off' : 'on' }) })}
      ${button('Edit', { size: 'sm', disabled, on: on.action('edit', { id }) })}
      ${button('Delete', { size: 'sm', accent: 'red', disabled, on: on.action('delete', { id }) })}
    </div>`;
}

const told = houseList({
  name: 'announcements',
  // Undefined when the answer doesn't bring the list; `houseList` then keeps the earlier entries
  // and notes an error.
  read: (answer) => broughtBy(answer, HouseAnnouncementsAnswer)?.announcements,
  noneText: 'No announcements yet.',
  keep: edited.keptIn,
  // `keep` has run by now, so an entry deleted elsewhere while it is edited is still among the
  // items and gets its form.
  draw: (desk, items) => html`
    <ul class="qlmr-oh-posts">
      ${items.map(
        (item) => html`
          <li class="qlmr-oh-post" data-key="${item.id}">
            ${edited.is(desk, item) ? drawForm(desk, item) : drawAnnouncement(desk, item)}
          </li>`,
      )}
    </ul>`,
});

/** What the staff tells all members. */
export const announcements: HouseTab = {
  // The first panel passes no announcement, so its form always posts a new one, even while an
  // entry below is being edited.
  draw: (desk) => html`
    ${panel({ title: 'Announcements', key: 'new' }, drawForm(desk))}
    ${panel({ title: 'Posted', key: 'posted' }, told.draw(desk))}`,
  on: [on, told.on],
  enter: told.load,
  follow: told.load,
};
