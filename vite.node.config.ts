import { defineConfig, type UserConfig } from 'vite';
import { settings } from './scripts/settings';

const common = { emptyOutDir: false, target: 'node20', minify: false };

/** What is built beside the client page, by the `--mode` that chooses it. */
const TARGETS: Readonly<Record<string, UserConfig>> = {
  desktop: {
    // Updates replace dist/ alone, so the main process carries its packages within itself.
    ssr: { noExternal: true },
    build: { ...common, ssr: 'desktop/main/main.ts', outDir: 'dist/desktop' },
  },
  service: {
    build: {
      ...common,
      ssr: 'service/service.ts',
      outDir: 'dist/service',
      // The type of TV screens.
      ssrEmitAssets: true,
      // It takes a moment, which is nothing to warn of.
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
