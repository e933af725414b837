import { spawn } from 'node:child_process';
import { join } from 'node:path';

/**
 * Starts a built application and passes this command's arguments on. The application and this process end together.
 *
 * @param {string} buildDir
 */
export function startApplication(buildDir) {
  const app = spawn(process.execPath, [join(buildDir, 'desktop/main.js'), ...process.argv.slice(2)], {
    stdio: 'inherit',
  });
  app.on('exit', (code) => process.exit(code ?? 1));
  for (const signal of /** @type {const} */ (['SIGINT', 'SIGTERM', 'SIGHUP']))
    process.on(signal, () => app.kill(signal));
}
