import type { ApiResult } from '#modules/kit/frame/host-api';
import { authedFetch } from '../api/authed-fetch';
import { ownerKeyForPath } from './owner-keys';

/**
 * The request functions that the client passes to page modules. They send the player's token and paths are relative to
 * the service's `/api`. They never reject: without a response, the status is 0.
 */

const NO_ANSWER: ApiResult = { ok: false, status: 0, data: null };

type ReadBody = (response: Response) => Promise<unknown>;

async function request(url: string, options: () => Promise<RequestInit>, readBody: ReadBody) {
  try {
    const response = await authedFetch(url, await options());
    const { ok, status } = response;
    return { ok, status, data: await readBody(response) };
  } catch {
    return NO_ANSWER;
  }
}

/** Some answers are plain text, e.g. an exported list of players. */
async function jsonOrText(response: Response): Promise<unknown> {
  const text = await response.text();
  try {
    return JSON.parse(text);
  } catch {
    return text || null;
  }
}

const json: ReadBody = (response) => response.json().catch(() => null);

function jsonOptions(method: string, body: unknown, headers: Readonly<Record<string, string>> = {}) {
  return {
    method,
    headers: { 'Content-Type': 'application/json', ...headers },
    ...(body !== undefined && { body: JSON.stringify(body) }),
  };
}

function fileOptions(file: File, headers?: Readonly<Record<string, string>>): RequestInit {
  const body = new FormData();
  body.append('file', file);
  return { method: 'POST', headers, body };
}

/** For the organizers' hub and the store hub. */
export function hubApiRequest(origin: string, method: string, path: string, body?: unknown) {
  return request(`${origin}/api${path}`, async () => jsonOptions(method, body), json);
}

export function hubUpload(origin: string, path: string, file: File) {
  return request(`${origin}/api${path}`, async () => fileOptions(file), json);
}

/** Returns a file as an ArrayBuffer. */
export function hubApiBinary(origin: string, path: string) {
  return request(
    `${origin}/api${path}`,
    async () => ({}),
    async (response) => (response.ok ? response.arrayBuffer() : null),
  );
}

async function ownerKeyHeader(path: string): Promise<Record<string, string>> {
  const key = await ownerKeyForPath(path);
  return key ? { 'x-organizer-key': key } : {};
}

/** For the tournament console. Requests about a tournament contain its owner key. */
export function consoleApiRequest(origin: string, method: string, path: string, body?: unknown) {
  return request(
    `${origin}/api${path}`,
    async () => jsonOptions(method, body, await ownerKeyHeader(path)),
    jsonOrText,
  );
}

export function consoleUpload(origin: string, path: string, file: File) {
  return request(`${origin}/api${path}`, async () => fileOptions(file, await ownerKeyHeader(path)), json);
}
