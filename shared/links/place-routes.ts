/** Where in the client shops and events have their pages. */
export const shopRoute = (id: string) => `/local-shops/${encodeURIComponent(id)}`;
export const eventRoute = (id: string) => `/events/${encodeURIComponent(id)}`;
