/**
 * A value in `localStorage`. The storage can be full, blocked or edited by hand: `read` falls back on the default, and
 * a failed `write` never throws; that value is lost at the next start.
 */
interface StoredValue<T> {
  read(): T;
  write(value: T): void;
  clear(): void;
  /** Calls the listener when another window writes the value. Returns a function that stops it. */
  follow(listener: (value: T) => void): () => void;
}

interface Format<T> {
  parse(text: string | null): T;
  /** Null removes the key. */
  format(value: T): string | null;
}

/** 'player' values are deleted when the player signs out or changes; 'device' values stay for the next player. */
type Owner = 'player' | 'device';

/** Lists the keys of all 'player' values. The modules that wrote them may not be loaded when the player leaves. */
const PLAYER_KEYS = 'qlmr.player-keys';

function playerKeys(): string[] {
  try {
    return (localStorage.getItem(PLAYER_KEYS) ?? '').split('\n').filter(Boolean);
  } catch {
    return [];
  }
}

export function forgetPlayerValues(): void {
  try {
    for (const key of [...playerKeys(), PLAYER_KEYS]) localStorage.removeItem(key);
  } catch {}
}

export function storedValue<T>(owner: Owner, key: string, { parse, format }: Format<T>): StoredValue<T> {
  const clear = () => {
    try {
      localStorage.removeItem(key);
    } catch {}
  };
  const read = () => {
    try {
      return parse(localStorage.getItem(key));
    } catch {
      return parse(null);
    }
  };
  return {
    clear,
    read,
    write(value) {
      const text = format(value);
      if (text === null) return clear();
      try {
        const keys = playerKeys();
        // List the key before writing the value, or a failure in between would leave a value that is never deleted.
        if (owner === 'player' && !keys.includes(key)) {
          localStorage.setItem(PLAYER_KEYS, [...keys, key].join('\n'));
        }
        localStorage.setItem(key, text);
      } catch {}
    },
    follow(listener) {
      const listen = (event: StorageEvent) => event.key === key && listener(read());
      window.addEventListener('storage', listen);
      return () => window.removeEventListener('storage', listen);
    },
  };
}

export function storedText(owner: Owner, key: string): StoredValue<string | null> {
  return storedValue(owner, key, { parse: (text) => text, format: (value) => value });
}

/** Stored as "true", or no key at all for false. */
export function storedFlag(owner: Owner, key: string): StoredValue<boolean> {
  return storedValue(owner, key, {
    parse: (text) => text === 'true',
    format: (value) => (value ? 'true' : null),
  });
}

/** Stored as "1" or "0"; `usual` is the default while nothing is stored. */
export function storedSwitch(owner: Owner, key: string, usual: boolean): StoredValue<boolean> {
  return storedValue(owner, key, {
    parse: (text) => (usual ? text !== '0' : text === '1'),
    format: (isOn) => (isOn ? '1' : '0'),
  });
}

/** Stored as JSON. `accept` validates the parsed value, which is undefined while nothing is stored. */
export function storedJson<T>(owner: Owner, key: string, accept: (found: unknown) => T): StoredValue<T> {
  return storedValue(owner, key, {
    parse: (text) => accept(text === null ? undefined : JSON.parse(text)),
    format: (value) => JSON.stringify(value),
  });
}
