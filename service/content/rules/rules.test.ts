/*
 * Reads rulebooks over the API of a started test service, as a signed-in player and as a visitor
 * who isn't.
 */
import { expect, test } from 'vitest';
import { visibleRuleSections } from '#shared/rules/rule-sections';
import { caller, signInAs, startTestService } from '../../testing/visitors';

test('signed-in players can read the existing rulebooks', async () => {
  const service = await startTestService();
  const { call } = signInAs(service, 'JuniperVale');
  const { body } = await call('GET /api/rules/DICE_THRONE');
  expect(body).toMatchObject({ schema: 2, heroIndex: { 'Moon Elf': 'moon-elf' } });
  // A fixed date keeps the result the same on whatever day the test runs.
  const shownIds = visibleRuleSections(body, '2026-01-01')?.sections.map(({ id }) => id);
  expect(shownIds).toContain('ties-2026');
  expect(shownIds).not.toContain('ties');

  expect((await call('GET /api/rules/KAPOW')).status).toBe(404);
  // The sign-in check runs before the lookup of the game.
  expect((await caller(service)('GET /api/rules/MTG')).status).toBe(401);
});
