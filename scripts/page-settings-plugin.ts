import type { Plugin } from 'vite';
import { RULES_SITE_ORIGIN } from '../shared/rules/rules-site';
import { settings } from './settings';

/** @param development The development server adds scripts, styles and a socket of its own to the page. */
function contentSecurityPolicy(origin: string, development: boolean): string {
  const sources = {
    'default-src': ["'self'"],
    'script-src': ["'self'", development && "'unsafe-inline'"],
    'connect-src': [
      "'self'",
      origin,
      origin.replace(/^http/, 'ws'),
      'stun:',
      'turn:',
      'turns:',
      development && 'ws:',
    ],
    'img-src': ["'self'", 'data:', 'blob:', 'pack-asset:', origin, 'https:'],
    // Workers are started from blobs, because browsers refuse to load worker scripts from `file:` URLs.
    'worker-src': ["'self'", 'blob:'],
    'media-src': ["'self'", 'blob:', 'mediastream:'],
    'frame-src': [origin, RULES_SITE_ORIGIN],
    'style-src': ["'self'", "'unsafe-inline'"],
    'font-src': ["'self'", 'data:'],
  };
  return Object.entries(sources)
    .map(([directive, allowed]) => [directive, ...allowed.filter(Boolean)].join(' '))
    .join('; ');
}

/** Writes the service's origin and the content security policy into the page's HTML. */
export const pageSettings: Plugin = {
  name: 'page-settings',
  transformIndexHtml: (html, { server }) => {
    const policy = contentSecurityPolicy(settings.serverOrigin, Boolean(server));
    return html.replace(
      '<!-- settings -->',
      `<meta http-equiv="Content-Security-Policy" content="${policy}" />
    <meta name="server-origin" content="${settings.serverOrigin}" />
    <meta name="stand-in-origin" content="${settings.standInOrigin}" />`,
    );
  },
};
