// Builds to dist/ whatever has changed since the last build.
import { createHash } from 'node:crypto';
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  realpathSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';
import { root } from './setup.mjs';

const BUILD_FILES = ['vite.config.ts', 'vite.node.config.ts', 'scripts', 'package.json', 'package-lock.json'];

/** The build targets, with the folders whose changes require a new build. */
const TARGETS = {
  page: {
    config: 'vite.config.ts',
    mode: 'production',
    sources: ['app', 'desktop', 'page-modules', 'shared'],
  },
  desktop: { config: 'vite.node.config.ts', mode: 'desktop', sources: ['desktop', 'shared'] },
  service: { config: 'vite.node.config.ts', mode: 'service', sources: ['service', 'shared'] },
};

/** @param {string} path @returns {Iterable<string>} */
function* filesUnder(path) {
  if (!statSync(path).isDirectory()) {
    yield path;
    return;
  }
  for (const name of readdirSync(path).sort()) yield* filesUnder(join(path, name));
}

/** @param {string[]} sources */
function fingerprint(sources) {
  const hash = createHash('sha256')
    .update(process.env.VITE_SERVER_URL || process.env.QUAVERN_SERVER_URL || '')
    .update(process.env.QUILLMOOR_DEV_ORIGIN ?? '');
  for (const file of [...sources, ...BUILD_FILES].flatMap((path) => [...filesUnder(join(root, path))])) {
    const { size, mtimeMs } = statSync(file);
    hash.update(`${file}\0${size}\0${mtimeMs}\0`);
  }
  return hash.digest('hex');
}

/** @param {(keyof typeof TARGETS)[]} names Targets to build; all of them by default. */
export async function buildStale(...names) {
  const stamps = join(root, 'dist/.stamps');
  mkdirSync(stamps, { recursive: true });
  const stale = Object.entries(TARGETS)
    .filter(([name]) => names.length === 0 || names.some((wanted) => wanted === name))
    .map(([name, target]) => ({ ...target, stamp: join(stamps, name), now: fingerprint(target.sources) }))
    .filter(({ stamp, now }) => !existsSync(stamp) || readFileSync(stamp, 'utf8') !== now);
  if (stale.length === 0) return;
  const { build } = await import('vite');
  const { NODE_ENV } = process.env;
  // Tests and development servers set NODE_ENV for the whole process. React would be built with its development checks.
  process.env.NODE_ENV = 'production';
  await Promise.all(
    stale.map(async ({ config, mode, stamp, now }) => {
      await build({ configFile: join(root, config), mode, logLevel: 'warn' });
      writeFileSync(stamp, now);
    }),
  );
  // Restore it: a development server in this process would otherwise leave out the kit page.
  if (NODE_ENV === undefined) delete process.env.NODE_ENV;
  else process.env.NODE_ENV = NODE_ENV;
}

if (realpathSync(process.argv[1] ?? '') === import.meta.filename) await buildStale();
