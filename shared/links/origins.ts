/** The default origin of the service. Builds and environment variables can override it. */
export const DEFAULT_SERVER_ORIGIN = 'https://play.quillmoor.example';

/** The public website, which shows shops, events, Houses and players without the client. */
export const PUBLIC_WEB_ORIGIN = 'https://www.quillmoor.example';

/** The domain of links that are short enough to type, for example from a poster. */
export const SHORT_LINK_ORIGIN = 'https://go.quillmoor.example';

/** The address to open on a shop's TV. */
export const TV_ADDRESS = 'tv.quillmoor.example';

/** The contact for questions about trademarks and other rights. */
export const LEGAL_CONTACT_ADDRESS = 'legal@quillmoor.example';
