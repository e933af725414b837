/*
 * Builds the screen that tells a new user to check their e-mail, and binds its two buttons.
 * `verifyStepHtml` returns a string; once that is in the page, `bindVerify` finds the buttons by
 * their `data-su-` attributes and returns a binding whose `destroy` ends the listeners and the
 * resend countdown.
 */
import { library } from '#modules/kit/frame/libraries';
import { type Binding, ListenerBag } from '#modules/kit/frame/listener-bag';
import { button } from '#modules/kit/pieces/button';
import { html } from '#shared/lib/markup';
import { recordOf } from '#shared/lib/records';
import { givenHooks } from './given-hooks';
import { ENVELOPE } from './icons';
import { type Resend, resendControl } from './resend-control';
import './verify-step.css';

export interface VerifyStepOptions {
  email?: string;
  /** Shown as it is, instead of masking `email`. */
  maskedEmail?: string;
}

export interface VerifyStepHooks {
  onResend?: Resend;
  onContinue?(): void;
}

export function verifyStepHtml(options?: VerifyStepOptions | null): string {
  const { email, maskedEmail } = recordOf(options);
  const { maskEmail, VERIFY_BANNER_ACTION: action } = library('signupCore');
  const address = maskedEmail || maskEmail?.(email);
  // Only the message line is a live region here, so the button's countdown needs no `aria-live` of
  // its own.
  return html`
    <div class="qlmr-signup qlmr-signup--verify" data-su-verify>
      ${ENVELOPE}
      <h2 class="su-title">Check your email</h2>
      <p class="su-sub">${
        address
          ? html`We sent a verification link to <strong class="su-mask">${address}</strong>.`
          : 'We sent you a verification link.'
      }</p>
      <p class="su-msg" data-su-msg role="status" hidden></p>
      ${button(action, { size: 'lg', className: 'su-btn', on: html` data-su-resend` })}
      <button type="button" class="su-link" data-su-continue>Continue browsing</button>
    </div>`.toString();
}

export function bindVerify(host: HTMLElement, given?: VerifyStepHooks | null): Binding {
  const hooks = givenHooks(given);
  const step = host.querySelector<HTMLElement>('[data-su-verify]') ?? host;
  const listeners = new ListenerBag();
  resendControl(step, listeners, hooks.onResend);
  listeners.delegate(step, 'click', '[data-su-continue]', () => hooks.onContinue?.());
  return { destroy: () => listeners.clear() };
}
