import { basename, dirname } from 'node:path';
import { minifySync, type Plugin, type Rolldown } from 'vite';
import { openPage } from './part-loader';

type Chunk = Rolldown.OutputChunk;

/**
 * In characters. Smaller shared chunks are combined into one file, because browsers take longer to load many small
 * files.
 */
const SMALL = 30_000;

/** The chunk, followed by all chunks that it imports directly or indirectly. */
function withImports(chunk: Chunk, bundle: Rolldown.OutputBundle): Set<Chunk> {
  const found = new Set([chunk]);
  for (const { imports } of found) {
    for (const file of imports) {
      const imported = bundle[file];
      if (imported?.type === 'chunk') found.add(imported);
    }
  }
  return found;
}

/** The style sheets used by more than one of the chunks. */
function sharedStyles(chunks: readonly Chunk[]): Set<string> {
  const files = chunks.flatMap(stylesOf);
  return new Set(files.filter((file, index) => files.indexOf(file) !== index));
}

function stylesOf(chunk: Chunk): string[] {
  return [...(chunk.viteMetadata?.importedCss ?? [])];
}

/** Removes style sheets from the bundle and returns their text, with URLs relative to the document. */
function takeStyles(files: readonly string[], bundle: Rolldown.OutputBundle): string {
  const sheets = files.map((file) => bundle[file]).filter((output) => output?.type === 'asset');
  for (const { fileName } of sheets) delete bundle[fileName];
  const fromDocument = ({ fileName, source }: Rolldown.OutputAsset) =>
    String(source).replace(/\burl\(["']?\.\//g, `$&${dirname(fileName)}/`);
  return sheets.map(fromDocument).join('');
}

/** The code that registers a chunk in the page. */
function registration(fileName: string, code: string, needs: readonly string[], styles: string): string {
  const [name, files, sheet] = [basename(fileName), needs, styles].map((value) => JSON.stringify(value));
  return `quillmoorPart(${name},${files},function(require,exports){${code}},${sheet});`;
}

/** The brackets around the function make browsers compile it at once, instead of parsing it twice. */
function registrationAtOnce({ fileName, code }: Chunk): string {
  return `quillmoorPart(${JSON.stringify(basename(fileName))},[],(function(require,exports){${code}}));`;
}

/**
 * Splits the built page at every `import()`. Browsers can't load modules from `file:` URLs, so each chunk becomes a
 * function in a classic script, and the first script contains the loader for the others.
 */
export const parts: Plugin = {
  name: 'parts',
  apply: 'build',
  config: () => ({
    experimental: {
      // URLs in scripts have to be relative to the document, because a chunk doesn't know the URL of its script.
      renderBuiltUrl: (file, { hostType }) => (hostType === 'js' ? `./${file}` : { relative: true }),
    },
    build: {
      modulePreload: false,
      rolldownOptions: {
        output: { format: 'cjs', strict: true },
        // Turns off a warning about `import.meta`, which Vite's code for preloading modules contains.
        checks: { emptyImportMeta: false },
      },
    },
  }),
  generateBundle: {
    // Runs after Vite has assigned the styles to the chunks.
    order: 'post',
    handler(_, bundle) {
      const chunks = Object.values(bundle).filter((output) => output.type === 'chunk');
      const entry = chunks.find((chunk) => chunk.isEntry);
      if (!entry) return;

      const atOnce = withImports(entry, bundle);
      // Chunks loaded by `import()` need a file of their own, because they are requested by its name.
      const parts = new Set(chunks.flatMap((chunk) => chunk.dynamicImports));
      const common = new Set(
        chunks.filter(
          (chunk) => !atOnce.has(chunk) && !parts.has(chunk.fileName) && chunk.code.length < SMALL,
        ),
      );
      // Shared style sheets become separate chunks, which are added to the page when the first chunk needs them.
      const shared = sharedStyles(chunks.filter((chunk) => !atOnce.has(chunk)));
      const isOwn = (file: string) => !shared.has(file);
      const register = (chunk: Chunk, needs: readonly string[]) => {
        const asked = stylesOf(chunk).filter((file) => shared.has(file));
        // Appended at the end, because "use strict" has to stay at the start of the code.
        const code = [chunk.code, ...asked.map((file) => `require("./${basename(file)}")`)].join(';');
        return registration(chunk.fileName, code, needs, takeStyles(stylesOf(chunk).filter(isOwn), bundle));
      };
      const commonFile = this.emitFile({
        type: 'asset',
        name: 'common.js',
        source: [
          ...[...shared].map((file) => registration(file, '', [], takeStyles([file], bundle))),
          ...[...common].map((chunk) => register(chunk, [])),
        ].join('\n'),
      });

      const fileOf = (chunk: Chunk) =>
        basename(common.has(chunk) ? this.getFileName(commonFile) : chunk.fileName);
      for (const chunk of chunks) {
        if (atOnce.has(chunk) || common.has(chunk)) continue;
        const [, ...imported] = withImports(chunk, bundle);
        const needs = new Set(imported.filter((one) => !atOnce.has(one)).map(fileOf));
        if ([chunk, ...imported].some((one) => !stylesOf(one).every(isOwn))) {
          needs.add(basename(this.getFileName(commonFile)));
        }
        chunk.code = register(chunk, [...needs]);
      }

      const loader = minifySync('part-loader.js', `(${openPage})`, { compress: false }).code;
      const start = `${loader.replace(/;\s*$/, '')}(${JSON.stringify(basename(entry.fileName))});`;
      // The entry is registered last, because that runs it.
      entry.code = [start, ...[...atOnce].map(registrationAtOnce).reverse()].join('\n');
      for (const chunk of [...common, ...atOnce]) if (chunk !== entry) delete bundle[chunk.fileName];
    },
  },
};
