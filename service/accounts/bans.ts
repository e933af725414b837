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
  /** Null for a permanent ban. */
  readonly expiresAt: Date | null;
}

const STATES: Readonly<Record<BanScope, string>> = { CHAT: 'muted', ACCOUNT: 'banned' };

/** Units with their size in minutes. */
const UNITS = [
  [24 * 60, 'day'],
  [60, 'hour'],
  [1, 'minute'],
] as const;

const endOf = ({ expiresAt }: Pick<Ban, 'expiresAt'>) => expiresAt?.getTime() ?? Infinity;

/** Mutes (scope CHAT) and account bans (scope ACCOUNT), which also prevent signing in. */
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

  /** Such as "muted for another 3 hours": a duration, as the service doesn't know the reader's time zone. */
  function stateOf(ban: Ban): string {
    const state = STATES[ban.scope];
    if (!ban.expiresAt) return state;
    const minutes = Math.ceil((endOf(ban) - now().getTime()) / MINUTE_MS);
    const [size, unit] = UNITS.find(([size]) => minutes >= 2 * size) ?? [1, 'minute'];
    return `${state} for another ${countText(Math.ceil(minutes / size), unit)}`;
  }

  /** The mute as clients receive it; they format the end date in their own time zone. */
  function muteOf(player: PlayerRecord): { until?: string } | null {
    const mute = find(player, 'CHAT');
    return mute && (mute.expiresAt ? { until: mute.expiresAt.toISOString() } : {});
  }

  /** An existing ban of the same scope that lasts at least as long as the given one. */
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
     * Replaces a shorter ban of the same scope, and refuses when an existing one lasts at least as long: that must be
     * lifted first. A muted player's clients are notified at once.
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
     * Returns the trimmed text, or refuses if the player is muted. Every text that other players will read must pass
     * through here, before the call changes anything.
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
    /** How many of these players are muted or banned. */
    count: (players: readonly PlayerRecord[]) => players.filter((player) => of(player).length > 0).length,
  };
}
