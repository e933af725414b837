import { useEffect, useEffectEvent } from 'react';
import { useNavigate } from 'react-router';
import { isBroadcastWindow } from '../../core/device/which-window';
import { useAuthStore } from '../../core/session/auth-store';

/** Goes back to where the window began, if the browser tells. */
async function goToFirst(): Promise<void> {
  const { navigation }: { navigation?: Navigation } = window;
  const first = navigation?.entries().find(({ sameDocument }) => sameDocument);
  if (first && first.key !== navigation?.currentEntry?.key) await navigation?.traverseTo(first.key).finished;
}

/** Leaves the next player at the start, from where no way leads back through the screens of this one. */
export function useStartAnew(): void {
  const navigate = useNavigate();
  const startAnew = useEffectEvent(async () => {
    await goToFirst().catch(() => {});
    await navigate('/', { replace: true });
    // A new place ends the way forward.
    await navigate('/');
  });
  useEffect(
    () =>
      useAuthStore.subscribe((now, before) => {
        const hasLeft = before.isAuthenticated && !now.isAuthenticated;
        // Viewers of a stream are shown the broadcast alone, whoever signs in next.
        if (hasLeft && !isBroadcastWindow()) void startAnew();
      }),
    [],
  );
}
