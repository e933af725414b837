import { act, type ReactNode } from 'react';
import { createRoot } from 'react-dom/client';
import { afterEach, expect, test, vi } from 'vitest';
import { installModule, qlmrNamespace } from '#shared/lib/qlmr';
import { useThemeStore } from '../../core/theme/theme-store';
import { SignupFormHost } from './signup-form-host';
import { installSignupRuntime } from './signup-runtime';
import { VerifyStepHost } from './verify-step-host';

vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);

const root = createRoot(document.body.appendChild(document.createElement('div')));
const show = (screen: ReactNode) => act(async () => root.render(screen));
const press = (selector: string) => act(async () => document.querySelector<HTMLElement>(selector)?.click());

afterEach(() => show(null));

test('a screen calls the hooks of the latest rendering, and keeps the options of the first', async () => {
  const [before, after] = [vi.fn(), vi.fn()];
  const onResend = vi.fn();
  await show(<VerifyStepHost options={{ email: 'a@b.c' }} hooks={{ onResend, onContinue: before }} />);
  await show(<VerifyStepHost options={{ email: 'x@y.z' }} hooks={{ onResend, onContinue: after }} />);
  await press('[data-su-continue]');
  expect([before, after].map((hook) => hook.mock.calls.length)).toEqual([0, 1]);
  expect(document.querySelector('.su-mask')?.textContent).toBe('a***@b.c');
});

test('the form applies a look as soon as it is picked, and starts anew when it is opened again', async () => {
  await show(<SignupFormHost hooks={{ onSubmit: vi.fn() }} />);
  await press('[data-su-look-opt="dark"]');
  expect(useThemeStore.getState().theme).toBe('dark');
  await show(null);
  await show(<SignupFormHost hooks={{ onSubmit: vi.fn() }} />);
  expect(document.querySelector('[aria-checked="true"]')?.textContent?.trim()).toBe('Light');
});

test('installs its own rules over those that are there, but leaves the games of other hosts', () => {
  installModule('signupCore', { PASSWORD_MIN: 1, extra: true }, { whenPresent: 'merge' });
  qlmrNamespace().game = { RATING_LABEL: 'Rating' };
  installSignupRuntime();
  const { signupCore, game } = qlmrNamespace();
  expect(signupCore).toMatchObject({ PASSWORD_MIN: 6, extra: true });
  expect(game).toMatchObject({ RATING_LABEL: 'Rating', TABLE: { MTG: { label: 'Magic: The Gathering' } } });
});
