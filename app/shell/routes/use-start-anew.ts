import { useEffect, useEffectEvent } from 'react';
import { useNavigate } from 'react-router';
import { isBroadcastWindow } from '../../core/device/which-window';
import { useAuthStore } from '../../core/session/auth-store';

/** Goes back to the first history entry of this window. Does nothing in browsers without the Navigation API. */
async function goToFirst(): Promise<void> {
  const { navigation }: { navigation?: Navigation } = window;
  const first = navigation?.entries().find(({ sameDocument }) => sameDocument);
  if (first && first.key !== navigation?.currentEntry?.key) await navigation?.traverseTo(first.key).finished;
}

/**
 * After signing out, goes to the start page and clears the history, so that the next player can't go back to the
 * screens of this one.
 */
export function useStartAnew(): void {
  const navigate = useNavigate();
  const startAnew = useEffectEvent(async () => {
    await goToFirst().catch(() => {});
    await navigate('/', { replace: true });
    // Adding an entry removes all entries after it.
    await navigate('/');
  });
  useEffect(
    () =>
      useAuthStore.subscribe((now, before) => {
        const hasLeft = before.isAuthenticated && !now.isAuthenticated;
        // The broadcast window always shows the broadcast, whoever is signed in.
        if (hasLeft && !isBroadcastWindow()) void startAnew();
      }),
    [],
  );
}
