import type { Hono } from 'hono';
import type { Server } from 'socket.io';

/** What a family gets to work with. */
export interface Ground {
  /** The base URL of the service, without a trailing slash. */
  readonly origin: string;
  readonly http: Hono;
  readonly io: Server;
  log(text: string): void;
  /** The return value of another family in this running service. */
  use<T>(family: Family<T>): T;
}

/**
 * A group of related API calls with their state. The function registers its routes, fills its state with sample data,
 * and returns what other families and tests may use.
 */
export type Family<T = unknown> = (ground: Ground) => T;
