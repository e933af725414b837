/** The client's routes for shops, events and Houses. */
export const shopRoute = (id: string) => `/local-shops/${encodeURIComponent(id)}`;
export const eventRoute = (id: string) => `/events/${encodeURIComponent(id)}`;
export const houseRoute = (id: string) => `/social/houses/${encodeURIComponent(id)}`;
