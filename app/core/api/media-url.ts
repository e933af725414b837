import { SERVER_ORIGIN } from './origin';

const ABSOLUTE = /^https?:\/\/[^\s"'<>\\]+$/i;
const UPLOAD = /^\/(?:uploads|assets)\/[A-Za-z0-9._~/-]{1,300}$/;

/** Where a picture of somebody's choice lies, or null for what may be no picture. */
export function resolveMediaUrl(value: unknown): string | null {
  return typeof value === 'string' && ABSOLUTE.test(value) ? value : serverUploadUrl(value);
}

/** A picture that was handed in to the service, and nothing else that the service answers. */
export function serverUploadUrl(value: unknown): string | null {
  const isUpload = typeof value === 'string' && UPLOAD.test(value) && !/\.\.|\/\//.test(value);
  return isUpload ? SERVER_ORIGIN + value : null;
}
