import { basename, dirname } from 'node:path';
import { minifySync, type Plugin, type Rolldown } from 'vite';
import { openPage } from './part-loader';

type Chunk = Rolldown.OutputChunk;

/** Browsers take longer for many small files than for a large one: up to this length, what parts share goes into one. */
const SMALL = 30_000;

/** The chunk and then those that it can't run without. */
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

/** The style sheets that more than one of the chunks ask for. */
function sharedStyles(chunks: readonly Chunk[]): Set<string> {
  const files = chunks.flatMap(stylesOf);
  return new Set(files.filter((file, index) => files.indexOf(file) !== index));
}

function stylesOf(chunk: Chunk): string[] {
  return [...(chunk.viteMetadata?.importedCss ?? [])];
}

/** Takes style sheets out of the bundle and answers their text, fit for the document itself. */
function takeStyles(files: readonly string[], bundle: Rolldown.OutputBundle): string {
  const sheets = files.map((file) => bundle[file]).filter((output) => output?.type === 'asset');
  for (const { fileName } of sheets) delete bundle[fileName];
  const fromDocument = ({ fileName, source }: Rolldown.OutputAsset) =>
    String(source).replace(/\burl\(["']?\.\//g, `$&${dirname(fileName)}/`);
  return sheets.map(fromDocument).join('');
}

/** A call that tells the page of a chunk. */
function registration(fileName: string, code: string, needs: readonly string[], styles: string): string {
  const [name, files, sheet] = [basename(fileName), needs, styles].map((value) => JSON.stringify(value));
  return `quillmoorPart(${name},${files},function(require,exports){${code}},${sheet});`;
}

/** In brackets, a function is parsed whole at once, and not first in passing and then again when it is called. */
function registrationAtOnce({ fileName, code }: Chunk): string {
  return `quillmoorPart(${JSON.stringify(basename(fileName))},[],(function(require,exports){${code}}));`;
}

/**
 * Splits the built page at every `import()`. From a `file:` address a browser runs classic scripts only, so each chunk
 * is wrapped in a function, and the first script brings along what fetches the others.
 */
export const parts: Plugin = {
  name: 'parts',
  apply: 'build',
  config: () => ({
    experimental: {
      // From the document: a part that runs knows no longer which script has brought it.
      renderBuiltUrl: (file, { hostType }) => (hostType === 'js' ? `./${file}` : { relative: true }),
    },
    build: {
      modulePreload: false,
      rolldownOptions: {
        output: { format: 'cjs', strict: true },
        // Vite asks for it where it would load what modules need ahead of them.
        checks: { emptyImportMeta: false },
      },
    },
  }),
  generateBundle: {
    // Once Vite has settled which styles belong to which chunk.
    order: 'post',
    handler(_, bundle) {
      const chunks = Object.values(bundle).filter((output) => output.type === 'chunk');
      const entry = chunks.find((chunk) => chunk.isEntry);
      if (!entry) return;

      const atOnce = withImports(entry, bundle);
      // These are asked for by the name of their file.
      const parts = new Set(chunks.flatMap((chunk) => chunk.dynamicImports));
      const common = new Set(
        chunks.filter(
          (chunk) => !atOnce.has(chunk) && !parts.has(chunk.fileName) && chunk.code.length < SMALL,
        ),
      );
      // Each stands in a chunk of its own, so that it comes with whichever of them is the first.
      const shared = sharedStyles(chunks.filter((chunk) => !atOnce.has(chunk)));
      const isOwn = (file: string) => !shared.has(file);
      const register = (chunk: Chunk, needs: readonly string[]) => {
        const asked = stylesOf(chunk).filter((file) => shared.has(file));
        // At the end, since the code begins with its "use strict".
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
      // The page begins with its entry, which comes last.
      entry.code = [start, ...[...atOnce].map(registrationAtOnce).reverse()].join('\n');
      for (const chunk of [...common, ...atOnce]) if (chunk !== entry) delete bundle[chunk.fileName];
    },
  },
};
