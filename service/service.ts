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
  /** 0 for any free one. */
  port?: number;
  /** Takes what there is to print, e-mails above all. */
  log?(text: string): void;
}

export interface LocalService {
  origin: string;
  greeting: string;
  /** Public key, as base64, that applications have to seal evidence to. */
  evidenceKey: string;
  /** What a family hands out, as in `use(outbox).sentTo(address)` and `use(clock).advance(ms)`. */
  use: Ground['use'];
  /**
   * Brings in players of the service's own, for somebody who is alone here; answers what sends them home. They take a
   * person's time for everything, or a part of it: with a pace of 10, the tenth.
   */
  wakeCompanions(pace?: number): () => void;
  /** Cuts every connection and answers nobody any more. */
  close(): Promise<void>;
  /** Answers under the same address again and has forgotten nothing. */
  reopen(): Promise<void>;
}

/** Starts a service with nothing but its seeds in it; other running ones share nothing with it. */
export async function startService(options: ServiceOptions = {}): Promise<LocalService> {
  const { port = USUAL_PORT, log = console.log } = options;
  const { server, origin, close, reopen } = await createLoopbackServer(port);
  const http = createHttp(log);
  const io = new Server({
    cors: { origin: '*' },
    serveClient: false,
    // Somebody waits at a table for whoever a dead line has taken away.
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
    // Whoever asks goes by the service's time, which tests move on.
    response.setHeader('Date', use(clock).now().toUTCString());
    // Chromium asks this before it lets a page reach into the machine that it runs on.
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
