import { fakeSocketModule } from './fake-connection';

/** For `vi.mock` in place of `session/game-socket`. */
export const { getSocket: getGameSocket, getConnectedSocket: getConnectedGameSocket } = fakeSocketModule;
export function closeGameSocket(): void {}
