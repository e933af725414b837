/*
 * Draws a shop's staff section: the current staff and, for viewers with roles to assign, a player
 * search for inviting people. Everything it shows comes from the state that `shopStaff` and
 * `shopOffice` return for the visit; the event handlers and `findPlayers` write to that state, and
 * the draw functions read it. A submitted search stores its text first, because `findPlayers`
 * takes the query from the state and not as an argument. Loading, retrying and editing are
 * delegated to the imported staff modules, which are wired up in the exported section.
 */
import { outcome, say } from '#modules/kit/frame/changes';
import { broughtBy } from '#modules/kit/frame/host-api';
import { pageEvents, pieceEvents, type Sent } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { searchField } from '#modules/kit/pieces/fields';
import { empty, failed, loading, skeleton } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { staffEvents, staffOutcome, unsavedStaff } from '#modules/kit/staff/staff-editor';
import { candidateList, staffList } from '#modules/kit/staff/staff-list';
import { staffRights, staffRules } from '#modules/kit/staff/staff-rights';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import { type Section, type ShopVisit, shopAllows } from '#modules/organizer-hub/hub';
import { FoundPlayers } from '#shared/api/share-targets';
import { html, type Markup } from '#shared/lib/markup';
import { loadShopStaff, shopOffice, shopStaff } from './shop-office';

const SEARCH = 'search';
/**
 * The error text in `findPlayers` spells this number out, so change both together.
 */
const QUERY_MIN = 2;

const on = pageEvents<ShopVisit>()({
  actions: { 'shop-retry': (_, visit) => loadShopStaff(visit) },
  inputs: {
    // Keeps the text as it is typed, because `drawInvite` fills the field from the state; without
    // this a redraw would bring back the old query.
    query({ value }, visit) {
      shopStaff(visit).query = value;
    },
  },
  forms: {
    'staff-search'({ fields }: Sent & { se: string }, visit) {
      shopStaff(visit).query = fields.text('q');
      // Don't return the promise: the form would be blocked, and the next search would have to wait.
      void findPlayers(visit);
    },
  },
});

/**
 * Spaces around the query don't count: " a " is trimmed to one character and gets the error, while
 * " al " is searched as "al". The previous result is cleared first, so old candidates never stand
 * below a new search.
 */
async function findPlayers(visit: ShopVisit): Promise<void> {
  const own = shopStaff(visit);
  const query = own.query.trim();
  own.found = null;
  // Also serves as the sign that an answer is still wanted. It is checked again after the request,
  // so setting it to false during the wait makes the answer be dropped.
  own.isSearching = query.length >= QUERY_MIN;
  if (!own.isSearching) {
    return say(visit, SEARCH, { tone: 'error', text: 'Type at least 2 characters to search.' });
  }
  say(visit, SEARCH, null);
  const path = `/players/search?q=${encodeURIComponent(query)}`;
  const answer = await visit.frame.ask(visit.host.api('GET', path), SEARCH);
  // The search may have been replaced by one that is too short, or ended because somebody was added.
  if (!answer || !own.isSearching) return;
  own.isSearching = false;
  // An empty list is still a result and leads to "No players found."; only a missing one is
  // reported as a failed search.
  own.found = broughtBy(answer, FoundPlayers);
  if (!own.found) say(visit, SEARCH, { tone: 'error', text: hubApiErrorText(answer, 'Search failed') });
}

/**
 * There are three cases: without staff or error the skeleton shows, with only an error the retry
 * notice stands alone, and with both the notice goes above the list. `failure` is false when the
 * error is empty, which lets `||` reach the skeleton.
 */
function drawStaff(visit: ShopVisit): Markup {
  const { staff, error } = shopStaff(visit);
  const failure = error !== '' && failed(error, on.action('shop-retry'), 'Try Again');
  if (!staff) return failure || skeleton({ label: 'Loading the staff…' });
  // Keep the list after a failed reload: it may have unsaved changes.
  return html`
    ${failure}
    ${staff.length > 0 ? staffList(shopOffice(visit), shopOffice(visit).staff) : empty('No staff yet.')}`;
}

function drawInvite(visit: ShopVisit): Markup {
  const { query, isSearching, found } = shopStaff(visit);
  return html`
    <form class="qlmr-oh-find"${on.form('staff-search', { se: 'shop' })}>
      ${searchField({
        name: 'q',
        label: 'Search players',
        value: query,
        on: on.input('query'),
        control: { placeholder: 'Search players by name' },
      })}
      ${button('Search', { submits: true })}
    </form>
    ${outcome(visit, SEARCH)}
    ${isSearching && loading('Searching...')}
    ${found?.length === 0 && html`<p class="qlmr-oh-note">No players found.</p>`}
    ${found && found.length > 0 && candidateList(shopOffice(visit))}`;
}

export const staff: Section = {
  draw(visit) {
    if (!shopAllows(visit.shop, 'staff.view')) {
      return panel({ title: 'Staff' }, empty("You do not have access to this shop's staff list."));
    }
    const office = shopOffice(visit);
    // Holds a count or an empty value, not a boolean. No assignable roles (0) hides the
    // invitation, as does a staff list that hasn't loaded yet.
    const mayInvite = shopStaff(visit).staff && staffRights(office)?.assignable.length;
    return html`
      ${panel(
        { title: 'Staff', key: 'staff' },
        html`
          ${!staffRules() && html`<p class="qlmr-oh-note">Permission controls are unavailable on this page.</p>`}
          ${staffOutcome(office)}
          ${drawStaff(visit)}`,
      )}
      ${mayInvite ? panel({ title: 'Invite staff', key: 'invite' }, drawInvite(visit)) : null}`;
  },
  on: [on, pieceEvents(staffEvents, shopOffice)],
  unsaved: (visit) => unsavedStaff(shopOffice(visit)),
  load: loadShopStaff,
};
