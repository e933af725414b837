/*
 * Serves HTTP calls and socket.io events from one server on a free local port until the test ends.
 * A request is matched to a call by method and path, then its fields and token are checked, and
 * only then is the answer computed. Calls and events share one lobby, so a change made through one
 * is visible through the other. Both also report to the same `faults` array, which the caller
 * receives and can inspect at any time.
 */
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { Server } from 'socket.io';
import { onTestFinished } from 'vitest';
import { type Calls, faultOf, type Json } from './agreement';
import { agreedCalls } from './calls';
import { agreedEvents } from './events';

/**
 * Turns a line such as `GET? /rooms/:code name` into the method `GET`, the token mark `?`, the
 * pattern `^/rooms/(?<code>[^/]+)$` and the agreed fields `name`. A path parameter matches one
 * segment and never a slash.
 */
function readCall([line, answer]: [string, Calls[string]]) {
  const [, method, token, path = '', agreed = ''] = /^(\w+)(\W?) (\S+) ?(.*)$/.exec(line) ?? [];
  const pattern = new RegExp(`^${path.replaceAll(/:(\w+)/g, '(?<$1>[^/]+)')}$`);
  return { method, token, pattern, agreed, answer };
}

async function readFields(request: IncomingMessage, query: URLSearchParams): Promise<Json> {
  // No query and an empty body both give `undefined`, so `faultOf` sees the same value for
  // "nothing sent".
  if (request.method === 'GET') return query.size ? Object.fromEntries(query) : undefined;
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk);
  const body = Buffer.concat(chunks).toString();
  // The header must be exactly this value. With any other, the body stays a string.
  return body && request.headers['content-type'] === 'application/json'
    ? JSON.parse(body)
    : body || undefined;
}

/**
 * A minimal service that knows only the agreed interface between client and service. It rejects everything else, and
 * its answers contain only what the client requires.
 */
export async function startOtherService() {
  const faults: string[] = [];
  function report(what: string, fault: string): void {
    console.error(what, fault);
    faults.push(`${what} ${fault}`);
  }
  const lobby = { code: 'TABL', players: [] };
  const calls = Object.entries(agreedCalls(lobby)).map(readCall);

  async function answer(request: IncomingMessage, response: ServerResponse): Promise<void> {
    response.setHeader('Access-Control-Allow-Origin', '*');
    response.setHeader('Access-Control-Allow-Headers', 'Authorization, Content-Type');
    response.setHeader('Access-Control-Allow-Methods', 'GET, POST, PUT, PATCH, DELETE');
    const { pathname, searchParams } = new URL(request.url ?? '', 'http://service');
    // Pictures don't exist here.
    const isFile = pathname.startsWith('/assets/');
    // Browsers send the preflight request without the token, so it has to be answered before the
    // checks. Neither case counts as a fault.
    if (request.method === 'OPTIONS' || isFile) return void response.writeHead(isFile ? 404 : 204).end();

    const { authorization } = request.headers;
    const fields = await readFields(request, searchParams);
    const call = calls.find(({ method, pattern }) => method === request.method && pattern.test(pathname));
    let fault = call ? faultOf(call.agreed, fields) : 'is not known';
    // `?` makes the token optional, `!` forbids it, and no mark requires it. For `!` with a
    // header, `true === true` is a fault; for no mark without a header, `false === false` is. A
    // fault in the fields takes precedence.
    if (call && call.token !== '?' && (call.token === '!') === Boolean(authorization))
      fault ||= 'is wrong about the token';
    if (!call || fault) {
      report(`${request.method} ${request.url}`, fault);
      return void response.writeHead(400).end();
    }
    const who = authorization?.replace('Bearer ', '') ?? '';
    const path = call.pattern.exec(pathname)?.groups ?? {};
    const content = call.answer({ who, path, fields: fields ?? {} });
    // Only `undefined` means "no content"; `null` is sent as JSON with status 200.
    if (content === undefined) return void response.writeHead(204).end();
    response.writeHead(200, { 'Content-Type': 'application/json' }).end(JSON.stringify(content));
  }

  const server = createServer((request, response) => {
    // socket.io answers these requests on the same server, so a second answer from here would
    // collide with it.
    if (!request.url?.startsWith('/socket.io/')) void answer(request, response);
  });
  const sockets = new Server(server, {
    cors: { origin: '*', allowedHeaders: ['Authorization', 'Content-Type'] },
  });
  agreedEvents(sockets, lobby, report);
  // Port 0 lets the system choose a free one, which `address()` can tell only once the server is
  // listening.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  // This closes the HTTP server too.
  onTestFinished(() => sockets.close());
  const { port } = server.address() as AddressInfo;
  return { origin: `http://127.0.0.1:${port}`, standIn: '', faults };
}
