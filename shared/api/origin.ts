/** Where the online service lives unless a build or the environment names another place. */
export const DEFAULT_SERVER_ORIGIN = 'https://play.quillmoor.example';
