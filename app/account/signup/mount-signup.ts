/*
 * Connects the sign-up module, which works on plain HTML and listeners, with the rest of the
 * application. Each function installs the runtime first, then writes the markup, then binds the
 * hooks, because binding needs the elements to exist.
 */
import type { SignupFormHooks } from '#modules/sign-up/bind-form';
import type { SignupFormOptions } from '#modules/sign-up/form-markup';
import type { VerifyBannerHooks, VerifyBannerOptions } from '#modules/sign-up/verify-banner';
import type { VerifyStepHooks, VerifyStepOptions } from '#modules/sign-up/verify-step';
import { installSignupRuntime } from '../../core/page-modules/signup-runtime';
import { useThemeStore } from '../../core/theme/theme-store';

/**
 * These functions render a screen of the sign-up module into the host element and return the function that removes its
 * listeners.
 */

export function mountSignupForm(host: HTMLElement, hooks: SignupFormHooks, options?: SignupFormOptions) {
  const signup = installSignupRuntime();
  // Stands in for both theme hooks, so a theme chosen in the form applies to the application
  // unless the caller handles it.
  const applyHere = useThemeStore.getState().fromAccount;
  host.innerHTML = signup.formHtml(options);
  // The theme hooks come after the spread, so a hook passed as undefined still gets the default.
  const binding = signup.bindForm(host, {
    ...hooks,
    onThemePreview: hooks.onThemePreview ?? applyHere,
    onThemeCommit: hooks.onThemeCommit ?? applyHere,
  });
  return () => binding.destroy();
}

export function mountVerifyStep(host: HTMLElement, options: VerifyStepOptions, hooks: VerifyStepHooks) {
  const signup = installSignupRuntime();
  host.innerHTML = signup.verifyStepHtml(options);
  const binding = signup.bindVerify(host, hooks);
  return () => binding.destroy();
}

export function mountVerifyBanner(
  host: HTMLElement,
  hooks: VerifyBannerHooks,
  options?: VerifyBannerOptions,
) {
  const signup = installSignupRuntime();
  // The banner is clickable if there is an onOpen hook. The options come last and can override
  // that.
  host.innerHTML = signup.bannerHtml({ clickable: Boolean(hooks.onOpen), ...options });
  const binding = signup.bindBanner(host, hooks);
  return () => binding.destroy();
}
