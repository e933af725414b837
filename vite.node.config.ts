import { defineConfig, type UserConfig } from 'vite';
import { settings } from './scripts/settings';

const common = { emptyOutDir: false, target: 'node20', minify: false };

/** The builds for Node, selected with `--mode`. */
const TARGETS: Readonly<Record<string, UserConfig>> = {
  desktop: {
    // Bundle all packages, because updates replace only dist/ and not node_modules/.
    ssr: { noExternal: true },
    build: { ...common, ssr: 'desktop/main/main.ts', outDir: 'dist/desktop' },
  },
  service: {
    build: {
      ...common,
      ssr: 'service/service.ts',
      outDir: 'dist/service',
      // The fonts for TV screens.
      ssrEmitAssets: true,
      // Turns off a warning about slow plugins.
      rolldownOptions: { checks: { pluginTimings: false } },
    },
  },
};

export default defineConfig(({ mode }) => ({
  root: import.meta.dirname,
  define: {
    __APP_VERSION__: JSON.stringify(settings.version),
    __SERVER_ORIGIN__: JSON.stringify(settings.serverOrigin),
    __DEV_ORIGIN__: JSON.stringify(settings.devOrigin),
  },
  ...TARGETS[mode],
}));
