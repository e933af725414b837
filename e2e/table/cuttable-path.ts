import { createSocket } from 'node:dgram';
import { once } from 'node:events';
import { onTestFinished } from 'vitest';
import type { PlayerRecord } from '#shared/api/players';
import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { gameNamespace } from '../../service/rooms/game-namespace';
import type { LocalService } from '../../service/service';

const LOOPBACK = '127.0.0.1';

/** One player's end of the way. */
async function openEnd({ id }: PlayerRecord) {
  /** Takes what the other player sends to this one. */
  const socket = createSocket('udp4').bind(0, LOOPBACK);
  await once(socket, 'listening');
  onTestFinished(() => {
    socket.close();
  });
  /** Where the player's page is reached. */
  const page = { port: 0, host: LOOPBACK };
  return { id, socket, page };
}

type End = Awaited<ReturnType<typeof openEnd>>;

/** "candidate:1 1 udp 2113937151 192.168.1.4 40000 typ host …" becomes one that leads here; "" drops it. */
function redirect({ page, socket }: End, candidate: string): string {
  const fields = candidate.split(' ');
  const [, , protocol, , host = '', port, , type] = fields;
  if (protocol?.toLowerCase() !== 'udp' || type !== 'host' || host.includes(':')) return '';
  Object.assign(page, { port: Number(port), host });
  return fields.with(4, LOOPBACK).with(5, String(socket.address().port)).join(' ');
}

function redirectSignal(end: End, { candidate, description }: UnknownRecord): void {
  if (isRecord(candidate)) candidate.candidate = redirect(end, String(candidate.candidate));
  if (!isRecord(description)) return;
  description.sdp = String(description.sdp).replace(/a=(candidate:.*)\r\n/g, (_line, candidate) => {
    const redirected = redirect(end, candidate);
    return redirected && `a=${redirected}\r\n`;
  });
}

/**
 * Leads what two players send each other through here, as through a router that may fail: the service tells each page
 * that the other one is reached at this address.
 */
export async function cuttablePath(service: LocalService, players: readonly [PlayerRecord, PlayerRecord]) {
  const ends = [await openEnd(players[0]), await openEnd(players[1])] as const;
  let isCut = false;

  for (const [to, from] of [ends, ends.toReversed()] as [End, End][]) {
    to.socket.on('message', (packet, { port, address }) => {
      Object.assign(from.page, { port, host: address });
      if (!isCut && to.page.port) from.socket.send(packet, to.page.port, to.page.host);
    });
  }

  service.use(gameNamespace).io.on('connection', (connection) => {
    const end = ends.find(({ id }) => id === connection.data.playerId);
    connection.use(([_event, signal], next) => {
      if (end && isRecord(signal)) redirectSignal(end, signal);
      next();
    });
  });

  return {
    setCut(cut: boolean): void {
      isCut = cut;
    },
  };
}
