/*
 * Plays through leaving the collection page with unsaved heroes and accepting the offer late,
 * against a fake service that remembers the saved collection.
 */
import { act } from 'react';
import { expect, test } from 'vitest';
import { useProfileStore } from '../../../core/profile/profile-store';
import { beginSession } from '../../../core/session/session';
import { press } from '../../../core/testing/controls';
import { fakeService } from '../../../core/testing/fake-service';
import { render } from '../../../core/testing/render';
import { useToastStore } from '../../../core/toasts/toast-store';
import { CollectionActions } from './collection-actions';

test("a late click on the offer to save heroes doesn't undo later changes", async () => {
  beginSession({ token: 't1', playerId: 'p1', remember: true });
  let collection = ['monk'];
  fakeService({
    'GET /api/players/p1': () => ({ id: 'p1', displayName: 'Ada', collection }),
    'PUT /api/players/p1/collection': ({ body }) => {
      ({ characterIds: collection } = body as { characterIds: string[] });
      return new Response();
    },
  });
  const { loadProfile, toggleCharacter } = useProfileStore.getState();
  const open = () => render(<CollectionActions roster={[]} isSaving={false} setSaving={() => {}} />);
  // Only offers can be clicked; the toasts that report a result have no `onClick`.
  const offers = () => useToastStore.getState().toasts.filter(({ onClick }) => onClick);
  await loadProfile();

  const first = open();
  act(() => toggleCharacter('bard', true));
  // Removing the component triggers the offer, which remembers monk as saved and monk and bard as
  // selected. The reload then drops bard from the profile.
  first.redraw(null);
  await loadProfile();
  act(() => toggleCharacter('ninja', true));
  // The click adds bard to the current monk and ninja instead of replacing them.
  await act(async () => offers()[0]?.onClick?.());
  // The click handler doesn't return the promise of the save, so the result is polled.
  await expect.poll(() => collection.toSorted()).toEqual(['bard', 'monk', 'ninja']);

  open();
  await press('Save');
  expect(offers()).toEqual([]);
});
