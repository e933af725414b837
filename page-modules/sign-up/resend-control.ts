import { library } from '#modules/kit/frame/libraries';
import type { ListenerBag } from '#modules/kit/frame/listener-bag';
import { regainFocus } from '#modules/kit/frame/regain-focus';
import { RESEND_COOLDOWN_SECONDS } from '#shared/account/email-verification';
import { numberOr } from '#shared/lib/numbers';
import { signupErrorText } from './error-text';
import { showMessage } from './message-line';

/** Has the verification e-mail sent again. The text of a rejection is shown. */
export type Resend = () => unknown;

/** The container's resend button, which rests for a while after each e-mail that was sent. */
export function resendControl(container: HTMLElement, listeners: ListenerBag, onResend?: Resend): void {
  const button = container.querySelector<HTMLButtonElement>('[data-su-resend]');
  const message = container.querySelector<HTMLElement>('[data-su-msg]');
  if (!button || !onResend) return;

  const label = button.textContent;
  let disposed = false;
  let timer: ReturnType<typeof setInterval> | undefined;

  const coolDown = () => {
    let seconds = numberOr(library('signupCore').RESEND_COOLDOWN_SECONDS, RESEND_COOLDOWN_SECONDS);
    const showRest = () => {
      button.disabled = seconds > 0;
      button.textContent = seconds > 0 ? `${label} (${seconds}s)` : label;
    };
    showRest();
    timer = setInterval(() => {
      seconds -= 1;
      showRest();
      if (seconds <= 0) clearInterval(timer);
    }, 1000);
  };

  const resend = async () => {
    button.disabled = true;
    showMessage(message, null);
    try {
      await onResend();
    } catch (reason) {
      if (disposed) return;
      button.disabled = false;
      regainFocus(button);
      message?.classList.add('is-bad');
      showMessage(message, signupErrorText(reason));
      return;
    }
    if (disposed) return;
    message?.classList.remove('is-bad');
    showMessage(message, 'Verification email sent.');
    coolDown();
  };

  // A disabled button gets no clicks, so neither a pending request nor the rest needs a flag of its own.
  listeners.on(button, 'click', () => void resend());
  listeners.add(() => {
    disposed = true;
    clearInterval(timer);
  });
}
