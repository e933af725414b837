import { library } from '#modules/kit/frame/libraries';
import type { ListenerBag } from '#modules/kit/frame/listener-bag';
import { regainFocus } from '#modules/kit/frame/regain-focus';
import { RESEND_COOLDOWN_SECONDS } from '#shared/account/email-verification';
import { numberOr } from '#shared/lib/numbers';
import { signupErrorText } from './error-text';
import { showMessage } from './message-line';

/** Sends the verification e-mail again. If it rejects, the error text is shown. */
export type Resend = () => unknown;

/** The "resend" button, which is disabled for a while after each e-mail. */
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

  // `resend` needs no check of its own: the button is disabled during a request and the waiting time.
  listeners.on(button, 'click', () => void resend());
  listeners.add(() => {
    disposed = true;
    clearInterval(timer);
  });
}
