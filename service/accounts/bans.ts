import { randomUUID } from 'node:crypto';
import type { DefaultEventsMap, Server } from 'socket.io';
import type { PlayerRecord } from '#shared/api/players';
import type { RootServerEvents } from '#shared/api/root-namespace';
import type { BanScope } from '#shared/permissions/platform-roles';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';

export interface Ban {
  readonly id: string;
  readonly scope: BanScope;
  readonly reason: string;
  /** Null for one that has no end. */
  readonly expiresAt: Date | null;
}

/** Who may not chat, or not even sign in. */
export function bans(ground: Ground) {
  const { now } = ground.use(clock);
  const io: Server<DefaultEventsMap, RootServerEvents> = ground.io;
  const byPlayer = new Map<string, readonly Ban[]>();

  const of = ({ id }: PlayerRecord) =>
    (byPlayer.get(id) ?? []).filter(({ expiresAt }) => !expiresAt || expiresAt > now());
  const find = (player: PlayerRecord, scope: BanScope) =>
    of(player).find((ban) => ban.scope === scope) ?? null;

  function lift(player: PlayerRecord, scope: BanScope): void {
    byPlayer.set(
      player.id,
      of(player).filter((ban) => ban.scope !== scope),
    );
  }

  /** The words for somebody who is kept from something. */
  function refusal({ expiresAt }: Ban, what: string): string {
    return `You are ${what}${expiresAt ? ` until ${expiresAt.toUTCString()}` : ''}.`;
  }

  return {
    of,
    find,
    lift,
    /** In place of one that keeps the player from the same. Whoever is muted is told at once. */
    add(player: PlayerRecord, given: Omit<Ban, 'id'>): Ban {
      lift(player, given.scope);
      const ban = { id: randomUUID(), ...given };
      byPlayer.set(player.id, [...of(player), ban]);
      const until = ban.expiresAt?.toISOString();
      if (ban.scope === 'CHAT') io.to(player.id).emit('chat:muted', until ? { until } : {});
      return ban;
    },
    /** Why the player can't chat now, or null. */
    silenceOf(player: PlayerRecord): string | null {
      const mute = find(player, 'CHAT');
      return mute && refusal(mute, 'muted');
    },
    refuseBanned(player: PlayerRecord): void {
      const ban = find(player, 'ACCOUNT');
      if (ban) throw new Refusal(403, `${refusal(ban, 'banned')} ${ban.reason}`);
    },
    /** How many players are kept from something. */
    count: (players: readonly PlayerRecord[]) => players.filter((player) => of(player).length > 0).length,
  };
}
