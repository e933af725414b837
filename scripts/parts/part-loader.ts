type Exports = Record<string, unknown>;

/** The code of one built file. What it asks for is there already, unless it came by `import()`: then a promise is. */
type Code = (require: (request: string) => Exports | Promise<Exports>, exports: Exports) => void;

declare global {
  /** Called by every part as it arrives: its file, the files it can't run without, and its code. */
  var quillmoorPart: (file: string, needs: readonly string[], code: Code) => void;
}

/**
 * Runs the page's first script, and fetches its parts when they are asked for. Its text is put before that script, so
 * it uses nothing from outside itself.
 */
export function startPage(firstFile: string, firstCode: Code): void {
  const script = document.currentScript as HTMLScriptElement;
  const fetches = new Map<string, Promise<unknown>>();
  const arrived = new Map<string, { needs: readonly string[]; code: Code }>();
  /** Files that can run: all they need has arrived too. */
  const complete = new Set<string>();
  const running = new Map<string, Exports>();

  globalThis.quillmoorPart = (file, needs, code) => arrived.set(file, { needs, code });

  /** A file that is missing is asked for anew the next time. */
  function fetchFile(file: string): Promise<unknown> {
    const address = new URL(file, script.src).href;
    const element = file.endsWith('.css')
      ? Object.assign(document.createElement('link'), { rel: 'stylesheet', href: address })
      : Object.assign(document.createElement('script'), { src: address });
    const fetched = new Promise((resolve, reject) => {
      element.onload = resolve;
      element.onerror = () => {
        element.remove();
        fetches.delete(file);
        reject(new Error(`A part of the page could not be loaded: ${file}`));
      };
    });
    fetches.set(file, fetched);
    document.head.append(element);
    return fetched;
  }

  async function fetchWhole(file: string, found: Set<string>): Promise<void> {
    if (found.has(file) || running.has(file)) return;
    found.add(file);
    await (fetches.get(file) ?? fetchFile(file));
    await Promise.all((arrived.get(file)?.needs ?? []).map((needed) => fetchWhole(needed, found)));
  }

  function run(file: string, code: Code): Exports {
    const exports = {};
    running.set(file, exports);
    try {
      code(require, exports);
    } catch (error) {
      running.delete(file);
      throw error;
    }
    return exports;
  }

  function require(request: string): Exports | Promise<Exports> {
    const file = request.replace('./', '');
    const exports = running.get(file);
    if (exports) return exports;
    const code = complete.has(file) && arrived.get(file)?.code;
    if (code) return run(file, code);
    const found = new Set<string>();
    return fetchWhole(file, found).then(() => {
      for (const one of found) complete.add(one);
      if (!arrived.has(file)) throw new Error(`A part of the page is broken: ${file}`);
      return require(request);
    });
  }

  run(firstFile, firstCode);
}
