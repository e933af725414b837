import { join } from 'node:path';
import { build, type Plugin } from 'vite';
import { type Installation, install } from '../e2e/application';
import { setPageOrigin } from '../scripts/page-origin.mjs';

const ROOT = join(import.meta.dirname, '..');
const SCREENS = 50;
/** Functions in each, of about 100 characters. */
const LENGTH = 200;

const MODULE = /^more-screens:/;

function screenSource(id: string): string {
  const functions = Array.from(
    { length: LENGTH },
    (_, n) =>
      `(player) => player.scores.map((score) => ({ score, total: score * ${n}, from: '${id}-${n}' }))`,
  );
  return `export const Screen = () => [${functions}].length;`;
}

/** Lines in the table of screens, as engineers will add them. */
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

/** An installation of the client as it will be with 1 MB of further screens. */
export async function installWithMoreScreens(serviceOrigin: string): Promise<Installation> {
  const installation = install(serviceOrigin);
  const outDir = join(installation.buildDir, 'page');
  await build({
    configFile: join(ROOT, 'vite.config.ts'),
    logLevel: 'warn',
    plugins: [moreScreens],
    build: { outDir },
  });
  setPageOrigin(join(outDir, 'index.html'), serviceOrigin);
  return installation;
}
