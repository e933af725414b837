/*
 * Renders both list pages for a session whose player id is null and checks that a text takes the
 * place of the loading line.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { expect, test } from 'vitest';
import { useProfileStore } from '../../core/profile/profile-store';
import { beginSession } from '../../core/session/session';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { ReplaysPage } from './replays-page';
import { SavedReelsPage } from './saved-reels-page';

test.each([
  [ReplaysPage, 'Create a profile to view your game history.'],
  [SavedReelsPage, 'No saved reels'],
])('an account without a profile sees a text instead of a loading state (%#)', async (Page, text) => {
  beginSession({ token: 't1', playerId: null, remember: true });
  // The profile store is shared by both cases, so it starts without a profile in each.
  useProfileStore.getState().reset();
  fakeService({ 'GET /api/auth/me': refusal(401) });
  const { host } = render(
    <MemoryRouter>
      <Page />
    </MemoryRouter>,
  );
  // Lets the refused request settle before the text is checked.
  await act(async () => {});
  expect(host.textContent).toContain(text);
});
