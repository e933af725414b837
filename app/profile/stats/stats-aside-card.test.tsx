import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { parse } from 'valibot';
import { expect, test, vi } from 'vitest';
import { PlayerRecord } from '#shared/api/players';
import { useProfileStore } from '../../core/profile/profile-store';
import { fakeConnection } from '../../core/testing/fake-connection';
import { fakeService } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { StatsAsideCard } from './stats-aside-card';

vi.mock(
  '../../core/realtime/socket',
  async () => (await import('../../core/testing/fake-connection')).fakeSocketModule,
);

test('shows what the service could not tell as soon as it is back', async () => {
  useProfileStore.setState({ profile: parse(PlayerRecord, { id: 'p1', displayName: 'Ada' }) });
  fakeService({});
  const { host } = render(
    <MemoryRouter>
      <StatsAsideCard />
    </MemoryRouter>,
  );
  await act(async () => {});
  expect(host.textContent).toBe('');

  fakeService({ 'GET /api/stats/p1': { player: { eloRating: 1486 } } });
  await act(async () => fakeConnection.setConnected(true));
  expect(host.textContent).toContain('Your Stats');
});
