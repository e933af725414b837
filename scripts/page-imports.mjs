// Finds out which files of the page may be loaded without a given style sheet.
import { existsSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { root } from './setup.mjs';

const ENTRY = 'app/main.tsx';

/** @typedef {{ brings: string[], fetches: string[] }} Imports What comes with a file, and what it asks for later. */

/** @param {string} file @returns {Imports} */
function readImports(file) {
  const code = readFileSync(join(root, file), 'utf8');
  const filesOf = (/** @type {RegExp} */ form) =>
    [...code.matchAll(form)].flatMap(([, request = '']) => findFile(file, request) ?? []);
  return {
    brings: filesOf(/^(?:import|export|@import) (?!type\b)(?:[^;']* from )?'([^']+)'/gm),
    fetches: filesOf(/\bimport\('([^']+)'\)/g),
  };
}

/** @param {string} from @param {string} request */
function findFile(from, request) {
  const path = request.startsWith('.')
    ? join(dirname(from), request)
    : request.replace('#modules/', 'page-modules/').replace('#', '');
  const names = path.endsWith('.css') ? [path] : [`${path}.ts`, `${path}.tsx`];
  return names.find((name) => existsSync(join(root, name)));
}

/** All files that the page can load, starting from its entry. @type {Map<string, Imports>} */
const page = new Map([[ENTRY, readImports(ENTRY)]]);
/** @type {Map<string, string[]>} */
const broughtBy = new Map();
for (const [file, { brings, fetches }] of page) {
  for (const other of brings) broughtBy.set(other, [...(broughtBy.get(other) ?? []), file]);
  for (const other of [...brings, ...fetches]) {
    if (!page.has(other)) page.set(other, readImports(other));
  }
}

/** The files that may be loaded before this style sheet. @param {string} sheet @returns {Set<string>} */
export function filesWithout(sheet) {
  const bringers = new Set([sheet]);
  for (const file of bringers) for (const other of broughtBy.get(file) ?? []) bringers.add(other);

  const bare = new Set([ENTRY].filter((file) => !bringers.has(file)));
  for (const file of bare) {
    const { brings, fetches } = page.get(file) ?? readImports(file);
    for (const other of [...brings, ...fetches]) if (!bringers.has(other)) bare.add(other);
  }
  return bare;
}
