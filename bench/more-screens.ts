import { join } from 'node:path';
import { build, type Plugin } from 'vite';
import { type Installation, install } from '../e2e/application';
import { setPageOrigin } from '../scripts/page-origin.mjs';

const ROOT = join(import.meta.dirname, '..');
const SCREENS = 50;
/** Functions per screen. Each one has about 70 characters after the build. */
const LENGTH = 290;

const MODULE = /^more-screens:/;

function screenSource(id: string): string {
  const functions = Array.from(
    { length: LENGTH },
    (_, n) =>
      `(player) => player.scores.map((score) => ({ score, total: score * ${n}, from: '${id}-${n}' }))`,
  );
  return `export const Screen = ({ player }) => [${functions}].map((rate) => rate(player).length);`;
}

/** Adds generated screens to the route table, in the same way as engineers add real ones. */
const moreScreens: Plugin = {
  name: 'more-screens',
  enforce: 'pre',
  resolveId: { filter: { id: MODULE }, handler: (id) => id },
  load: { filter: { id: MODULE }, handler: screenSource },
  transform: {
    filter: { id: /routes\/screens\.tsx$/ },
    handler(code) {
      const lines = Array.from(
        { length: SCREENS },
        (_, n) => `screen(() => import('more-screens:${n}'), 'Screen');`,
      );
      return `${code}\n${lines.join('\n')}`;
    },
  },
};

/** Installs the client with an additional 1 MB of screens, to measure how it will start as it grows. */
export async function installWithMoreScreens(serviceOrigin: string): Promise<Installation> {
  const installation = install(serviceOrigin);
  const outDir = join(installation.buildDir, 'page');
  // The test runner has set "test", with which the page would contain development builds of its packages.
  process.env.NODE_ENV = 'production';
  await build({
    configFile: join(ROOT, 'vite.config.ts'),
    logLevel: 'warn',
    plugins: [moreScreens],
    build: { outDir },
  });
  setPageOrigin(join(outDir, 'index.html'), serviceOrigin);
  return installation;
}
