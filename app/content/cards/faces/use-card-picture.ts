import { useState } from 'react';
import type { CardFaceSpec } from './card-picture';

/**
 * Returns the attributes for the card's `<img>`, or null if the card has no picture or it failed to load. No referrer
 * is sent to the image server.
 */
export function useCardPicture(face: CardFaceSpec) {
  const [missing, setMissing] = useState<string | null>(null);
  if (face.kind !== 'image' || face.src === missing) return null;
  const { src } = face;
  return { src, referrerPolicy: 'no-referrer', onError: () => setMissing(src) } as const;
}
