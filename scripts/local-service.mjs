import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { buildStale } from './build.mjs';
import { root } from './setup.mjs';

/** @param {string} url */
const withoutSlash = (url) => url.replace(/\/$/, '');

/**
 * Returns the origin of the service that is named in the environment. If there is none, starts the local service. Sets
 * VITE_SERVER_URL for later builds and processes.
 */
export async function chooseService() {
  const { VITE_SERVER_URL, QUAVERN_SERVER_URL } = process.env;
  const origin = withoutSlash(VITE_SERVER_URL || QUAVERN_SERVER_URL || (await startLocalService()));
  process.env.VITE_SERVER_URL = origin;
  return origin;
}

/**
 * Starts the local service, prints its test accounts and returns its origin. If QUILLMOOR_LOCAL_SERVICE names a running
 * one, returns that. Also sets the public key with which the application encrypts captures.
 */
async function startLocalService() {
  if (process.env.QUILLMOOR_LOCAL_SERVICE) {
    process.env.QUILLMOOR_LOCAL_SERVICE = withoutSlash(process.env.QUILLMOOR_LOCAL_SERVICE);
    return process.env.QUILLMOOR_LOCAL_SERVICE;
  }
  await buildStale('service');
  const { startService } = await import(pathToFileURL(join(root, 'dist/service/service.js')).href);
  const service = await startService();
  service.wakeCompanions();
  console.log(service.greeting);
  process.env.QUILLMOOR_EVIDENCE_KEY ||= service.evidenceKey;
  process.env.QUILLMOOR_LOCAL_SERVICE = service.origin;
  return service.origin;
}
