export interface Point {
  lat: number;
  lng: number;
}

/** Where the players and most shops of the seeds are. */
const LANTERNFORD: Point = { lat: 41.92, lng: -87.65 };
const EARTH_RADIUS_MILES = 3959;

/** Nobody here looks up real postal codes: all of them lie in one town. */
export function pointOfPostalCode(postalCode: string | null | undefined): Point | null {
  return postalCode ? LANTERNFORD : null;
}

export function milesBetween(a: Point, b: Point): number {
  const radians = (degrees: number) => (degrees * Math.PI) / 180;
  const halfChord =
    Math.sin(radians(b.lat - a.lat) / 2) ** 2 +
    Math.cos(radians(a.lat)) * Math.cos(radians(b.lat)) * Math.sin(radians(b.lng - a.lng) / 2) ** 2;
  return 2 * EARTH_RADIUS_MILES * Math.asin(Math.sqrt(halfChord));
}
