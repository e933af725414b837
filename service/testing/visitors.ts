import { io, type Socket } from 'socket.io-client';
import { afterAll, onTestFinished } from 'vitest';
import type { GameCommands, GameServerEvents } from '#shared/api/game-events';
import type { LiveTournamentCommands, LiveTournamentEvents } from '#shared/api/live-tournament-events';
import type { RootClientEvents, RootServerEvents } from '#shared/api/root-namespace';
import { accounts } from '../accounts/accounts';
import { sessions } from '../accounts/sessions';
import { liveGames } from '../rooms/live-games';
import { type LocalService, startService } from '../service';

type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

/** Starts a service that is closed at the end of the test. */
export async function startTestService(): Promise<LocalService> {
  const service = await startService({ port: 0, log() {} });
  onTestFinished(() => service.close());
  return service;
}

/** Returns a function that sends requests such as "GET /api/friends" with this token. */
export function caller({ origin }: LocalService, token?: string) {
  return async (request: `${Method} /${string}`, content?: object) => {
    const [method, path] = request.split(' ');
    const headers = new Headers(token ? { Authorization: `Bearer ${token}` } : {});
    const isForm = content instanceof FormData;
    if (content && !isForm) headers.set('Content-Type', 'application/json');
    const response = await fetch(`${origin}${path}`, {
      method,
      headers,
      body: isForm ? content : JSON.stringify(content),
    });
    const isJson = response.headers.get('Content-Type')?.includes('json');
    return { status: response.status, body: await (isJson ? response.json() : response.text()) };
  };
}

export function signInAs(service: LocalService, username: string) {
  const account = service.use(accounts).named(username);
  if (!account) throw new Error(`There is no sample account called ${username}`);
  const { token } = service.use(sessions).open(account);
  return { account, player: account.player, token, call: caller(service, token) };
}

/** Starts a service for all tests of a file and signs in an administrator who has some data of every kind. */
export async function visitAsAdmin() {
  const service = await startService({ port: 0, log() {} });
  afterAll(() => service.close());
  const { account, player, token } = signInAs(service, 'JuniperVale');
  account.role = 'admin';
  service.use(liveGames).start(player);
  return { origin: service.origin, player, token };
}

/** Resolves once the socket is connected, as events sent before would be lost. */
async function connectTo(address: string, token: string): Promise<Socket> {
  const socket = io(address, { auth: { token }, forceNew: true });
  onTestFinished(() => {
    socket.disconnect();
  });
  await new Promise<void>((resolve, reject) => {
    socket.once('connect', resolve);
    socket.once('connect_error', reject);
  });
  return socket;
}

/** The main socket connection of the player with this token. */
export function connect(
  { origin }: LocalService,
  token: string,
): Promise<Socket<RootServerEvents, RootClientEvents>> {
  return connectTo(origin, token);
}

/** The player's connection to the namespace of game rooms. */
export function connectToGames(
  { origin }: LocalService,
  token: string,
): Promise<Socket<GameServerEvents, GameCommands>> {
  return connectTo(`${origin}/game`, token);
}

/** The player's connection to the namespace of live tournaments. */
export function connectToTournaments(
  { origin }: LocalService,
  token: string,
): Promise<Socket<LiveTournamentEvents, LiveTournamentCommands>> {
  return connectTo(`${origin}/tournament`, token);
}

/** The data of the next event with this name. */
export function next(socket: Socket, event: string): Promise<unknown> {
  return new Promise((resolve) => socket.once(event, resolve));
}
