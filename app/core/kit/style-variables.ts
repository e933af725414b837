import type { CSSProperties } from 'react';

/** Custom properties for an element's `style`, whose own type only takes the properties that CSS defines. */
export function styleVariables(
  variables: Readonly<Record<`--${string}`, string | undefined>>,
): CSSProperties {
  return variables;
}
