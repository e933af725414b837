import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { parse } from 'valibot';
import { expect, test, vi } from 'vitest';
import { PlayerRecord } from '#shared/api/players';
import { useProfileStore } from '../../core/profile/profile-store';
import { fakeService } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { StatsAsideCard } from './stats-aside-card';

vi.mock(
  '../../core/realtime/socket',
  async () => (await import('../../core/testing/fake-connection')).fakeSocketModule,
);

test.each([
  [{}, ''],
  [{ 'GET /api/stats/p1': { player: { eloRating: 1486 } } }, 'Your Stats'],
])('for the answers %j the card shows "%s"', async (answers, words) => {
  useProfileStore.setState({ profile: parse(PlayerRecord, { id: 'p1', displayName: 'Ada' }) });
  fakeService(answers);
  const { host } = render(
    <MemoryRouter>
      <StatsAsideCard />
    </MemoryRouter>,
  );
  await act(async () => {});
  expect(host.textContent.slice(0, words.length || undefined)).toBe(words);
});
