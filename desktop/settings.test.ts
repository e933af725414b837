/*
 * Checks how `readSettings` picks the service's origin from the environment and the development
 * route from the arguments, with the build's constants stubbed.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { readSettings } from './settings';

beforeEach(() => {
  vi.stubGlobal('__APP_VERSION__', '1.2.3');
  vi.stubGlobal('__DEV_ORIGIN__', null);
  vi.stubGlobal('__SERVER_ORIGIN__', 'https://built-in.example');
});

test.each([
  [{}, 'https://built-in.example'],
  [{ VITE_SERVER_URL: '', QUAVERN_SERVER_URL: 'https://second.example' }, 'https://second.example'],
  [{ VITE_SERVER_URL: 'https://a.example//', QUAVERN_SERVER_URL: 'https://b.example' }, 'https://a.example/'],
])("the environment %o sets the service's origin to %s", (env, expected) => {
  expect(readSettings(env, []).serverOrigin).toBe(expected);
});

test('the route of a development start ends at a second equals sign', () => {
  expect(readSettings({}, ['--x', '--route=/#/a?b=c', '--route=/z']).devRoute).toBe('/#/a?b');
});
