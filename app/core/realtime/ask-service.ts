import type { Socket } from 'socket.io-client';
import type { RootClientEvents } from '#shared/api/root-namespace';
import { type Read, readOr, type Schema } from '#shared/lib/reading';
import { passEmailUnverified } from '../api/refusals';
import { getConnectedSocket } from './socket';

type Message<Event extends keyof RootClientEvents> = Parameters<RootClientEvents[Event]>[0];

/**
 * Sends a message on the app-wide connection and returns the service's answer. Returns null if the connection is lost
 * first or the time limit is reached. A message that wasn't sent by then is discarded.
 */
export async function askService<Event extends keyof RootClientEvents, S extends Schema>(
  event: Event,
  message: Message<Event>,
  answer: S,
  limitMs?: number,
): Promise<Read<S> | null> {
  const connection: Pick<Socket, 'timeout' | 'emitWithAck'> = getConnectedSocket();
  const asked: Pick<Socket, 'emitWithAck'> = limitMs === undefined ? connection : connection.timeout(limitMs);
  const name: string = event;
  const said: unknown = await asked.emitWithAck(name, message).catch(() => null);
  return readOr(answer, passEmailUnverified(said), null);
}
