import { spawn } from 'node:child_process';
import { join } from 'node:path';
import { root } from './setup.mjs';

/** Starts the built application with the arguments of this command. Either ends with the other. */
export function startApplication() {
  const app = spawn(process.execPath, [join(root, 'dist/desktop/main.js'), ...process.argv.slice(2)], {
    stdio: 'inherit',
  });
  app.on('exit', (code) => process.exit(code ?? 1));
  for (const signal of /** @type {const} */ (['SIGINT', 'SIGTERM']))
    process.on(signal, () => app.kill(signal));
}
