import { basename } from 'node:path';
import { minifySync, type Plugin, type Rolldown } from 'vite';
import { startPage } from './part-loader';

/** What a part needs besides the first script, which is always there. */
function needsOf(chunk: Rolldown.OutputChunk, firstFile: string): string[] {
  const scripts = chunk.imports.filter((file) => file !== firstFile);
  return [...scripts, ...(chunk.viteMetadata?.importedCss ?? [])].map((file) => basename(file));
}

/**
 * Splits the built page at every `import()`. From a `file:` address a browser runs classic scripts only, so each part
 * is wrapped in a function, and the first script brings along what fetches it.
 */
export const parts: Plugin = {
  name: 'parts',
  apply: 'build',
  enforce: 'pre',
  config: () => ({
    build: {
      rolldownOptions: {
        output: { format: 'cjs', strict: true },
        // Vite asks for it where it would load what modules need ahead of them.
        checks: { emptyImportMeta: false },
      },
    },
  }),
  generateBundle: {
    // Once Vite has settled which styles belong to which part.
    order: 'post',
    handler(_, bundle) {
      const chunks = Object.values(bundle).filter((output) => output.type === 'chunk');
      const first = chunks.find((chunk) => chunk.isEntry)?.fileName ?? '';
      const loader = minifySync('part-loader.js', `(${startPage})`, { compress: false }).code.replace(
        /;\s*$/,
        '',
      );
      for (const chunk of chunks) {
        const file = JSON.stringify(basename(chunk.fileName));
        const code = `(require,exports)=>{${chunk.code}}`;
        chunk.code =
          chunk.fileName === first
            ? `${loader}(${file},${code});`
            : `quillmoorPart(${file},${JSON.stringify(needsOf(chunk, first))},${code});`;
      }
    },
  },
};
