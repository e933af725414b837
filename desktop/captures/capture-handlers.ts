import type { BridgeChannel, BridgeHandlers } from '#shared/bridge/protocol';
import { flagFrom, gameIdFrom, labelFrom } from './arguments';
import type { CaptureStore } from './capture-store';

type CaptureChannel = Extract<BridgeChannel, `capture:${string}`>;

export function captureHandlers(store: CaptureStore): BridgeHandlers<CaptureChannel> {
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
