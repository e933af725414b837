/*
 * Draws the tab with the shop's releases and handles opening, deleting and reloading them. The
 * buttons carry only what identifies a release, and the handlers look up the rest in the kept
 * `releases` state. Opening a release creates a draft there, which makes `releasesTab` draw the
 * editor above the list. Deleting changes the loaded list directly instead of requesting it again.
 */
import { changeHandler, isBusy } from '#modules/kit/frame/changes';
import { sendDelete } from '#modules/kit/frame/host-api';
import { pageEvents } from '#modules/kit/frame/page-events';
import { shopPath } from '#modules/kit/frame/shop-path';
import { buttonRow } from '#modules/kit/pieces/button';
import { failed } from '#modules/kit/pieces/notices';
import { row } from '#modules/kit/pieces/row';
import { btn, card, empty, skeleton } from '#modules/store-hub/kit/pieces';
import { fmtDay } from '#modules/store-hub/kit/texts';
import { forgetShown } from '#modules/store-hub/store-cache';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { toastedFailure } from '#modules/store-hub/toasted-failure';
import type { ShopRelease } from '#shared/api/shop-content';
import { isIsoDate } from '#shared/lib/dates';
import { html, type Markup } from '#shared/lib/markup';
import { viewerTimeZone } from '#shared/times/zones';
import { releaseEditor, releaseThumb } from './release-editor';
import { loadReleases, openRelease, releases } from './release-state';

/**
 * The form's own events are in `releaseEditorEvents`, so a page that shows this tab has to
 * register both sets.
 */
const on = pageEvents<StoreVisit>()({
  actions: {
    'new-release': (_, visit) => openRelease(visit, null),

    'edit-release'({ id }: { id: string }, visit) {
      const { releases: all } = releases(visit);
      // Gives false while the list isn't loaded and undefined if the release is gone. No draft is
      // opened in either case.
      const found = typeof all !== 'string' && all.find((one) => one.id === id);
      return found && openRelease(visit, found);
    },

    'delete-release': changeHandler<{ id: string; name: string }, StoreVisit>({
      // The id is part of the place, and `drawRow` asks `isBusy` for the same text, so a running
      // deletion disables the button of its own row only. The two texts have to stay equal.
      place: ({ id }) => `delete ${id}`,
      ask: ({ name }) => ({ message: `Delete the release "${name}"?`, yes: 'Delete', danger: true }),
      send: ({ id }, visit) => sendDelete(visit, shopPath(visit.shopId, 'releases', id)),
      ...toastedFailure('Could not delete the release.'),
      reloads: false,
      done(_, visit, { id }) {
        const own = releases(visit);
        // There is no reload after a deletion, so the row has to be taken out here. If the list
        // isn't loaded, there is nothing to remove.
        if (typeof own.releases !== 'string') own.releases = own.releases.filter((one) => one.id !== id);
        // Closes the editor if it shows the deleted release, since saving it would address an
        // entry that no longer exists. A draft of another release stays open.
        if (own.draft?.id === id) own.draft = null;
        forgetShown(visit);
        visit.toast('ok', 'Release deleted.');
      },
    }),

    'reload-releases'(_, visit) {
      // Replaces the failure message with the skeleton during the request. As the state is still a
      // string, a second failure turns it back into 'failed'.
      releases(visit).releases = 'loading';
      return loadReleases(visit);
    },
  },
});

export const releaseEvents = on;

/**
 * A release date that isn't an ISO date is shown as it was received, because only ISO dates are
 * passed on for formatting.
 */
function drawRow(visit: StoreVisit, { id, name, releaseDate, imageUrl }: ShopRelease): Markup {
  return row({
    key: id,
    icon: releaseThumb(imageUrl),
    title: name,
    meta: isIsoDate(releaseDate) ? fmtDay(releaseDate, viewerTimeZone()) : releaseDate,
    action: buttonRow(
      btn('Edit', { small: true, icon: 'edit', on: on.action('edit-release', { id }) }),
      btn('Delete', {
        small: true,
        icon: 'trash',
        disabled: isBusy(visit, `delete ${id}`),
        on: on.action('delete-release', { id, name }),
      }),
    ),
  });
}

/**
 * The two text states are handled first, so the last step has a real list. An empty list gets a
 * hint of its own, distinct from loading and failure.
 */
function drawList(visit: StoreVisit): Markup | Markup[] {
  const { releases: all } = releases(visit);
  if (all === 'loading') return skeleton(3);
  if (all === 'failed') {
    return failed('We could not load your releases.', on.action('reload-releases'), 'Try Again');
  }
  return all.length > 0
    ? all.map((one) => drawRow(visit, one))
    : empty('No releases yet. Add the next one to show it on your screens.');
}

/** The tab with upcoming products. */
export function releasesTab(visit: StoreVisit): Markup {
  const { draft } = releases(visit);
  return html`
    ${draft && releaseEditor(visit, draft)}
    ${card(drawList(visit), {
      title: 'New releases',
      sub: 'Shown in the New release block on your screens.',
      isFlush: true,
      key: 'releases',
    })}`;
}
