import { extname } from 'node:path';
import { ownValue } from '#shared/lib/records';

/** Types of the files in packs. Browsers don't detect every image format by itself. */
const CONTENT_TYPES: Readonly<Record<string, string>> = {
  '.avif': 'image/avif',
  '.gif': 'image/gif',
  '.jpeg': 'image/jpeg',
  '.jpg': 'image/jpeg',
  '.json': 'application/json',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.txt': 'text/plain; charset=utf-8',
  '.webp': 'image/webp',
};

export function contentTypeOf(file: string): string {
  return ownValue(CONTENT_TYPES, extname(file).toLowerCase()) ?? 'application/octet-stream';
}
