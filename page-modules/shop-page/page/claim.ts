/*
 * Draws the claim section of a shop page and carries out its two steps, sending a code and
 * verifying it. `sendCode` records a claim for the shop, and from then on the section shows the
 * code form in place of the send button, even after a redraw. `verifyCode` removes the claim when
 * the host accepts the code. Both wait for the host, during which the page may be redrawn, so they
 * look up their elements again before changing them. `keepCode` saves half-typed input in the same
 * record.
 */
import { term } from '#modules/kit/frame/term';
import { actionButton, section } from '#modules/shop-page/blocks';
import type { ShopPageOptions } from '#modules/shop-page/options';
import { ClaimAnswer, type ShopRecord } from '#shared/api/shops';
import { html, type Markup } from '#shared/lib/markup';
import { read } from '#shared/lib/reading';
import { askHost, showMessage } from './steps';

const CODE_MAX = 16;

interface Claim {
  /** The address that the code was sent to. */
  email: string;
  /** The text in the code field. */
  code: string;
}

/** Shop id → its claim. Kept outside the page to survive redraws. */
const claims = new Map<string, Claim>();

function codeForm({ email, code }: Claim): Markup {
  return html`<p class="sp-claim__sent">We sent a code to <strong data-sp-claim-email>${email}</strong>.</p><label class="sp-claim__label">Enter the code<input type="text" class="sp-claim__code" data-sp-claim-code maxlength="${CODE_MAX}" autocomplete="one-time-code" autocapitalize="off" spellcheck="false" value="${code}"></label>${actionButton(
    'Verify',
    'claim-verify',
    'sp-btn--gold',
  )}`;
}

/** Lets the owner claim a listing that somebody else has created. */
export function claimSection(
  { id, claimable, claimBlocker, viewerRole }: ShopRecord,
  { signedIn, claimMode }: ShopPageOptions,
): Markup | false {
  const look = { icon: 'user', block: 'claim', className: 'sp-claim', id: 'claim' };
  // A listing that can't be claimed has a notice only for viewers who came to claim it and have no
  // role in the shop; for the rest the function returns false and no section appears.
  if (!claimable) {
    const notice =
      claimBlocker === 'no_email'
        ? html`<p class="sp-claim__text" data-sp-claim-notice="no_email">This listing has no contact email on file, so it can’t be claimed online. <a href="/support/ticket">Contact support</a> to claim it.</p>`
        : html`<p class="sp-claim__text" data-sp-claim-notice="owned">This shop already has an owner on Quillmoor. Ask them to add you as staff from their Store Hub.</p>`;
    return claimMode === true && viewerRole === null && section(term('claimThisShop'), look, notice);
  }
  // A stored claim leads straight to the code form, with the address and the typed text filled in.
  const claim = claims.get(id);
  return section(term('claimThisShop'), look, [
    html`<p class="sp-claim__text">Is this your shop? We email a one-time code to the contact address on the listing to prove it is yours.</p>`,
    signedIn === false
      ? actionButton('Sign in to claim this shop', 'signin', 'sp-btn--gold')
      : html`<div data-sp-claim-body>${
          claim ? codeForm(claim) : actionButton('Send a code', 'claim-send', 'sp-btn--gold')
        }</div>`,
    html`<p class="sp-claim__msg" data-sp-claim-msg role="alert" hidden></p>`,
  ]);
}

const codeField = (container: HTMLElement) =>
  container.querySelector<HTMLInputElement>('[data-sp-claim-code]');

const partsOf = (container: HTMLElement) => ({
  body: container.querySelector<HTMLElement>('[data-sp-claim-body]'),
  line: container.querySelector<HTMLElement>('[data-sp-claim-msg]'),
});

/** Stores the typed code. Call it before the page is redrawn. */
export function keepCode(container: HTMLElement, shopId: string): void {
  // Changes the stored object itself, so the next `codeForm` has the text. Without a claim or a
  // field, such as after a successful verification, nothing happens.
  const claim = claims.get(shopId);
  const field = codeField(container);
  if (claim && field) claim.code = field.value;
}

export async function sendCode(
  container: HTMLElement,
  { shopId = '', onClaimSend }: ShopPageOptions,
): Promise<void> {
  const { body, line } = partsOf(container);
  if (!body || !onClaimSend) return;
  const sent = await askHost(body, line, () => onClaimSend(shopId));
  // Stops before a claim is stored, so a failed request leaves the send button in place for
  // another try.
  if (!sent) return;
  const { success, output } = read(ClaimAnswer, sent.answer);
  // An answer that can't be read still leads to the code form, only with an empty address. The
  // code starts empty, so sending again discards what was typed for the previous one.
  const claim = { email: success ? output.email : '', code: '' };
  claims.set(shopId, claim);
  // Look up the elements again: the page may have been redrawn meanwhile.
  const now = partsOf(container).body;
  if (now) now.innerHTML = codeForm(claim).toString();
}

export async function verifyCode(
  container: HTMLElement,
  { shopId = '', onClaimVerify, onClaimed }: ShopPageOptions,
): Promise<void> {
  const { body, line } = partsOf(container);
  const field = codeField(container);
  if (!body || !field || !onClaimVerify) return;
  // Pasted codes often have spaces around them: " 4821 " is sent as "4821". Nothing but spaces
  // counts as empty and never reaches the host.
  const code = field.value.trim();
  if (!code) return showMessage(line, 'Enter the code from the email.');
  if (!(await askHost(body, line, () => onClaimVerify(shopId, code)))) return;
  // Must come before `onClaimed`: if the host redraws the page there, a claim still in the map
  // would bring the code form back.
  claims.delete(shopId);
  const now = partsOf(container);
  // Empties the body but leaves the message line, which stands outside it and shows the success
  // text.
  now.body?.replaceChildren();
  showMessage(now.line, 'Verified. You now manage this shop.', true);
  onClaimed?.(shopId);
}
