/*
 * Finds out whether the shop still has to accept the advertiser terms, draws the notice or form
 * for it, and sends the acceptance. The state behind this is adTerms in the media state, which
 * noteTermsConflict corrects when the service refuses a change because of the terms. termsObstacle
 * turns it into a reason or null, and drawAdTerms chooses between notice, form and nothing. The
 * tick of the checkbox is kept separately, so that it can be cleared when the terms change.
 */
import { changeHandler, isBusy } from '#modules/kit/frame/changes';
import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { library } from '#modules/kit/frame/libraries';
import type { Entered } from '#modules/kit/frame/page-events';
import { shopPath } from '#modules/kit/frame/shop-path';
import { checkBox } from '#modules/kit/pieces/fields';
import { message } from '#modules/kit/pieces/notices';
import { servicePage } from '#modules/store-hub/kit/asset-urls';
import { btn } from '#modules/store-hub/kit/pieces';
import { type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import type { StoreLegalDoc } from '#shared/account/legal';
import { refusalName } from '#shared/api/refusal';
import { listOf } from '#shared/lib/lists';
import { html, type Markup } from '#shared/lib/markup';
import { given, givenList, givenText, record } from '#shared/lib/reading';
import { recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { safeLink } from '#shared/lib/urls';
import { isForOwner, OWNER_NEEDED, TERMS_NEEDED, toastedError } from './media-errors';
import { loadLibrary, mediaState } from './media-state';

const DOC: StoreLegalDoc = 'advertiser';
const PLACE = 'ad-terms';

/**
 * Used twice on the same answer: send judges success by it, and done takes the remaining terms
 * from it.
 */
const Accepted = record({ terms: given(record({ needed: givenList(givenText) })) });

const box = kept((_: StoreVisit) => ({ isTicked: false }));

/** The reason why the shop can't advertise yet, or null. */
export function termsObstacle(visit: StoreVisit): string | null {
  const { adTerms } = mediaState(visit);
  // Without a version there is no obstacle, even if the document is listed as needed.
  if (!adTerms?.version || !adTerms.needed.includes(DOC)) return null;
  return adTerms.canAccept ? TERMS_NEEDED : OWNER_NEEDED;
}

/** Whether the service refused something because terms haven't been accepted. If so, the page shows them. */
export function noteTermsConflict(visit: StoreVisit, answer: ApiResult): boolean {
  if (answer.status !== 409) return false;
  const error = refusalName(answer.data);
  const own = mediaState(visit);
  if (error === 'terms_version_changed') {
    // The tick was given for the previous version, so the user has to tick the box again for the
    // new one.
    box(visit).isTicked = false;
  } else if (error === 'store_terms_required') {
    const { version = null, needed = [] } = own.adTerms ?? {};
    // Records the need at once, without listing the document twice: an empty list becomes just
    // advertiser, and a list that has it stays the same. If nothing was loaded before, version is
    // null and termsObstacle reports nothing until the reload below brings one.
    own.adTerms = { version, needed: [...new Set([...needed, DOC])], canAccept: !isForOwner(answer) };
  } else {
    return false;
  }
  // Not awaited, so callers get their result immediately and the current terms follow later.
  void loadLibrary(visit);
  return true;
}

const COULD_NOT_ACCEPT = toastedError('accept the terms');

const on = storeEvents()({
  actions: {
    'accept-ad-terms': changeHandler<object, StoreVisit>({
      place: PLACE,
      async send(_, visit) {
        // Names the version that the page knows, and a refusal with terms_version_changed leads to
        // a reload through noteTermsConflict.
        const version = mediaState(visit).adTerms?.version;
        const answer = await visit.api('POST', shopPath(visit.shopId, 'billing', 'terms'), {
          version,
          docs: [DOC],
        });
        // An answer without the remaining terms doesn't count as success.
        return { ...answer, ok: broughtBy(answer, Accepted) !== null };
      },
      failure: COULD_NOT_ACCEPT.failure,
      // The conflict is noted first, then the refusal is handled like that of any other toasted
      // error.
      refused(answer, visit) {
        noteTermsConflict(visit, answer);
        return COULD_NOT_ACCEPT.refused(answer, visit);
      },
      reloads: false,
      done(answer, visit) {
        box(visit).isTicked = false;
        const { adTerms } = mediaState(visit);
        const left = broughtBy(answer, Accepted)?.terms.needed ?? [];
        // termsObstacle looks for this document only, so others are dropped. If nothing is left,
        // the obstacle is gone without a reload.
        if (adTerms) adTerms.needed = left.filter((doc) => doc === DOC);
        visit.toast('ok', 'Advertiser Terms accepted.');
      },
    }),
  },
  changes: {
    adterms({ checked }: Entered, visit) {
      box(visit).isTicked = checked;
    },
  },
});

export const adTermsEvents = on;

/** The terms to accept before the shop can advertise, with a link to read them. */
export function drawAdTerms(visit: StoreVisit): Markup | null {
  const obstacle = termsObstacle(visit);
  // Comes before the link and title are looked up, because a viewer who can't accept gets the
  // notice even if those are unavailable.
  if (obstacle === OWNER_NEEDED) return message({ tone: 'notice', text: OWNER_NEEDED });
  const href = safeLink(servicePage(`/api/legal/${DOC}/view`));
  // Without a title from the host there are no terms to accept.
  const { STORE_LEGAL_DOCS: docs, STORE_LEGAL_DOC_TITLES: titles } = library('copy');
  // False unless the host lists the document, and then its title, which may be empty; the next
  // line treats both alike.
  const title = listOf(docs).includes(DOC) && textOf(recordOf(titles)[DOC]);
  if (!obstacle || !href || !title) return null;
  const { isTicked } = box(visit);
  // Locks the checkbox as well as the button, so the tick can't change while the acceptance is
  // under way.
  const isSending = isBusy(visit, PLACE);
  return html`
    <div class="qlmr-sh-md-terms" data-key="terms">
      ${checkBox({
        name: 'adterms',
        label: html`I accept the <a href="${href}" target="_blank" rel="noopener noreferrer">${title}</a>`,
        checked: isTicked,
        disabled: isSending,
        on: on.change('adterms'),
      })}
      ${btn('Accept', { small: true, disabled: isSending || !isTicked, on: on.action('accept-ad-terms') })}
    </div>`;
}
