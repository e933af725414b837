/** The default category on the map of shops. */
export const DEFAULT_SHOP_CATEGORY = 'board_games';

export interface ShopMapPin {
  id: string;
  name: string;
  lat: number;
  lng: number;
  eventCount: number;
  /** Only set for pins from the service. */
  tournaments: unknown[];
}

interface Place {
  latitude: number;
  longitude: number;
}

/** The shop of an event. Without a known location, the coordinates are missing or both 0. */
export interface EventShop extends Partial<Record<keyof Place, number | null>> {
  id: string;
  name: string;
}

export function hasCoordinates(latitude: unknown, longitude: unknown): boolean {
  return Number.isFinite(latitude) && Number.isFinite(longitude) && !(latitude === 0 && longitude === 0);
}

function isLocated(shop: EventShop | null | undefined): shop is EventShop & Place {
  return hasCoordinates(shop?.latitude, shop?.longitude);
}

/** One pin for each shop with events. `unmapped` counts the events whose shop has no location. */
export function groupEventsByShop(events: readonly { shop?: EventShop | null }[]): {
  pins: ShopMapPin[];
  unmapped: number;
} {
  const pins = new Map<string, ShopMapPin>();
  let unmapped = 0;
  for (const { shop } of events) {
    if (!isLocated(shop)) {
      unmapped += 1;
      continue;
    }
    const { id, name, latitude: lat, longitude: lng } = shop;
    const pin = pins.get(id) ?? { id, name, lat, lng, eventCount: 0, tournaments: [] };
    pin.eventCount += 1;
    pins.set(id, pin);
  }
  return { pins: [...pins.values()], unmapped };
}
