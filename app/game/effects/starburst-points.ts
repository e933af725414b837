/** Returns the `points` of an SVG polygon in the shape of a star, clockwise from the top. */
export function starburstPoints(
  x: number,
  y: number,
  outerRadius: number,
  innerRadius: number,
  points: number,
): string {
  const vertices = Array.from({ length: 2 * points }, (_, index) => {
    const angle = (Math.PI * index) / points - Math.PI / 2;
    const radius = index % 2 ? innerRadius : outerRadius;
    return `${x + radius * Math.cos(angle)},${y + radius * Math.sin(angle)}`;
  });
  return vertices.join(' ');
}
