import type { CSSProperties } from 'react';

/** Custom properties for an element's `style`, whose type only allows standard CSS properties. */
export function styleVariables(
  variables: Readonly<Record<`--${string}`, string | undefined>>,
): CSSProperties {
  return variables;
}
