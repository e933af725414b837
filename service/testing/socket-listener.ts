import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { type Namespace, Server } from 'socket.io';
import { afterAll, beforeAll, expect, vi } from 'vitest';

/**
 * A socket server that only records what clients send, with the token of each sender. For tests of the client's real
 * connections.
 */
export function socketListener(namespace = '/') {
  const http = createServer();
  const server = new Server(http, { cors: { origin: '*' } });
  const connections: Namespace = server.of(namespace);
  const heard: string[] = [];

  connections.on('connection', (connection) => {
    const { token } = connection.handshake.auth;
    heard.push(`${token} connects`);
    connection.onAny((event) => heard.push(`${token} says ${event}`));
    connection.on('disconnect', () => heard.push(`${token} leaves`));
  });

  beforeAll(() => new Promise<void>((resolve) => http.listen(0, '127.0.0.1', resolve)));
  afterAll(() => server.close());

  return {
    connections,
    origin: () => `http://127.0.0.1:${(http.address() as AddressInfo).port}`,
    /** Waits until exactly these lines have been received since the last call. */
    async hears(...lines: string[]) {
      // The order isn't fixed when one connection closes and another opens, and reconnecting takes a while.
      await vi.waitFor(() => expect(heard.toSorted()).toEqual(lines.toSorted()), 30_000);
      heard.length = 0;
    },
  };
}
