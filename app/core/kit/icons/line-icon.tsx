import type { SVGProps } from 'react';

/**
 * Every line icon of the client: shapes on a grid of 24 units, drawn in the colour and size of the text around
 * them. Without a label an icon is decoration.
 */
export function LineIcon(props: SVGProps<SVGSVGElement>) {
  const exposure = props['aria-label'] ? { role: 'img' } : { 'aria-hidden': true };
  return (
    <svg
      viewBox="0 0 24 24"
      width="1.25em"
      height="1.25em"
      fill="none"
      stroke="currentColor"
      strokeWidth={2}
      strokeLinecap="round"
      strokeLinejoin="round"
      {...exposure}
      {...props}
    />
  );
}

/** A filled dot among the lines. */
export function IconDot({ x, y, r }: { x: number; y: number; r: number }) {
  return <circle cx={x} cy={y} r={r} fill="currentColor" stroke="none" />;
}
