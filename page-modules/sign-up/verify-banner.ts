/*
 * Builds a banner about e-mail verification and adds its behaviour in a second step. `bindBanner`
 * finds the elements by their `data-su-` attributes, so the string from `bannerHtml` has to be in
 * the document tree under `host` first. The click listeners and the resend countdown end together
 * when `destroy` clears their shared `ListenerBag`.
 */
import { library } from '#modules/kit/frame/libraries';
import { type Binding, ListenerBag } from '#modules/kit/frame/listener-bag';
import { button } from '#modules/kit/pieces/button';
import { html } from '#shared/lib/markup';
import { recordOf } from '#shared/lib/records';
import { givenHooks } from './given-hooks';
import { type Resend, resendControl } from './resend-control';
import './verify-banner.css';

export interface VerifyBannerOptions {
  /** Makes the text a button that calls `onOpen`. */
  clickable?: boolean;
}

export interface VerifyBannerHooks {
  onResend?: Resend;
  onOpen?(): void;
}

export function bannerHtml(options?: VerifyBannerOptions | null): string {
  const { VERIFY_BANNER_TEXT: text, VERIFY_BANNER_ACTION: action } = library('signupCore');
  // The banner is a live region, but its countdown must not be read out every second.
  return html`
    <div class="qlmr-signup-banner" data-su-banner role="status">
      ${
        recordOf(options).clickable
          ? html`<button type="button" class="su-banner__text" data-su-open>${text}</button>`
          : html`<span class="su-banner__text">${text}</span>`
      }
      <span class="su-banner__msg" data-su-msg hidden></span>
      ${button(action, {
        size: 'sm',
        accent: 'gold',
        className: 'su-banner__btn',
        on: html` data-su-resend aria-live="off"`,
      })}
    </div>`.toString();
}

export function bindBanner(host: HTMLElement, given?: VerifyBannerHooks | null): Binding {
  const hooks = givenHooks(given);
  // `querySelector` looks only at descendants, so a host that is the banner itself is used
  // directly.
  const banner = host.querySelector<HTMLElement>('[data-su-banner]') ?? host;
  const listeners = new ListenerBag();
  // Without an `onResend` hook this binds nothing, and the button stays visible without effect.
  resendControl(banner, listeners, hooks.onResend);
  listeners.delegate(banner, 'click', '[data-su-open]', () => hooks.onOpen?.());
  return { destroy: () => listeners.clear() };
}
