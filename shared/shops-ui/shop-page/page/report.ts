/*
 * Lets a viewer report a shop: draws the form, keeps what is entered and sends it to the host. The
 * state of a report lives in a map by shop, not in the page. No entry means the form is closed, an
 * unfinished entry is a draft, and a finished one shows the thanks. The markup starts with the
 * form hidden, so around a redraw `keepReport` has to run before it and `showReport` after it.
 */
import type { ShopRecord } from '#shared/api/shops';
import { html, type Markup } from '#shared/lib/markup';
import {
  SHOP_CLAIM_HINT,
  SHOP_CLAIM_MAX_CHARS,
  SHOP_CLAIM_MIN_CHARS,
  SHOP_CLAIM_REASONS,
  SHOP_REPORT_REASON_LABELS,
} from '#shared/shops/shop-labels';
import { actionButton } from '#shared/shops-ui/shop-page/blocks';
import type { ShopPageOptions } from '#shared/shops-ui/shop-page/options';
import { askHost, showMessage } from './steps';

type Report = { isDone: true } | { isDone: false; reason: string; text: string };

/** By shop, so that they outlive a redraw. */
const reports = new Map<string, Report>();

/**
 * Signed-out viewers get only the sign-in button and the message line, so the other parts can be
 * missing when `partsOf` looks for them. An undefined `signedIn` still gets the form.
 */
export function reportBlock({ signedIn }: ShopPageOptions): Markup {
  const quiet = 'sp-btn--quiet sp-btn--sm';
  const reasons = SHOP_CLAIM_REASONS.map(
    (reason) => html`<option value="${reason}">${SHOP_REPORT_REASON_LABELS[reason]}</option>`,
  );
  return html`<div class="sp-report" data-sp-block="report" data-sp-report>
    ${
      signedIn === false
        ? actionButton('Report', 'signin', quiet, { more: { 'aria-label': 'Sign in to report this shop' } })
        : html`${actionButton('Report', 'report-open', quiet, { more: { 'data-sp-report-open': true } })}
    <div class="sp-report__form" data-sp-report-form role="group" aria-label="Report this shop" hidden>
      <label>What is wrong?<select class="sp-report__select" data-sp-report-reason><option value="">Choose a reason</option>${reasons}</select></label>
      <p class="sp-report__help" data-sp-report-help hidden></p>
      <label>Tell us more<textarea class="sp-report__text" data-sp-report-text rows="4" maxlength="${SHOP_CLAIM_MAX_CHARS}"></textarea></label>
      <div class="sp-report__actions">${actionButton('Send report', 'report-send', 'sp-btn--gold sp-btn--sm')}${actionButton('Cancel', 'report-cancel', 'sp-btn--ghost sp-btn--sm')}</div>
    </div>
    <p class="sp-report__msg sp-report__msg--ok" data-sp-report-done role="status" hidden>Thanks. An admin will review your report.</p>`
    }
    <p class="sp-report__msg" data-sp-report-msg role="alert" hidden></p>
  </div>`;
}

export const mayReport = ({ viewerIsPrimaryOwner }: ShopRecord, { onReport }: ShopPageOptions) =>
  Boolean(onReport) && !viewerIsPrimaryOwner;

function partsOf(container: HTMLElement) {
  // Takes the first match, so a container should hold one report block. The element type is the
  // caller's claim and isn't checked.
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

/** What was entered so far, before the page is drawn anew. */
export function keepReport(container: HTMLElement, shopId: string): void {
  const report = reports.get(shopId);
  const { reason, text } = partsOf(container);
  // Without an open draft or its fields there is nothing to copy, and a finished report must not
  // turn back into a draft.
  if (!report || report.isDone || !reason || !text) return;
  report.reason = reason.value;
  report.text = text.value;
}

export function showReport(container: HTMLElement, shopId: string): void {
  const report = reports.get(shopId);
  const { opener, form, reason, text, thanks, line } = partsOf(container);
  // Only a missing entry shows the button, so it stays hidden after a report was sent.
  if (opener) opener.hidden = report !== undefined;
  if (form) form.hidden = !report || report.isDone;
  if (thanks) thanks.hidden = !report?.isDone;
  if (reason) reason.value = report && !report.isDone ? report.reason : '';
  if (text) text.value = report && !report.isDone ? report.text : '';
  // Has to follow the assignment to the select, whose value it reads. Setting a value from code
  // fires no change event that would update the help.
  showHelp(container);
  showMessage(line, '');
}

function showHelp(container: HTMLElement): void {
  const { reason, help } = partsOf(container);
  if (!help) return;
  const isOwner = reason?.value === 'ownership_contest';
  help.textContent = isOwner ? SHOP_CLAIM_HINT : '';
  help.hidden = !isOwner;
}

export function changeReason(container: HTMLElement, { shopId = '' }: ShopPageOptions): void {
  keepReport(container, shopId);
  showHelp(container);
}

/**
 * Starts with an empty draft, replacing any entry the shop already had.
 */
export function openReport(container: HTMLElement, { shopId = '' }: ShopPageOptions): void {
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
  // Copies the fields into the draft first, as the checks below read the draft and not the page.
  keepReport(container, shopId);
  const report = reports.get(shopId);
  if (!block || !onReport || !report || report.isDone) return;
  // Surrounding spaces don't count towards the minimum: "  ab  " has a length of 2.
  const description = report.text.trim();
  if (!report.reason) return showMessage(line, 'Choose a reason.');
  if (description.length < SHOP_CLAIM_MIN_CHARS) {
    return showMessage(line, `Tell us a little more (at least ${SHOP_CLAIM_MIN_CHARS} characters).`);
  }
  const { reason } = report;
  // The draft stays if the host doesn't succeed, so the text isn't lost and can be sent again.
  if (!(await askHost(block, line, () => onReport(shopId, { reason, description })))) return;
  reports.set(shopId, { isDone: true });
  // Looks the parts up anew, so it also works if the page was redrawn during the wait.
  showReport(container, shopId);
}
