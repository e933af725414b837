import { readFileSync, writeFileSync } from 'node:fs';

const META = /<meta name="server-origin" content="([^"]+)"/;
const STAND_IN = /(?<=<meta name="stand-in-origin" content=")[^"]*/;

/**
 * Lets a built page talk to another service. Its origin stands in the document alone, so that no new build is
 * needed when the local service got another port.
 *
 * @param {string} page
 * @param {string} origin
 * @param {string} standIn What stands in for other sites: the local service does, and "" is for none.
 */
export function setPageOrigin(page, origin, standIn = origin) {
  const html = readFileSync(page, 'utf8');
  const [, built] = META.exec(html) ?? [];
  if (!built) throw new Error(`${page} names no service`);
  const socket = (/** @type {string} */ address) => address.replace(/^http/, 'ws');
  writeFileSync(
    page,
    html.replaceAll(built, origin).replaceAll(socket(built), socket(origin)).replace(STAND_IN, standIn),
  );
}
