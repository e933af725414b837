/*
 * Checks against a faked service when the card appears and when it loads its figures again. The
 * player and the live match are put straight into the stores that the card reads.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { parse } from 'valibot';
import { expect, test, vi } from 'vitest';
import { LiveGame } from '#shared/api/live-game';
import { PlayerRecord } from '#shared/api/players';
import { useLiveGameStore } from '../../core/live-game/live-game-store';
import { useProfileStore } from '../../core/profile/profile-store';
import { fakeService } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { StatsAsideCard } from './stats-aside-card';

// Vitest moves this call above the imports, so the factory loads the fake itself instead of using
// an imported name.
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
  // With no expected words the end becomes undefined, so the whole text must be empty; a slice up
  // to 0 would match whatever the card shows.
  expect(host.textContent.slice(0, words.length || undefined)).toBe(words);
});

test('the card counts a match that ends after the player has left it', async () => {
  useProfileStore.setState({ profile: parse(PlayerRecord, { id: 'p1', displayName: 'Ada' }) });
  useLiveGameStore.setState({ live: parse(LiveGame, { roomCode: 'R1' }) });
  let gamesPlayed = 6;
  // A function as the answer reads `gamesPlayed` at each request, so the second one gets 7.
  fakeService({ 'GET /api/stats/p1': () => ({ player: {}, combined: { gamesPlayed } }) });
  const { host } = render(
    <MemoryRouter>
      <StatsAsideCard />
    </MemoryRouter>,
  );
  await act(async () => {});
  expect(host.textContent).toContain('Games Played6');
  gamesPlayed = 7;
  await act(async () => useLiveGameStore.setState({ live: null }));
  expect(host.textContent).toContain('Games Played7');
});
