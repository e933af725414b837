/** The only pack with images. */
export const IMAGE_PACK_ID = 'dice-throne';

const PACK_ID = /^[A-Za-z0-9_-]{1,100}$/;

/** Pack ids are used as folder names, so only safe characters are allowed. */
export function isValidPackId(value: unknown): value is string {
  return typeof value === 'string' && PACK_ID.test(value);
}

export function isImagePack(packId: string): boolean {
  return packId === IMAGE_PACK_ID;
}
