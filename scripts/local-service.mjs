import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { buildStale } from './build.mjs';
import { root } from './setup.mjs';

/** Starts the local counterpart of the online service, says whom to sign in as, and answers its origin. The
 * application that is started next seals its evidence for this service. */
export async function startLocalService() {
  await buildStale('service');
  const { startService } = await import(pathToFileURL(join(root, 'dist/service/service.js')).href);
  const service = await startService();
  service.wakeCompanions();
  console.log(service.greeting);
  process.env.QUILLMOOR_EVIDENCE_KEY ||= service.evidenceKey;
  return service.origin;
}
