type Exports = Record<string, unknown>;

/** The code of a chunk. `require` returns the exports of another chunk, or a promise of them for an `import()`. */
type Code = (require: (request: string) => Exports | Promise<Exports>, exports: Exports) => void;

interface Chunk {
  /** Other files that have to be loaded before this chunk can run. */
  needs: readonly string[];
  code: Code;
  styles: string;
}

declare global {
  /** Called by the page's scripts to register each chunk that they contain. */
  var quillmoorPart: (name: string, needs: Chunk['needs'], code: Code, styles?: string) => void;
}

/**
 * Runs the page's first chunk, and loads other chunks when they are imported. `parts-plugin.ts` copies the source text
 * of this function into the page's first script, so it must not use anything defined outside.
 */
export function openPage(firstName: string): void {
  const script = document.currentScript as HTMLScriptElement;
  const chunks = new Map<string, Chunk>();
  const running = new Map<string, Exports>();
  const fetches = new Map<string, Promise<unknown>>();
  const fetched = new Set<string>();

  globalThis.quillmoorPart = (name, needs, code, styles = '') => {
    chunks.set(name, { needs, code, styles });
    if (name === firstName) run(name);
  };

  /** Failed requests aren't kept, so that the next call tries again. */
  function fetchFile(file: string): Promise<unknown> {
    const known = fetches.get(file);
    if (known) return known;
    const fetching = new Promise((resolve, reject) => {
      const element = document.createElement('script');
      element.src = new URL(file, script.src).href;
      element.onload = () => resolve(fetched.add(file));
      element.onerror = () => {
        element.remove();
        fetches.delete(file);
        reject(new Error(`A part of the page could not be loaded: ${file}`));
      };
      document.head.append(element);
    });
    fetches.set(file, fetching);
    return fetching;
  }

  /** `name` is also the name of the chunk's file. */
  async function load(name: string): Promise<Exports> {
    await fetchFile(name);
    await Promise.all((chunks.get(name)?.needs ?? []).map(fetchFile));
    // Another call may have run the chunk meanwhile. Running it twice would duplicate its module state.
    return running.get(name) ?? run(name);
  }

  function run(name: string): Exports {
    const chunk = chunks.get(name);
    if (!chunk) throw new Error(`The file of this part of the page does not contain it: ${name}`);
    const exports = {};
    running.set(name, exports);
    try {
      chunk.code(require, exports);
    } catch (error) {
      running.delete(name);
      throw error;
    }
    // Added after the chunk has run, so that the styles of its imports come first, as in the source.
    if (chunk.styles) {
      const sheet = new CSSStyleSheet();
      sheet.replaceSync(chunk.styles);
      document.adoptedStyleSheets.push(sheet);
    }
    return exports;
  }

  function require(request: string): Exports | Promise<Exports> {
    const name = request.replace('./', '');
    const isHere = chunks.get(name)?.needs.every((file) => fetched.has(file));
    return running.get(name) ?? (isHere ? run(name) : load(name));
  }
}
