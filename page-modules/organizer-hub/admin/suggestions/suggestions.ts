/*
 * Searches for places by area and lists them as rows that can be added as shops or dismissed. The
 * form handler stores the typed area and starts `search`, which replaces the places and the
 * remaining count; drawing only reads that state. The submit links are made while an answer is
 * taken in, never while drawing. Dismissing removes the row from the state first and then tells
 * the service.
 */
import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { searchField } from '#modules/kit/pieces/fields';
import { empty } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { complain, forgetVerdict, verdict } from '#modules/organizer-hub/admin/decision';
import { denySection } from '#modules/organizer-hub/admin/loading';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import type { Section, Visit } from '#modules/organizer-hub/hub';
import { navButton } from '#modules/organizer-hub/hub-nav';
import { type PlaceSuggestion, SuggestionsAnswer } from '#shared/api/place-suggestions';
import { html, type Markup } from '#shared/lib/markup';

interface Place extends PlaceSuggestion {
  /**
   * Link to the form that submits the shop, prefilled, or "". Made once: each call of the host's link function stores
   * another prefill.
   */
  submit: string;
}

const own = kept((_: Visit) => ({
  area: '',
  places: [] as Place[],
  /** The number of searches left today, or null until known. */
  remaining: null as number | null,
  isSearching: false,
}));

/**
 * The prefill is the place without `formattedAddress`, which is used for display only. The result
 * is a copy, so the answer's own object stays unchanged.
 */
function proposable(place: PlaceSuggestion, { host }: Visit): Place {
  const { formattedAddress: _, ...prefill } = place;
  return { ...place, submit: host.link('shopSubmit', prefill) };
}

/**
 * Does nothing for a blank area or while another search runs, so a second submit cannot start a
 * parallel request.
 */
async function search(visit: Visit): Promise<void> {
  const page = own(visit);
  const area = page.area.trim();
  if (!area || page.isSearching) return;
  page.isSearching = true;
  forgetVerdict(visit);
  // Shows the disabled "Searching..." button before the wait begins.
  visit.frame.redraw();
  const answer = await visit.frame.ask(visit.host.api('POST', '/admin/places/suggest', { area }));
  if (!answer) return;
  page.isSearching = false;
  const found = broughtBy(answer, SuggestionsAnswer);
  // If the answer cannot be used, the earlier places and count stay on the page. `denySection` is
  // tried first, and the general error text appears only if it returns false.
  if (found) {
    page.places = found.suggestions.map((place) => proposable(place, visit));
    // A missing count becomes null, which hides the line, while 0 is kept and shown as "0 searches
    // left today".
    page.remaining = found.remainingToday ?? null;
  } else if (!denySection(visit, answer)) complain(visit, hubApiErrorText(answer, 'Could not search Places'));
}

const on = pageEvents<Visit>()({
  forms: {
    'ad-sg-search'({ fields }, visit) {
      // Keeps the text as typed, so a redraw does not change the field; `search` trims its own
      // copy. For " Moor " the request carries "Moor".
      own(visit).area = fields.text('area');
      return search(visit);
    },
  },
  actions: {
    'ad-sg-dismiss'({ id }: { id: string }, visit) {
      const page = own(visit);
      page.places = page.places.filter(({ placeId }) => placeId !== id);
      // Ignore the result: the row is hidden even if the request fails.
      void visit.host.api('POST', '/admin/places/dismiss', { placeId: id });
    },
  },
});

/** Searches for shops that are missing in the directory. */
export const suggestions: Section<Visit> = {
  draw(visit) {
    const { area, places, remaining, isSearching } = own(visit);
    return panel(
      {
        title: 'Shop suggestions',
        padding: 'none',
      },
      html`
        <p class="qlmr-oh-hint">Suggestions come from Google Places and are not saved. Added shops go through the normal review.</p>
        <form class="qlmr-oh-search"${on.form('ad-sg-search')}>
          ${searchField({
            name: 'area',
            label: 'City, state or ZIP',
            value: area,
            control: { maxlength: 100, placeholder: 'City, state or ZIP' },
          })}
          ${button(isSearching ? 'Searching...' : 'Search', { look: 'primary', submits: true, disabled: isSearching })}
        </form>
        <div class="qlmr-oh-notices">${verdict(visit)}</div>
        ${remaining !== null && html`<p class="qlmr-oh-hint">${remaining} searches left today</p>`}
        ${places.length === 0 ? empty('No suggestions yet.') : places.map(drawPlace)}`,
    );
  },
  on: [on],
};

/**
 * An empty `submit` means that there is no link to the form, so the button leads to the hub's shop
 * tab instead, without a prefill.
 */
function drawPlace({ placeId, name, formattedAddress, submit }: Place): Markup {
  return html`
    <article class="qlmr-oh-player" data-key="${placeId}">
      <div class="qlmr-oh-player__about">
        <b>${name}</b>
        <p class="qlmr-oh-note">${formattedAddress}</p>
      </div>
      <div class="qlmr-oh-player__controls" role="group" aria-label="${name}">
        ${
          submit
            ? html`<a class="qlmr-btn qlmr-btn--sm" href="${submit}">Add as Shop</a>`
            : navButton('Add as Shop', { tab: 'shop', view: '' }, { size: 'sm' })
        }
        ${button('Dismiss', { size: 'sm', on: on.action('ad-sg-dismiss', { id: placeId }) })}
      </div>
    </article>`;
}
