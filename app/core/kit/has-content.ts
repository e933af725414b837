import type { ReactNode } from 'react';

/** Whether React would render anything for the node. Use it instead of `node && …`, which fails for 0. */
export function hasContent(node: ReactNode): boolean {
  return typeof node === 'number' || Boolean(node);
}
