/*
 * Runs an HTTP server that can be closed and opened again at the same address. The port is settled
 * once, at the first start, and both origin and reopen use it from then on.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { Socket } from 'node:net';

const LOOPBACK = '127.0.0.1';

/** Creates a server that is only reachable from this machine. If `wantedPort` is taken, it uses any free port. */
export async function createLoopbackServer(wantedPort: number) {
  const server = createServer();
  const connections = new Set<Socket>();
  // Closing a server waits for its open connections, so close needs this set to end them itself.
  server.on('connection', (connection) => {
    connections.add(connection);
    connection.once('close', () => connections.delete(connection));
  });

  async function listen(port: number): Promise<number> {
    server.listen(port, LOOPBACK);
    await once(server, 'listening');
    const address = server.address();
    return typeof address === 'object' && address ? address.port : port;
  }

  const port = await listen(wantedPort).catch((error: NodeJS.ErrnoException) => {
    if (error.code !== 'EADDRINUSE') throw error;
    // Port 0 lets the system pick a free one.
    return listen(0);
  });

  return {
    server,
    origin: `http://${LOOPBACK}:${port}`,
    async close(): Promise<void> {
      // Listens for the event before closing, so that it can't be missed.
      const closed = once(server, 'close');
      server.close();
      for (const connection of connections) connection.destroy();
      await closed;
    },
    async reopen(): Promise<void> {
      await listen(port);
    },
  };
}
