/*
 * Draws the store terms of a shop: the documents accepted in their current version, and check
 * boxes for those still to be accepted. Ticks are held in the `termsTicked` set of `shopBilling`,
 * not in the boxes, so a redraw or a second copy of the boxes shows the same ticks. The accept
 * button stays disabled until the needed documents are ticked, and its action is handed to
 * `acceptTerms`.
 */
import { isBusy } from '#modules/kit/frame/changes';
import { type Entered, pageEvents } from '#modules/kit/frame/page-events';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { checkBox } from '#modules/kit/pieces/fields';
import { message } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import type { ShopVisit } from '#modules/organizer-hub/hub';
import { formatHubDate } from '#modules/organizer-hub/hub-texts';
import type { BillingRecord } from '#shared/api/shop-billing';
import { html, type Markup } from '#shared/lib/markup';
import { acceptTerms, areTicked, BILLING, docTitle, neededDocs } from './billing-changes';
import { shopBilling } from './shop-billing';

const on = pageEvents<ShopVisit>()({
  actions: { 'billing-terms-accept': acceptTerms },
  changes: {
    'terms-tick'({ doc, checked }: Entered & { doc: string }, visit) {
      // Changes the kept set in place. A set makes a repeated tick of one document harmless.
      const { termsTicked: ticked } = shopBilling(visit);
      if (checked) ticked.add(doc);
      else ticked.delete(doc);
    },
  },
});

export const termsEvents = on;

/** A check box with a link for each document. `place` keeps the ids unique if the same boxes are drawn twice. */
export function termsBoxes(visit: ShopVisit, docs: readonly string[], place: string): Markup[] {
  // With the place "terms", the document "store-subscription" gets the field name
  // "terms-store-subscription". The event carries the bare document name instead, so boxes in
  // different places share one tick. They are disabled while a billing change runs, so the ticks
  // can't change under it.
  return docs.map((doc) => {
    const href = visit.host.servicePage(`/api/legal/${doc}/view`);
    return checkBox({
      name: `${place}-${doc}`,
      label: html`I accept the <a href="${href}" target="_blank" rel="noopener">${docTitle(doc)}</a>`,
      checked: shopBilling(visit).termsTicked.has(doc),
      disabled: isBusy(visit, BILLING),
      on: on.change('terms-tick', { doc }),
    });
  });
}

const CHANGED = 'Our store terms changed. Review and accept to keep starting new paid features.';

/** The documents that the shop has accepted, and those that it still has to accept. */
export function drawTerms(visit: ShopVisit, record: BillingRecord): Markup {
  const { version, changed, accepted } = record.terms;
  const needed = neededDocs(record, 'all');
  // An acceptance of another version isn't listed: with version "2", one of version "1" is left
  // out here.
  const current = accepted.filter((one) => one.version === version);
  // The notice needs a known version as well as the change flag. The panel is left out when there
  // is nothing to accept and nothing accepted in this version, and the button when nothing is
  // needed.
  return html`
    ${changed && version !== '' && message({ tone: 'notice', text: CHANGED })}
    ${
      needed.length + current.length > 0 &&
      panel(
        { title: 'Store terms', key: 'terms' },
        html`
          <div class="qlmr-oh-money">
            ${current.map(({ doc, by, at }) => {
              const [title, day] = [docTitle(doc), formatHubDate(at)];
              return html`
                <p class="qlmr-oh-note" data-key="${doc}">${title && `${title}: `}Accepted v${version}${by && ` by ${by}`}${day && ` on ${day}`}</p>`;
            })}
            ${termsBoxes(visit, needed, 'terms')}
            ${
              needed.length > 0 &&
              buttonRow(
                button('Accept Terms', {
                  look: 'primary',
                  disabled: isBusy(visit, BILLING) || !areTicked(visit, needed),
                  on: on.action('billing-terms-accept'),
                }),
              )
            }
          </div>`,
      )
    }`;
}
