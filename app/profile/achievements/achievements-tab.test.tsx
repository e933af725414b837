/*
 * Checks the tab for another player while the progress request has no faked answer, which must
 * count as a failure and not as an empty list.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { expect, test } from 'vitest';
import { press } from '../../core/testing/controls';
import { fakeService } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { AchievementsTab } from './achievements-tab';

test("if the progress can't be loaded, an error is shown instead of locked achievements", async () => {
  const definitions = [{ key: 'dt_first_win', name: 'First Blood', requirement: 1 }];
  fakeService({ 'GET /api/achievements/definitions': definitions });
  const { host } = render(
    <MemoryRouter>
      <AchievementsTab playerId="p2" isOwn={false} />
    </MemoryRouter>,
  );
  // The empty act lets the pending requests settle and React render their outcome.
  await act(async () => {});
  expect(host.textContent).toContain('Could not load the achievements.');

  // Progress 1 meets the requirement of 1, so the retried load must show the card as unlocked.
  const progress = [{ achievementKey: 'dt_first_win', progress: 1, completed: true }];
  fakeService({ 'GET /api/achievements/definitions': definitions, 'GET /api/achievements/p2': progress });
  await press('Try again');
  expect(host.textContent).toContain('First Blood Unlocked');
});
