import { createSocket, type Socket } from 'node:dgram';
import { onTestFinished } from 'vitest';
import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { gameNamespace } from '../../service/rooms/game-namespace';
import type { LocalService } from '../../service/service';

const LOOPBACK = '127.0.0.1';

interface StandIn {
  socket: Socket;
  /** Kept here, because `socket.address()` throws after the socket was closed. */
  port: number;
}

/**
 * Relays the media packets between two players, so that a test can interrupt them. To make the pages send through it,
 * it replaces the addresses in all ICE candidates that the service passes on.
 */
export function cuttablePath(service: LocalService) {
  /** "host:port" on which a page receives → the socket to which the other page sends instead. */
  const standIns = new Map<string, Promise<StandIn>>();
  /** "host:port" → id of the player whose page receives there. */
  const owners = new Map<string, string>();
  const cutOff = new Set<string>();
  let isCut = false;

  function isReached(key: string): boolean {
    const owner = owners.get(key);
    // Browsers send from new ports before the candidate for them has passed the service.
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
    // Packets may still arrive after the sockets were closed.
    isCut = true;
    for (const { socket } of await Promise.all(standIns.values())) socket.close();
  });

  /**
   * Replaces the address in a candidate ("candidate:1 1 udp 2113937151 192.168.1.4 40000 typ host …") with that of its
   * relay. Returns "" for kinds of candidates that can't be relayed.
   */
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
      // Keep the order of the messages.
      last = last.then(async () => {
        if (isRecord(signal)) await redirectSignal(signal, connection.data.playerId);
        next();
      });
    });
  });

  return {
    /** Interrupts the packets of one player, or without `playerId` those of everybody. */
    setCut(cut: boolean, playerId?: string): void {
      if (playerId === undefined) isCut = cut;
      else if (cut) cutOff.add(playerId);
      else cutOff.delete(playerId);
    },
  };
}
