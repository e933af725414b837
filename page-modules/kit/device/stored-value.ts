/**
 * A value kept on this device. Storage can be full, blocked or changed by hand, so reading falls back on the
 * default, and a value that can't be written is lost at the next start and never breaks what is going on.
 */
interface StoredValue<T> {
  read(): T;
  write(value: T): void;
  clear(): void;
  /** Hears of what other windows write, until the answered function is called. */
  follow(listener: (value: T) => void): () => void;
}

interface Format<T> {
  parse(text: string | null): T;
  /** Null removes the key. */
  format(value: T): string | null;
}

/** What belongs to a player is forgotten with them; what belongs to the device serves the next one, too. */
type Owner = 'player' | 'device';

/** Names what players left here: the screens that wrote it may not be loaded when a player leaves. */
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
        // Named first, so that nothing is ever kept that would not be forgotten.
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

/** "true" in the store, and no key for false. */
export function storedFlag(owner: Owner, key: string): StoredValue<boolean> {
  return storedValue(owner, key, {
    parse: (text) => text === 'true',
    format: (value) => (value ? 'true' : null),
  });
}

/** "1" or "0" in the store; `usual` until it has been chosen. */
export function storedSwitch(owner: Owner, key: string, usual: boolean): StoredValue<boolean> {
  return storedValue(owner, key, {
    parse: (text) => (usual ? text !== '0' : text === '1'),
    format: (isOn) => (isOn ? '1' : '0'),
  });
}

/** JSON in the store; `accept` turns what was found, or undefined, into a value of the type. */
export function storedJson<T>(owner: Owner, key: string, accept: (found: unknown) => T): StoredValue<T> {
  return storedValue(owner, key, {
    parse: (text) => accept(text === null ? undefined : JSON.parse(text)),
    format: (value) => JSON.stringify(value),
  });
}
