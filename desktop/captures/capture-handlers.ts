/*
 * Connects the capture channels to a store. Arguments are checked while the call to the store is
 * being put together, so an invalid one throws at once and the store's method never runs. The name
 * given to `flagFrom` ends up in the error message, as in "Invalid pending".
 */
import type { BridgeHandlers, ChannelsOf } from '#shared/bridge/protocol';
import { flagFrom, gameIdFrom, labelFrom } from './arguments';
import type { CaptureStore } from './capture-store';

export function captureHandlers(store: CaptureStore): BridgeHandlers<ChannelsOf<'capture'>> {
  return {
    'capture:frame': (gameId, label) => store.frame(gameIdFrom(gameId), labelFrom(label)),
    'capture:bundle': (gameId) => store.bundle(gameIdFrom(gameId)),
    'capture:mark-requested': (gameId, pending) =>
      store.markRequested(gameIdFrom(gameId), flagFrom('pending', pending)),
    'capture:delete-game': (gameId) => store.deleteGame(gameIdFrom(gameId)),
    'capture:delete-all': () => store.deleteAll(),
    'capture:stats': () => store.stats(),
    'capture:purge': (allowGraceExpiry) =>
      store.purge({ allowGraceExpiry: flagFrom('allowGraceExpiry', allowGraceExpiry) }),
  };
}
