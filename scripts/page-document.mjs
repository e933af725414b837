// The page's service origin and its content-security policy, both written into the page document from the one
// setting. The script of the page is the same for every origin, so choosing another one needs no new build.

/** Framed by the rules side panel. */
const RULES_SITE = 'https://scrollwick.example';

/**
 * @param {string} origin
 * @param {boolean} development The development server adds scripts and styles of its own to the page.
 */
function contentSecurityPolicy(origin, development) {
  const socketOrigin = origin.replace(/^http/, 'ws');
  const directives = {
    'default-src': ["'self'"],
    'script-src': development ? ["'self'", "'unsafe-inline'"] : ["'self'"],
    'connect-src': [
      "'self'",
      origin,
      socketOrigin,
      'stun:',
      'turn:',
      'turns:',
      ...(development ? ['ws:'] : []),
    ],
    'img-src': ["'self'", 'data:', 'blob:', 'pack-asset:', origin, 'https:'],
    'media-src': ["'self'", 'blob:', 'mediastream:'],
    'frame-src': [origin, RULES_SITE],
    'style-src': ["'self'", "'unsafe-inline'"],
    'font-src': ["'self'", 'data:'],
  };
  return Object.entries(directives)
    .map(([name, sources]) => [name, ...sources].join(' '))
    .join('; ');
}

const SETTINGS = /\n *<!-- settings -->[\s\S]*<!-- \/settings -->/;

/**
 * Puts the settings into a page document, in place of those that it holds.
 *
 * @param {string} html
 * @param {{ origin: string, development?: boolean }} settings
 */
export function withSettings(html, { origin, development = false }) {
  const lines = [
    '<!-- settings -->',
    `<meta http-equiv="Content-Security-Policy" content="${contentSecurityPolicy(origin, development)}" />`,
    `<meta name="server-origin" content="${origin}" />`,
    '<!-- /settings -->',
  ];
  const bare = html.replace(SETTINGS, '');
  return bare.replace(/(<meta charset=[^>]*>)/, `$1${lines.map((line) => `\n    ${line}`).join('')}`);
}
