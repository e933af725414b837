// Checks that each class name is styled in one folder only. All style sheets end up on the same page, where a second
// `.qlmr-ring` would break the first. A class belongs to the folder whose selectors start with it; other folders may
// only style it inside of one of their own classes. Also checks that each file imports the style sheets of the classes
// it uses: otherwise they may be missing until another screen is loaded.
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, sep } from 'node:path';
import { transform } from 'lightningcss';
import { filesWithout } from './page-imports.mjs';
import { root } from './setup.mjs';

/** Every folder may use the classes of these. */
const KITS = ['app/core/', 'page-modules/kit/'];

/** Prefixes of classes that several page modules use. */
const SHARED_PREFIXES = [
  'qlmr-br-', // brackets
  'qlmr-gr-', // groups
  'qlmr-oh', // the organizers' hub, and the consoles within it
  'qlmr-sh-', // the hub of shops, and its pages
  'qlmr-tn-', // the tournament console
];

/** Class name → the first style sheet that contains it. @type {Map<string, string>} */
const sheets = new Map();

/** Style sheet → the files that may be loaded without it. @type {Map<string, Set<string>>} */
const missing = new Map();

/** @type {string[]} */
const wrong = [];

const files = ['app', 'page-modules', 'shared'].flatMap((folder) =>
  readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' }).map((name) =>
    join(folder, name).replaceAll(sep, '/'),
  ),
);

/** Returns `app/play` for `app/play/queue/queue.css`. @param {string} file */
function areaOf(file) {
  return file.split('/', 2).join('/');
}

/**
 * Returns the class with which a selector starts; several for `:is(.a, .b)`. State classes such as `is-open` are
 * skipped.
 *
 * @param {import('lightningcss').Selector} selector
 * @returns {string[]}
 */
function leadingClasses(selector) {
  for (const part of selector) {
    if (part.type === 'class' && !/^(?:is|has)-/.test(part.name)) return [part.name];
    if (part.type !== 'pseudo-class' || (part.kind !== 'is' && part.kind !== 'where')) continue;
    const names = part.selectors.flatMap(leadingClasses);
    if (names.length > 0) return names;
  }
  return [];
}

/** @param {string} file */
function isOfKit(file) {
  return KITS.some((kit) => file.startsWith(kit));
}

/** @param {string} sheet */
function readSheet(sheet) {
  /** @param {import('lightningcss').Selector} selector @param {string} place */
  function readSelector(selector, place) {
    // Skip nested selectors: they start with their parent, which is checked itself.
    if (JSON.stringify(selector).includes('{"type":"nesting"}')) return;
    const names = leadingClasses(selector);
    const isElement = ['type', 'universal'].includes(selector[0]?.type ?? '');
    if (names.length === 0 && isElement && !sheet.startsWith('app/core/styles/')) {
      wrong.push(
        `${place} styles elements of the whole page: start the selector with a class of this folder.`,
      );
    }
    for (const name of names) {
      const owner = sheets.get(name) ?? sheet;
      sheets.set(name, owner);
      if (dirname(owner) === dirname(sheet)) continue;
      wrong.push(
        `${place} styles .${name}, which ${owner} styles, too: rename one, or start the selector with a class of this folder.`,
      );
    }
  }

  transform({
    filename: sheet,
    code: readFileSync(join(root, sheet)),
    visitor: {
      Rule: {
        style({ value: { selectors, loc } }) {
          for (const selector of selectors) readSelector(selector, `${sheet}:${loc.line + 1}`);
        },
      },
    },
  });
}

/** @param {string} file */
function readMarkup(file) {
  for (const name of new Set(readFileSync(join(root, file), 'utf8').match(/\bqlmr-[\w-]+/g))) {
    const sheet = sheets.get(name);
    if (!sheet) continue;
    const without = missing.get(sheet) ?? filesWithout(sheet);
    missing.set(sheet, without);
    if (without.has(file))
      wrong.push(
        `${file} uses the class ${name}, but may be loaded without ${sheet}: import that style sheet.`,
      );
    if (areaOf(sheet) === areaOf(file) || isOfKit(sheet)) continue;
    if (SHARED_PREFIXES.some((prefix) => name.startsWith(prefix))) continue;
    wrong.push(
      `${file} uses the class ${name}, which belongs to ${sheet}: use another name, or the component with this class.`,
    );
  }
}

const found = files.filter((file) => file.endsWith('.css'));
// Read the sheets of the kits first, so that classes styled by a kit and another folder belong to the kit.
for (const sheet of [...found.filter(isOfKit), ...found.filter((file) => !isOfKit(file))]) readSheet(sheet);
for (const file of files) {
  if (/\.tsx?$/.test(file) && !file.includes('.test.')) readMarkup(file);
}
for (const text of wrong) console.error(text);
process.exitCode = wrong.length > 0 ? 1 : 0;
