import { basename } from 'node:path';
import { minifySync, type Plugin, type Rolldown } from 'vite';
import { startPage } from './part-loader';

/** With fewer users, code that several parts share stands in a file for just these. */
const COMMON_TO = 3;

/** What the first script brings along: all that can be reached from it without an `import()`. */
function modulesFrom(entry: string, imports: (id: string) => readonly string[]): Set<string> {
  const found = new Set([entry]);
  for (const id of found) for (const imported of imports(id)) found.add(imported);
  return found;
}

/** What a part needs besides the first script, which is always there. */
function needsOf(chunk: Rolldown.OutputChunk, firstFile: string): string[] {
  const scripts = chunk.imports.filter((file) => file !== firstFile);
  return [...scripts, ...(chunk.viteMetadata?.importedCss ?? [])].map((file) => basename(file));
}

/**
 * Splits the built page at every `import()`. From a `file:` address a browser runs classic scripts only, so each part
 * is wrapped in a function, and the first script brings along what fetches it.
 */
export function parts(): Plugin {
  let firstModules = new Set<string>();

  /** One file for what most screens share: a browser takes longer for many small ones. */
  const common: Rolldown.CodeSplittingGroup = {
    debugName: 'common',
    name: (id) => (firstModules.has(id) || id.includes('/node_modules/') ? null : 'common'),
    minShareCount: COMMON_TO,
    includeDependenciesRecursively: false,
  };

  return {
    name: 'parts',
    apply: 'build',
    config: () => ({
      build: {
        rolldownOptions: {
          output: { format: 'cjs', strict: true, codeSplitting: { groups: [common] } },
          // Vite asks for it where it would load what modules need ahead of them.
          checks: { emptyImportMeta: false },
        },
      },
    }),
    buildEnd() {
      const entry = [...this.getModuleIds()].find((id) => this.getModuleInfo(id)?.isEntry) ?? '';
      firstModules = modulesFrom(entry, (id) => this.getModuleInfo(id)?.importedIds ?? []);
    },
    generateBundle: {
      // Once Vite has settled which styles belong to which part.
      order: 'post',
      handler(_, bundle) {
        const chunks = Object.values(bundle).filter((output) => output.type === 'chunk');
        const first = chunks.find((chunk) => chunk.isEntry);
        if (!first || first.imports.length > 0) this.error('The first script has to stand alone');
        const firstFile = first.fileName;
        const loader = minifySync('part-loader.js', `(${startPage})`, { compress: false }).code;
        for (const chunk of chunks) {
          const file = JSON.stringify(basename(chunk.fileName));
          const code = `(require,exports)=>{${chunk.code}}`;
          chunk.code =
            chunk.fileName === firstFile
              ? `${loader.replace(/;\s*$/, '')}(${file},${code});`
              : `quillmoorPart(${file},${JSON.stringify(needsOf(chunk, firstFile))},${code});`;
        }
      },
    },
  };
}
