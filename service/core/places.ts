export interface Point {
  lat: number;
  lng: number;
}

/**
 * This service has no real postal codes: the first digit stands for a region, and each region for one town. Where a
 * shop of the sample data lies in the region, it is that shop's town.
 */
const TOWNS: readonly Point[] = [
  { lat: 42.36, lng: -71.06 },
  { lat: 40.71, lng: -74.01 },
  { lat: 38.91, lng: -77.04 },
  { lat: 33.75, lng: -84.39 },
  { lat: 39.96, lng: -83 },
  { lat: 43.04, lng: -87.9 },
  { lat: 41.92, lng: -87.65 },
  { lat: 32.78, lng: -96.8 },
  { lat: 39.76, lng: -104.96 },
  { lat: 45.52, lng: -122.68 },
];
const EARTH_RADIUS_MILES = 3959;

export function pointOfPostalCode(postalCode: string | null | undefined): Point | null {
  return TOWNS[Number.parseInt(postalCode?.[0] ?? '', 10)] ?? null;
}

export function milesBetween(a: Point, b: Point): number {
  const radians = (degrees: number) => (degrees * Math.PI) / 180;
  const halfChord =
    Math.sin(radians(b.lat - a.lat) / 2) ** 2 +
    Math.cos(radians(a.lat)) * Math.cos(radians(b.lat)) * Math.sin(radians(b.lng - a.lng) / 2) ** 2;
  return 2 * EARTH_RADIUS_MILES * Math.asin(Math.sqrt(halfChord));
}
