/** The one pack that holds pictures. */
export const IMAGE_PACK_ID = 'dice-throne';

const PACK_ID = /^[A-Za-z0-9_-]+$/;

/** Pack ids name folders, so nothing else may pass for one. */
export function isValidPackId(value: unknown): value is string {
  return typeof value === 'string' && PACK_ID.test(value);
}

export function isImagePack(packId: string): boolean {
  return packId === IMAGE_PACK_ID;
}
