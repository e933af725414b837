import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { buildStale } from './build.mjs';
import { root } from './setup.mjs';

/** Starts the local counterpart of the online service, says whom to sign in as, and answers its origin; or that of the
 * one which runs already. The application that is started next seals its evidence for this service. */
export async function startLocalService() {
  if (process.env.QUILLMOOR_LOCAL_SERVICE) return process.env.QUILLMOOR_LOCAL_SERVICE;
  await buildStale('service');
  const { startService } = await import(pathToFileURL(join(root, 'dist/service/service.js')).href);
  const service = await startService();
  service.wakeCompanions();
  console.log(service.greeting);
  process.env.QUILLMOOR_EVIDENCE_KEY ||= service.evidenceKey;
  process.env.QUILLMOOR_LOCAL_SERVICE = service.origin;
  return service.origin;
}
