type Exports = Record<string, unknown>;

/** The code of one chunk. What it asks for is there already, unless it came by `import()`: then a promise is. */
type Code = (require: (request: string) => Exports | Promise<Exports>, exports: Exports) => void;

interface Chunk {
  /** Files that have to be there before it runs, besides its own. */
  needs: readonly string[];
  code: Code;
  styles: string;
}

declare global {
  /** Each file of the page calls it for the chunks that it brings. */
  var quillmoorPart: (name: string, needs: Chunk['needs'], code: Code, styles?: string) => void;
}

/**
 * Lets the page's first script begin, and fetches its parts when they are asked for. The text of this function stands
 * at the head of that script, so it uses nothing from outside itself.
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

  /** A file that is missing is asked for anew the next time. */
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

  /** A part has the name of its file. */
  async function load(name: string): Promise<Exports> {
    await fetchFile(name);
    await Promise.all((chunks.get(name)?.needs ?? []).map(fetchFile));
    // Whoever else has asked for it meanwhile has the same, with the same variables.
    return running.get(name) ?? run(name);
  }

  function run(name: string): Exports {
    const chunk = chunks.get(name);
    if (!chunk) throw new Error(`A part of the page is broken: ${name}`);
    const exports = {};
    running.set(name, exports);
    try {
      chunk.code(require, exports);
    } catch (error) {
      running.delete(name);
      throw error;
    }
    // After those of the chunks that it has asked for, as in the source.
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
