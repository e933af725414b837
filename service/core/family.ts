import type { Hono } from 'hono';
import type { Server } from 'socket.io';

/** What every family of calls stands on. */
export interface Ground {
  /** Where the service answers, without a slash at the end. */
  readonly origin: string;
  readonly http: Hono;
  readonly io: Server;
  log(text: string): void;
  /** What another family hands out in this running service. */
  use<T>(family: Family<T>): T;
}

/**
 * One family of calls with its part of the state. It registers what it answers, fills its state with something to
 * look at, and hands out what other families and tests may do with it.
 */
export type Family<T = unknown> = (ground: Ground) => T;
