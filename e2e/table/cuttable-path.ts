import { createSocket, type Socket } from 'node:dgram';
import { onTestFinished } from 'vitest';
import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { gameNamespace } from '../../service/rooms/game-namespace';
import type { LocalService } from '../../service/service';

const LOOPBACK = '127.0.0.1';

interface StandIn {
  socket: Socket;
  /** A closed socket no longer tells it. */
  port: number;
}

/**
 * Leads what two players send each other through here, as through a router that may fail: the service tells each page
 * that the other one is reached at this address.
 */
export function cuttablePath(service: LocalService) {
  /** For each port on which a page receives, the socket that stands in for it towards the other page. */
  const standIns = new Map<string, Promise<StandIn>>();
  /** The player who receives on a port, by the same keys. */
  const owners = new Map<string, string>();
  const cutOff = new Set<string>();
  let isCut = false;

  function isReached(key: string): boolean {
    const owner = owners.get(key);
    // Browsers send from new ports before they have named them.
    return !isCut && (owner === undefined ? cutOff.size === 0 : !cutOff.has(owner));
  }

  function standInFor(port: number, host: string): Promise<StandIn> {
    const key = `${host}:${port}`;
    const known = standIns.get(key);
    if (known) return known;
    const socket = createSocket('udp4');
    socket.on('message', async (packet, sender) => {
      const standIn = await standInFor(sender.port, sender.address);
      const from = `${sender.address}:${sender.port}`;
      if (isReached(from) && isReached(key)) standIn.socket.send(packet, port, host);
    });
    const bound = new Promise<StandIn>((resolve) =>
      socket.bind(0, LOOPBACK, () => resolve({ socket, port: socket.address().port })),
    );
    standIns.set(key, bound);
    return bound;
  }
  onTestFinished(async () => {
    // Players may still be speaking.
    isCut = true;
    for (const { socket } of await Promise.all(standIns.values())) socket.close();
  });

  /** "candidate:1 1 udp 2113937151 192.168.1.4 40000 typ host …" becomes one that leads here; "" drops it. */
  async function redirect(candidate: string, playerId: string): Promise<string> {
    const fields = candidate.split(' ');
    const [, , protocol, , host = '', port, , type] = fields;
    if (protocol?.toLowerCase() !== 'udp' || type !== 'host' || host.includes(':')) return '';
    owners.set(`${host}:${port}`, playerId);
    const standIn = await standInFor(Number(port), host);
    return fields.with(4, LOOPBACK).with(5, String(standIn.port)).join(' ');
  }

  async function redirectSignal({ candidate, description }: UnknownRecord, playerId: string): Promise<void> {
    if (isRecord(candidate)) candidate.candidate = await redirect(String(candidate.candidate), playerId);
    if (!isRecord(description)) return;
    const lines = String(description.sdp).split('\r\n');
    const redirected = await Promise.all(
      lines.map(async (line) => {
        if (!line.startsWith('a=candidate:')) return line;
        const candidate = await redirect(line.slice('a='.length), playerId);
        return candidate && `a=${candidate}`;
      }),
    );
    description.sdp = `${redirected.filter(Boolean).join('\r\n')}\r\n`;
  }

  service.use(gameNamespace).io.on('connection', (connection) => {
    let last = Promise.resolve();
    connection.use(([_event, signal], next) => {
      // In the order in which they came.
      last = last.then(async () => {
        if (isRecord(signal)) await redirectSignal(signal, connection.data.playerId);
        next();
      });
    });
  });

  return {
    /** Of one player alone, or else of everybody. */
    setCut(cut: boolean, playerId?: string): void {
      if (playerId === undefined) isCut = cut;
      else if (cut) cutOff.add(playerId);
      else cutOff.delete(playerId);
    },
  };
}
