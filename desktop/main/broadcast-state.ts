import type { BroadcastPlayer, BroadcastState, BroadcastStatusEffect } from '#shared/bridge/protocol';
import {
  BROADCAST_MAX_EFFECTS,
  BROADCAST_MAX_PLAYERS,
  BROADCAST_TEXT_MAX,
} from '#shared/broadcast/state-limits';
import { isRecord } from '#shared/lib/records';

const MAX_JSON_LENGTH = 64 * 1024;

/** Returns a copy that contains only the known fields, and throws if the value is invalid. */
type Copy<T> = (value: unknown) => T;

function invalid(): never {
  throw new TypeError('Invalid broadcast state');
}

const text: Copy<string> = (value) =>
  typeof value === 'string' && value.length <= BROADCAST_TEXT_MAX ? value : invalid();

const number: Copy<number> = (value) =>
  typeof value === 'number' && Number.isFinite(value) ? value : invalid();

function list<T>(maxLength: number, copyItem: Copy<T>): Copy<T[]> {
  return (value) => {
    if (!Array.isArray(value) || value.length > maxLength) invalid();
    // `Array.from` also visits the holes of sparse arrays, which `map` would skip unchecked.
    return Array.from(value, copyItem);
  };
}

function record<T extends object>(fields: { [Name in keyof T]: Copy<T[Name]> }): Copy<T> {
  const copies = Object.entries<Copy<unknown>>(fields);
  return (value) =>
    isRecord(value)
      ? (Object.fromEntries(copies.map(([name, copy]) => [name, copy(value[name])])) as T)
      : invalid();
}

const copyState = record<BroadcastState>({
  players: list(
    BROADCAST_MAX_PLAYERS,
    record<BroadcastPlayer>({
      id: text,
      name: text,
      characterId: text,
      health: number,
      maxHealth: number,
      cp: number,
      statusEffects: list(
        BROADCAST_MAX_EFFECTS,
        record<BroadcastStatusEffect>({ name: text, stacks: number }),
      ),
    }),
  ),
  currentPhase: text,
  turnNumber: number,
  activePlayerIndex: number,
});

/** Returns a copy with only the known fields, or null if the state is invalid or exceeds a limit. */
export function sanitizeBroadcastState(state: unknown): BroadcastState | null {
  try {
    return JSON.stringify(state).length <= MAX_JSON_LENGTH ? copyState(state) : null;
  } catch {
    return null;
  }
}
