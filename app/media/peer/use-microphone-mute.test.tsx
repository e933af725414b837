/*
 * Toggles the mute through a small button component and reads the result from the local media
 * store, where the hook's effect puts it.
 */
import { expect, test } from 'vitest';
import { press } from '../../core/testing/controls';
import { render } from '../../core/testing/render';
import { useLocalMedia } from './local-media';
import { useMicrophoneMute } from './use-microphone-mute';

function Mute({ room }: { room: string }) {
  const [isMuted, toggle] = useMicrophoneMute(room);
  return (
    <button type="button" onClick={toggle}>
      {isMuted ? 'Unmute' : 'Mute'}
    </button>
  );
}

test('a muted player stays muted after a rematch and a reload, but not in another match', async () => {
  const isMuted = () => useLocalMedia.getState().isMuted;
  const { redraw } = render(<Mute room="ONE" />);
  await press('Mute');
  redraw(<Mute room="TWO" />);
  expect(isMuted()).toBe(true);
  // Unmounting discards the React state, so the next mount depends on the stored room, which the
  // rematch changed to TWO.
  redraw(null);
  redraw(<Mute room="TWO" />);
  expect(isMuted()).toBe(true);
  redraw(null);
  redraw(<Mute room="THREE" />);
  expect(isMuted()).toBe(false);
});
