import { once } from 'node:events';
import { type AddressInfo, connect, createServer, type Socket } from 'node:net';
import { onTestFinished } from 'vitest';

type LineState = 'open' | 'closed' | 'silent';

/** One player's line to the service, which may fail while everybody else goes on talking to it. */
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
    /** What is said on a silent line arrives when it is open again, as after a short loss of the network. */
    set(next: LineState): void {
      state = next;
      for (const socket of sockets) apply(socket);
    },
  };
}
