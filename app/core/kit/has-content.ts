import type { ReactNode } from 'react';

/** Whether there is something to draw. A 0 is, although `&&` takes it for nothing. */
export function hasContent(node: ReactNode): boolean {
  return typeof node === 'number' || Boolean(node);
}
