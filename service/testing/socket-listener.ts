import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { type Namespace, Server } from 'socket.io';
import { afterAll, beforeAll, expect, vi } from 'vitest';

/** Only listens, for tests of the page's real connections. What it hears is kept with the token of who said it. */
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
    /** Waits until nothing but these lines was heard since the last time. */
    async hears(...lines: string[]) {
      // A connection that closes and the next one race each other to the service, and a lost one takes its time.
      await vi.waitFor(() => expect(heard.toSorted()).toEqual(lines.toSorted()), 30_000);
      heard.length = 0;
    },
  };
}
