import { spawn } from 'node:child_process';
import { join } from 'node:path';

/**
 * Starts a built application with the arguments of this command. Either ends with the other.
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
