/** Where the online service lives unless a build or the environment names another place. */
export const DEFAULT_SERVER_ORIGIN = 'https://play.quillmoor.example';

/** Where the service shows shops, events, houses and players to anyone with a browser. */
export const PUBLIC_WEB_ORIGIN = 'https://www.quillmoor.example';

/** The domain of addresses short enough to be typed off a poster or a screen. */
export const SHORT_LINK_ORIGIN = 'https://go.quillmoor.example';

/** Under which the shops' TVs find their screens. */
export const TV_ADDRESS = 'tv.quillmoor.example';

/** Where to write about names, logos and other rights. */
export const LEGAL_CONTACT_ADDRESS = 'legal@quillmoor.example';
