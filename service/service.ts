import { getRequestListener } from '@hono/node-server';
import { Server } from 'socket.io';
import { accounts } from './accounts/accounts';
import { companions } from './companions/companions';
import { clock } from './core/clock';
import type { Family, Ground } from './core/family';
import { createHttp } from './core/http';
import { createLoopbackServer } from './core/loopback-server';
import { FAMILIES } from './family-table';
import { greetingText } from './greeting';
import { evidenceKey } from './reports/evidence-key';

const USUAL_PORT = 4870;

interface ServiceOptions {
  /** 0 picks any free port. */
  port?: number;
  /** Receives everything that the service prints, above all the e-mails. */
  log?(text: string): void;
}

export interface LocalService {
  origin: string;
  greeting: string;
  /** Base64 public key with which clients encrypt evidence. */
  evidenceKey: string;
  /** The return value of a family, for example `use(outbox).sentTo(address)` or `use(clock).advance(ms)`. */
  use: Ground['use'];
  /**
   * Starts simulated players, for a user without opponents, and returns the function that stops them. With a pace of 10
   * they act ten times as fast as people.
   */
  wakeCompanions(pace?: number): () => void;
  /** Closes every connection and stops listening. */
  close(): Promise<void>;
  /** Listens at the same address again, with all data kept. */
  reopen(): Promise<void>;
}

/** Starts a service that holds only the sample data. Running services share no state. */
export async function startService(options: ServiceOptions = {}): Promise<LocalService> {
  const { port = USUAL_PORT, log = console.log } = options;
  const { server, origin, close, reopen } = await createLoopbackServer(port);
  const http = createHttp(log);
  const io = new Server({
    cors: { origin: '*' },
    serveClient: false,
    // Short intervals, as the opponent has to wait until a dead connection is noticed.
    pingInterval: 10_000,
    pingTimeout: 10_000,
  });

  const handedOut = new Map<Family, unknown>();
  function use<T>(family: Family<T>): T {
    if (!handedOut.has(family)) handedOut.set(family, family(ground));
    return handedOut.get(family) as T;
  }
  const ground: Ground = { origin, http, io, log, use };
  FAMILIES.forEach(use);

  server.on('request', getRequestListener(http.fetch));
  io.attach(server);
  server.prependListener('request', (_request, response) => {
    // Clients set their clock by the Date header, so it must follow the service's clock, which tests move forward.
    response.setHeader('Date', use(clock).now().toUTCString());
    // Chromium requires this header before a page may call a server on the user's own machine.
    response.setHeader('Access-Control-Allow-Private-Network', 'true');
  });

  const greeting = greetingText(origin, use(accounts).seeds);
  const { publicKey } = use(evidenceKey);
  return {
    origin,
    greeting,
    evidenceKey: publicKey,
    use,
    wakeCompanions: (pace) => use(companions)(pace),
    close,
    reopen,
  };
}
