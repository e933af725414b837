/*
 * Shows the hero comparison, or sends the player to `/encyclopedia` when the desktop application
 * has listed its packs without finding the required one. The effect starts that listing, and the
 * two store selectors follow its result.
 */
import { useEffect } from 'react';
import { Navigate } from 'react-router';
import { IMAGE_PACK_ID } from '#shared/packs/pack-ids';
import { desktopBridge } from '../../../core/device/desktop-bridge';
import { usePackStore } from '../../packs/pack-store';
import { SquareUpView } from './square-up-view';

/** Redirects to the codex if the hero pack isn't installed. */
export function SquareUpPage() {
  const isOnDesktop = desktopBridge() !== null;
  // A failed listing sets `installedLoaded` too, so the page then redirects rather than staying
  // blank.
  const arePacksListed = usePackStore((store) => !isOnDesktop || store.installedLoaded);
  const hasHeroes = usePackStore((store) => !isOnDesktop || store.installedPacks.has(IMAGE_PACK_ID));

  useEffect(() => void usePackStore.getState().loadInstalled(), []);

  if (hasHeroes) return <SquareUpView />;
  // Renders nothing until the listing has ended. Redirecting earlier would send away a player
  // whose pack just hasn't been listed yet. `replace` keeps this address out of the history, so
  // going back doesn't redirect again.
  return arePacksListed && <Navigate to="/encyclopedia" replace />;
}
