import type { SVGProps } from 'react';

/**
 * The frame of all line icons: shapes on a grid of 24 units, in the colour and size of the surrounding text. It is
 * hidden from screen readers unless it has a label or a role.
 */
export function LineIcon({
  width = '1.25em',
  height = '1.25em',
  fill = 'none',
  stroke = 'currentColor',
  strokeWidth = 2,
  role,
  ...rest
}: SVGProps<SVGSVGElement>) {
  const isNamed = rest['aria-label'] || rest['aria-labelledby'];
  const meaning = role ?? (isNamed ? 'img' : undefined);
  return (
    <svg
      viewBox="0 0 24 24"
      strokeLinecap="round"
      strokeLinejoin="round"
      aria-hidden={!meaning || undefined}
      role={meaning}
      {...{ width, height, fill, stroke, strokeWidth, ...rest }}
    />
  );
}

/** A filled dot in a line icon. */
export function IconDot({ x, y, r }: { x: number; y: number; r: number }) {
  return <circle cx={x} cy={y} r={r} fill="currentColor" stroke="none" />;
}
