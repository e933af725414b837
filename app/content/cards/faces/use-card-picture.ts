import { useState } from 'react';
import type { CardFaceSpec } from './card-picture';

/**
 * The attributes of the card's `<img>`, or null when it is to be drawn: because it has no picture, or because that
 * could not be loaded. The image service isn't told who looks at its pictures.
 */
export function useCardPicture(face: CardFaceSpec) {
  const [missing, setMissing] = useState<string | null>(null);
  if (face.kind !== 'image' || face.src === missing) return null;
  const { src } = face;
  return { src, referrerPolicy: 'no-referrer', onError: () => setMissing(src) } as const;
}
