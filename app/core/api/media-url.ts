import { SERVER_ORIGIN } from './origin';

const ABSOLUTE = /^https?:\/\/[^\s"'<>\\]+$/i;
const UPLOAD = /^\/(?:uploads|assets)\/[A-Za-z0-9._~/-]{1,300}$/;

/** The URL of a picture that a player chose, or null if the value isn't a valid one. */
export function resolveMediaUrl(value: unknown): string | null {
  return typeof value === 'string' && ABSOLUTE.test(value) ? value : serverUploadUrl(value);
}

/**
 * The URL of an uploaded picture. Null for all other paths: a picture in a message must not be able to cause any other
 * request to the service.
 */
export function serverUploadUrl(value: unknown): string | null {
  const isUpload = typeof value === 'string' && UPLOAD.test(value) && !/\.\.|\/\//.test(value);
  return isUpload ? SERVER_ORIGIN + value : null;
}
