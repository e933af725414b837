/*
 * Checks how modules are put on the global `QLMR` object and how the published ones take bad
 * input. Each case starts without that object, so `qlmrNamespace` makes a fresh one. The functions
 * of the imported modules are gathered into one table when the file loads, and each becomes a test
 * case of its own.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { deleteAccountCoreModule, postalCodeModule, signupCoreModule } from '#shared/account/page-modules';
import { screensModule } from '#shared/displays/page-module';
import { eventsModule } from '#shared/events/page-module';
import { evidenceCoreModule } from '#shared/evidence/page-module';
import { minisFactionsModule } from '#shared/factions/page-module';
import { gameModule } from '#shared/games/page-module';
import { shortLinkModule } from '#shared/links/page-module';
import { organizerCopyModule, organizerHubCoreModule } from '#shared/organizer/page-module';
import { organizerRolesModule, permissionsModule } from '#shared/permissions/page-module';
import { shopsModule } from '#shared/shops/page-module';
import { timezonesModule } from '#shared/times/page-module';
import { installModule, qlmrNamespace } from './qlmr';

beforeEach(() => void vi.stubGlobal('QLMR', undefined));

test.each([
  ['keep', { a: 1 }],
  ['add', { a: 1, b: 2 }],
  ['merge', { a: 2, b: 2 }],
  ['replace', { a: 2, b: 2 }],
] as const)(
  'an existing entry, even a frozen one, is treated as the option "%s" says',
  (whenPresent, expected) => {
    // Frozen, so writing members into it would throw. "add" spreads the present members last and
    // keeps a: 1, while "merge" spreads them first and ends with a: 2.
    qlmrNamespace().game = Object.freeze({ a: 1 });
    installModule('game', { a: 2, b: 2 }, whenPresent);
    expect(qlmrNamespace().game).toEqual(expected);
  },
);

const published = [
  deleteAccountCoreModule,
  eventsModule,
  evidenceCoreModule,
  gameModule,
  minisFactionsModule,
  organizerCopyModule,
  organizerHubCoreModule,
  organizerRolesModule,
  permissionsModule,
  postalCodeModule,
  screensModule,
  shopsModule,
  shortLinkModule(),
  signupCoreModule,
  timezonesModule,
]
  .flatMap((module): [string, unknown][] => Object.entries(module))
  .filter((entry): entry is [string, (...args: unknown[]) => unknown] => typeof entry[1] === 'function');

/**
 * Eight values in three positions make 512 calls for each function.
 */
const ODD = [undefined, null, Number.NaN, 'x', {}, [], [null, 5, {}], { id: 5, games: {} }];

// Only a synchronous throw fails the case; a rejected promise is swallowed, and none is awaited.
test.each(published)('page modules can hand anything to %s', (_, call) => {
  for (const a of ODD)
    for (const b of ODD) for (const c of ODD) Promise.resolve(call(a, b, c)).catch(() => {});
});
