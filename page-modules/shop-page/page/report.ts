/*
 * Lets a visitor report a shop, and keeps the entered text while the page is redrawn. The state is
 * one entry per shop in `reports`, and `showReport` makes the page match it, so the other
 * functions change the entry first and then call that. `keepReport` goes the other way, from the
 * fields into the entry, and has to run before a redraw or before the entry is read. Sending goes
 * through `askHost`, which disables the buttons and shows errors.
 */
import { library } from '#modules/kit/frame/libraries';
import { actionButton } from '#modules/shop-page/blocks';
import type { ShopPageOptions } from '#modules/shop-page/options';
import type { ShopRecord } from '#shared/api/shops';
import { listOf } from '#shared/lib/lists';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { finiteOrNull } from '#shared/lib/numbers';
import { ownValue, recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { askHost, showMessage } from './steps';

const DESCRIPTION_MIN = 10;
const DESCRIPTION_MAX = 1000;

/**
 * A shop without an entry has its form closed. `isDone: false` is an open form with what was
 * entered so far, and `isDone: true` a sent report, whose text is no longer kept.
 */
type Report = { isDone: true } | { isDone: false; reason: string; text: string };

/** Shop id → its report. Kept outside the page to survive redraws. */
const reports = new Map<string, Report>();

/**
 * A visitor known to be signed out gets only a button for signing in, without the form. The form
 * and the thanks start hidden, and `showReport` reveals whichever fits the stored entry.
 */
export function reportBlock({ signedIn }: ShopPageOptions): Markup {
  const quiet = 'sp-btn--quiet sp-btn--sm';
  const { SHOP_REPORT_REASONS, SHOP_REPORT_REASON_LABELS } = library('shops');
  // A reason without a label in the host's library is shown as its own code.
  const labelOf = (reason: string) => ownValue<string>(recordOf(SHOP_REPORT_REASON_LABELS), reason) ?? reason;
  const reasons = listOf(SHOP_REPORT_REASONS).map(
    (reason) => html`<option value="${reason}">${labelOf(reason)}</option>`,
  );
  return html`<div class="sp-report" data-sp-block="report" data-sp-report>
    ${
      signedIn === false
        ? actionButton('Report', 'signin', quiet, {
            more: attributes({ 'aria-label': 'Sign in to report this shop' }),
          })
        : html`${actionButton('Report', 'report-open', quiet, { more: attributes({ 'data-sp-report-open': true }) })}
    <div class="sp-report__form" data-sp-report-form role="group" aria-label="Report this shop" hidden>
      <label>What is wrong?<select class="sp-report__select" data-sp-report-reason><option value="">Choose a reason</option>${reasons}</select></label>
      <p class="sp-report__help" data-sp-report-help hidden></p>
      <label>Tell us more<textarea class="sp-report__text" data-sp-report-text rows="4" maxlength="${finiteOrNull(library('shops').SHOP_REPORT_DESCRIPTION_MAX) ?? DESCRIPTION_MAX}"></textarea></label>
      <div class="sp-report__actions">${actionButton('Send report', 'report-send', 'sp-btn--gold sp-btn--sm')}${actionButton('Cancel', 'report-cancel', 'sp-btn--ghost sp-btn--sm')}</div>
    </div>
    <p class="sp-report__msg sp-report__msg--ok" data-sp-report-done role="status" hidden>Thanks. An admin will review your report.</p>`
    }
    <p class="sp-report__msg" data-sp-report-msg role="alert" hidden></p>
  </div>`;
}

export const mayReport = ({ viewerIsPrimaryOwner }: ShopRecord, { onReport }: ShopPageOptions) =>
  Boolean(onReport) && !viewerIsPrimaryOwner;

/**
 * Looks the elements up at each call, since a redraw replaces them. Any of them can be null, for
 * example the form's when the visitor is signed out.
 */
function partsOf(container: HTMLElement) {
  const part = <Kind extends HTMLElement>(name: string) =>
    container.querySelector<Kind>(`[data-sp-report-${name}]`);
  return {
    block: container.querySelector<HTMLElement>('[data-sp-report]'),
    opener: part('open'),
    form: part('form'),
    reason: part<HTMLSelectElement>('reason'),
    help: part('help'),
    text: part<HTMLTextAreaElement>('text'),
    thanks: part('done'),
    line: part('msg'),
  };
}

/** Stores the entered text. Call it before the page is redrawn. */
export function keepReport(container: HTMLElement, shopId: string): void {
  const report = reports.get(shopId);
  const { reason, text } = partsOf(container);
  // Without an open report or without its fields there is nothing to read, and a stored text stays
  // as it was.
  if (!report || report.isDone || !reason || !text) return;
  report.reason = reason.value;
  report.text = text.value;
}

export function showReport(container: HTMLElement, shopId: string): void {
  const report = reports.get(shopId);
  const { opener, form, reason, text, thanks, line } = partsOf(container);
  // The opening button stays hidden after sending too, so the form can't be opened again for this
  // shop while the entry exists.
  if (opener) opener.hidden = report !== undefined;
  if (form) form.hidden = !report || report.isDone;
  if (thanks) thanks.hidden = !report?.isDone;
  if (reason) reason.value = report && !report.isDone ? report.reason : '';
  if (text) text.value = report && !report.isDone ? report.text : '';
  // Depends on the selected reason, so it must follow the line that sets it.
  showHelp(container);
  showMessage(line, '');
}

function showHelp(container: HTMLElement): void {
  const { reason, help } = partsOf(container);
  if (!help) return;
  const isOwner = reason?.value === 'ownership_contest';
  help.textContent = isOwner ? textOf(library('shops').SHOP_REPORT_OWNERSHIP_HELP) : '';
  help.hidden = help.textContent === '';
}

export function changeReason(container: HTMLElement, { shopId = '' }: ShopPageOptions): void {
  // Stores the new choice at once; the text is stored along with it.
  keepReport(container, shopId);
  showHelp(container);
}

export function openReport(container: HTMLElement, { shopId = '' }: ShopPageOptions): void {
  // Starts with empty fields, replacing any earlier entry for the shop.
  reports.set(shopId, { isDone: false, reason: '', text: '' });
  showReport(container, shopId);
}

export function cancelReport(container: HTMLElement, { shopId = '' }: ShopPageOptions): void {
  reports.delete(shopId);
  showReport(container, shopId);
}

export async function sendReport(
  container: HTMLElement,
  { shopId = '', onReport }: ShopPageOptions,
): Promise<void> {
  const { block, line } = partsOf(container);
  // Typing alone doesn't update the entry, so the current fields are read before the checks below.
  keepReport(container, shopId);
  const report = reports.get(shopId);
  if (!block || !onReport || !report || report.isDone) return;
  const description = report.text.trim();
  if (!report.reason) return showMessage(line, 'Choose a reason.');
  const least = finiteOrNull(library('shops').SHOP_REPORT_DESCRIPTION_MIN) ?? DESCRIPTION_MIN;
  // Counts the trimmed text: " 9 letters " has 11 characters but counts as 9, and is refused when
  // the minimum is 10.
  if (description.length < least) {
    return showMessage(line, `Tell us a little more (at least ${least} characters).`);
  }
  const { reason } = report;
  // The result is null after an error or while another request runs. The entry then stays open
  // with its text, so the visitor can try again. A host that answers with nothing still counts as
  // success, because the answer comes wrapped in an object.
  if (!(await askHost(block, line, () => onReport(shopId, { reason, description })))) return;
  // Stored before it is shown, so a redraw during or after the request also ends with the thanks.
  reports.set(shopId, { isDone: true });
  showReport(container, shopId);
}
