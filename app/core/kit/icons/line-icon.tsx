import type { SVGProps } from 'react';

/**
 * Every line icon of the client: shapes on a grid of 24 units, drawn in the colour and size of the text around
 * them. Without a name or a role an icon is decoration.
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

/** A filled dot among the lines. */
export function IconDot({ x, y, r }: { x: number; y: number; r: number }) {
  return <circle cx={x} cy={y} r={r} fill="currentColor" stroke="none" />;
}
