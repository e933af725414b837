/** Where in the client shops, events and Houses have their pages. */
export const shopRoute = (id: string) => `/local-shops/${encodeURIComponent(id)}`;
export const eventRoute = (id: string) => `/events/${encodeURIComponent(id)}`;
export const houseRoute = (id: string) => `/social/houses/${encodeURIComponent(id)}`;
