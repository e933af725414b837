/*
 * Builds icon components that each draw a single path in a box of 16 by 16 units.
 */
import type { SVGProps } from 'react';
import { LineIcon } from '../../core/kit/icons/line-icon';

/**
 * The props come after the defaults, so a caller's `strokeWidth` replaces 1.5.
 */
const viewIcon = (path: string) => (props: SVGProps<SVGSVGElement>) => (
  <LineIcon viewBox="0 0 16 16" strokeWidth={1.5} {...props}>
    <path d={path} />
  </LineIcon>
);

export const MirrorIcon = viewIcon('M8 2v12M5.5 5.5 3 8l2.5 2.5M10.5 5.5 13 8l-2.5 2.5');
export const FlipIcon = viewIcon('M2 8h12M5.5 5.5 8 3l2.5 2.5M5.5 10.5 8 13l2.5-2.5');
export const RotateIcon = viewIcon('M13 8a5 5 0 1 1-1.6-3.7M13 2v3h-3');
export const FullscreenIcon = viewIcon('M2.5 6V2.5H6M10 2.5h3.5V6M13.5 10v3.5H10M6 13.5H2.5V10');
