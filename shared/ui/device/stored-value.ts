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

export function storedValue<T>(key: string, { parse, format }: Format<T>): StoredValue<T> {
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

export function storedText(key: string): StoredValue<string | null> {
  return storedValue(key, { parse: (text) => text, format: (value) => value });
}

/** "true" in the store, and no key for false. */
export function storedFlag(key: string): StoredValue<boolean> {
  return storedValue(key, { parse: (text) => text === 'true', format: (value) => (value ? 'true' : null) });
}

/** "1" or "0" in the store; `usual` until the player has chosen. */
export function storedSwitch(key: string, usual: boolean): StoredValue<boolean> {
  return storedValue(key, {
    parse: (text) => (usual ? text !== '0' : text === '1'),
    format: (isOn) => (isOn ? '1' : '0'),
  });
}

/** JSON in the store; `accept` turns what was found, or undefined, into a value of the type. */
export function storedJson<T>(key: string, accept: (found: unknown) => T): StoredValue<T> {
  return storedValue(key, {
    parse: (text) => accept(text === null ? undefined : JSON.parse(text)),
    format: (value) => JSON.stringify(value),
  });
}
