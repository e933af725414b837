import type { Socket } from 'socket.io-client';
import type { RootClientEvents } from '#shared/api/root-namespace';
import { type Read, read, type Schema } from '#shared/lib/reading';
import { passEmailUnverified } from '../api/refusals';
import { getConnectedSocket } from './socket';

/** As long as players wait before they press again. A message that wasn't sent by then is dropped. */
const ANSWER_LIMIT_MS = 10_000;

type Message<Event extends keyof RootClientEvents> = Parameters<RootClientEvents[Event]>[0];

/**
 * What the service answers to one message on the app-wide connection, or null when it doesn't within the limit, or
 * before the connection is lost.
 */
export async function askService<Event extends keyof RootClientEvents, S extends Schema>(
  event: Event,
  message: Message<Event>,
  answer: S,
  limitMs = ANSWER_LIMIT_MS,
): Promise<Read<S> | null> {
  const connection: Pick<Socket, 'timeout'> = getConnectedSocket();
  const said: unknown = await connection
    .timeout(limitMs)
    .emitWithAck(event, message)
    .catch(() => null);
  const { success, output } = read(answer, passEmailUnverified(said));
  return success ? output : null;
}
