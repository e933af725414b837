/*
 * Checks how the sign-up screens behave inside React and what installing their runtime does to
 * modules that are already there. The tests render real hosts and press real buttons, then look at
 * the document, the theme store or the shared namespace.
 */
import { expect, test, vi } from 'vitest';
import { installModule, qlmrNamespace } from '#shared/lib/qlmr';
import { installSignupRuntime } from '../../core/page-modules/signup-runtime';
import { press } from '../../core/testing/controls';
import { render } from '../../core/testing/render';
import { useThemeStore } from '../../core/theme/theme-store';
import { SignupFormHost } from './signup-form-host';
import { VerifyStepHost } from './verify-step-host';

test('the module calls the hooks of the latest render, but keeps the options of the first', async () => {
  const [before, after] = [vi.fn(), vi.fn()];
  const onResend = vi.fn();
  const { redraw } = render(
    <VerifyStepHost options={{ email: 'a@b.c' }} hooks={{ onResend, onContinue: before }} />,
  );
  // Both props change here, but only the new onContinue may take effect.
  redraw(<VerifyStepHost options={{ email: 'x@y.z' }} hooks={{ onResend, onContinue: after }} />);
  await press('Continue browsing');
  expect([before, after].map((hook) => hook.mock.calls.length)).toEqual([0, 1]);
  expect(document.querySelector('.su-mask')?.textContent).toBe('a***@b.c');
});

test('choosing a theme applies it immediately, and the form is reset when it is opened again', async () => {
  const { redraw } = render(<SignupFormHost hooks={{ onSubmit: vi.fn() }} />);
  await press('Dark');
  expect(useThemeStore.getState().theme).toBe('dark');
  // Rendering null removes the form, so the next redraw mounts a new one and doesn't update the
  // old one.
  redraw(null);
  redraw(<SignupFormHost hooks={{ onSubmit: vi.fn() }} />);
  expect(document.querySelector('[aria-checked="true"]')?.textContent?.trim()).toBe('Light');
});

test('our sign-up rules replace existing ones, but the games of other hosts are kept', () => {
  // The value 1 has to give way to our 6, while "extra", which our rules don't have, has to
  // survive.
  installModule('signupCore', { PASSWORD_MIN: 1, extra: true }, 'merge');
  qlmrNamespace().game = { RATING_LABEL: 'Rating' };
  installSignupRuntime();
  const { signupCore, game } = qlmrNamespace();
  expect(signupCore).toMatchObject({ PASSWORD_MIN: 6, extra: true });
  // RATING_LABEL was there before, and TABLE was added beside it.
  expect(game).toMatchObject({ RATING_LABEL: 'Rating', TABLE: { MTG: { label: 'Magic: The Gathering' } } });
});
