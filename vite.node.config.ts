import { defineConfig } from 'vite';
import { settings } from './scripts/settings';

const define = {
  __APP_VERSION__: JSON.stringify(settings.version),
  __SERVER_ORIGIN__: JSON.stringify(settings.serverOrigin),
  __DEV_ORIGIN__: JSON.stringify(settings.devOrigin),
};

const common = { emptyOutDir: false, target: 'node20', minify: false };

/** One configuration for each thing that is built beside the client page, chosen by `--mode`. */
export default defineConfig(({ mode }) => {
  switch (mode) {
    case 'desktop':
      // Updates replace dist/ alone, so the main process carries its packages within itself.
      return {
        define,
        ssr: { noExternal: true },
        build: {
          ...common,
          ssr: true,
          outDir: 'dist/desktop',
          rollupOptions: { input: 'desktop/main/main.ts' },
        },
      };
    case 'page-script':
      return {
        define,
        build: {
          ...common,
          target: 'chrome120',
          outDir: 'dist/desktop',
          lib: { entry: 'desktop/page/page.ts', formats: ['iife'], name: 'page', fileName: () => 'page.js' },
        },
      };
    case 'service':
      return {
        define,
        build: {
          ...common,
          ssr: true,
          outDir: 'dist/service',
          rollupOptions: { input: 'service/service.ts' },
        },
      };
    default:
      throw new Error(`Nothing is built in mode "${mode}"`);
  }
});
