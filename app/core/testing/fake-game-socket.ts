import { fakeSocketModule } from './fake-connection';

/** Use with `vi.mock` to replace `realtime/game-socket`. */
export const { getSocket: getGameSocket, getConnectedSocket: getConnectedGameSocket } = fakeSocketModule;
export function closeGameSocket(): void {}
