import { randomUUID } from 'node:crypto';
import type { DefaultEventsMap, Server } from 'socket.io';
import type { PlayerRecord } from '#shared/api/players';
import type { RootServerEvents } from '#shared/api/root-namespace';
import { MINUTE_MS } from '#shared/lib/dates';
import { countText, textOf } from '#shared/lib/texts';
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

const STATES: Readonly<Record<BanScope, string>> = { CHAT: 'muted', ACCOUNT: 'banned' };

/** In minutes. */
const UNITS = [
  [24 * 60, 'day'],
  [60, 'hour'],
  [1, 'minute'],
] as const;

const endOf = ({ expiresAt }: Pick<Ban, 'expiresAt'>) => expiresAt?.getTime() ?? Infinity;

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

  /** "muted for another 3 hours", since nobody here knows the clock of whoever reads it. */
  function stateOf(ban: Ban): string {
    const state = STATES[ban.scope];
    if (!ban.expiresAt) return state;
    const minutes = Math.ceil((endOf(ban) - now().getTime()) / MINUTE_MS);
    const [size, unit] = UNITS.find(([size]) => minutes >= 2 * size) ?? [1, 'minute'];
    return `${state} for another ${countText(Math.ceil(minutes / size), unit)}`;
  }

  /** As players' pages are told of their mute, which they word in their own clock. */
  function muteOf(player: PlayerRecord): { until?: string } | null {
    const mute = find(player, 'CHAT');
    return mute && (mute.expiresAt ? { until: mute.expiresAt.toISOString() } : {});
  }

  /** The one that stands already and lasts at least as long. */
  function outlasting(player: PlayerRecord, given: Pick<Ban, 'scope' | 'expiresAt'>): Ban | null {
    const standing = find(player, given.scope);
    return standing && endOf(standing) >= endOf(given) ? standing : null;
  }

  return {
    of,
    find,
    lift,
    muteOf,
    /**
     * In place of a shorter one that keeps the player from the same. One that lasts at least as long has to be lifted
     * first. Whoever is muted is told at once.
     */
    add(player: PlayerRecord, given: Omit<Ban, 'id'>): Ban {
      const standing = outlasting(player, given);
      if (standing) throw new Refusal(409, `This player is already ${stateOf(standing)}.`);
      lift(player, given.scope);
      const ban = { id: randomUUID(), ...given };
      byPlayer.set(player.id, [...of(player), ban]);
      const mute = given.scope === 'CHAT' && muteOf(player);
      if (mute) io.to(player.id).emit('chat:muted', mute);
      return ban;
    },
    /**
     * Reads what a player says to others: every such text goes through here before anything changes, and nobody who is
     * muted gets past.
     */
    spoken(player: PlayerRecord, text: unknown): string {
      const mute = find(player, 'CHAT');
      if (mute) throw new Refusal(403, `You are ${stateOf(mute)}.`, 'MUTED');
      return textOf(text).trim();
    },
    refuseBanned(player: PlayerRecord): void {
      const ban = find(player, 'ACCOUNT');
      if (ban) throw new Refusal(403, `You are ${stateOf(ban)}. ${ban.reason}`);
    },
    /** How many players are kept from something. */
    count: (players: readonly PlayerRecord[]) => players.filter((player) => of(player).length > 0).length,
  };
}
