import { once } from 'node:events';
import { type AddressInfo, connect, createServer, type Socket } from 'node:net';
import { onTestFinished } from 'vitest';

type LineState = 'open' | 'closed' | 'silent';

/** A proxy between one player's page and the service, which a test can close or pause. */
export async function serviceLine(serviceOrigin: string) {
  const { port, hostname } = new URL(serviceOrigin);
  const sockets = new Set<Socket>();
  let state: LineState = 'open';

  function apply(socket: Socket): void {
    if (state === 'closed') socket.destroy();
    else if (state === 'silent') socket.pause();
    else socket.resume();
  }

  const server = createServer((page) => {
    const service = connect(Number(port), hostname);
    for (const [from, to] of [
      [page, service],
      [service, page],
    ] as const) {
      sockets.add(from);
      from.on('data', (data) => to.write(data));
      from.on('error', () => {});
      from.on('close', () => {
        sockets.delete(from);
        to.destroy();
      });
      apply(from);
    }
  });
  server.listen(0, hostname);
  await once(server, 'listening');
  onTestFinished(() => {
    for (const socket of sockets) socket.destroy();
    server.close();
  });

  return {
    origin: `http://${hostname}:${(server.address() as AddressInfo).port}`,
    /**
     * While the state is "silent", data is held back, as during a short loss of the network. It arrives after "open".
     */
    set(next: LineState): void {
      state = next;
      for (const socket of sockets) apply(socket);
    },
  };
}
