import { readFileSync, writeFileSync } from 'node:fs';

const META = /<meta name="server-origin" content="([^"]+)"/;
const STAND_IN = /(?<=<meta name="stand-in-origin" content=")[^"]*/;

/**
 * Makes a built page use another service. Only the HTML file contains the service's origin, so no new build is needed
 * when the local service gets another port.
 *
 * @param {string} page
 * @param {string} origin
 * @param {string} standIn Origin that replaces other websites, which the local service does; "" for none.
 */
export function setPageOrigin(page, origin, standIn = origin) {
  const html = readFileSync(page, 'utf8');
  const [, built] = META.exec(html) ?? [];
  if (!built) throw new Error(`${page} contains no service origin`);
  const socket = (/** @type {string} */ address) => address.replace(/^http/, 'ws');
  writeFileSync(
    page,
    html.replaceAll(built, origin).replaceAll(socket(built), socket(origin)).replace(STAND_IN, standIn),
  );
}
