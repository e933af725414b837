/** The one pack that holds pictures. */
export const IMAGE_PACK_ID = 'dice-throne';

const PACK_ID = /^[A-Za-z0-9_-]{1,100}$/;

/** Pack ids name folders, so nothing else may pass for one, nor what no disk takes as a name. */
export function isValidPackId(value: unknown): value is string {
  return typeof value === 'string' && PACK_ID.test(value);
}

export function isImagePack(packId: string): boolean {
  return packId === IMAGE_PACK_ID;
}
