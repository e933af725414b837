// Checks that each folder of `app/` and of `page-modules/` imports only from itself and from the folders listed before
// it here. Tests and their helpers may import anything.
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative, sep } from 'node:path';
import { root } from './setup.mjs';

/** @type {Record<string, Record<string, string>>} */
const ORDER = {
  'page-modules': {
    kit: 'components and helpers for all modules, and the interface to their host page',
    'shop-page': 'the page of a shop for players',
    'sign-up': 'the sign-up form',
    'tournament-console': 'one tournament, for its organizers',
    'organizer-hub': 'the hub for organizers and platform staff',
    'house-console': 'one House, for its staff',
    'store-hub': 'one shop, for its staff',
  },
  app: {
    core: 'shared components, session, connections, device settings',
    content: 'games, packs, heroes, cards, rules',
    players: 'players, friends, players looking for a group',
    safety: 'consent, reports, evidence',
    media: 'cameras, microphones and calls',
    play: 'lobbies, drafts, quick match',
    social: 'chats, feeds, friends',
    tournaments: 'live tournaments and their console',
    game: 'the match, its summary and its broadcast',
    profile: 'profiles, statistics, leaderboards, replays',
    shops: 'shops and their events',
    houses: 'Houses and their console',
    'organizer-hub': 'the screen with the organizer hub',
    'store-hub': 'the screen with the store hub',
    'social-hub': 'the screen that combines social and houses',
    account: 'sign-up, onboarding, settings, support',
    dev: 'a page that shows all shared components',
    shell: 'window frame, routes and sign-in; combines all other areas',
  },
};

/**
 * The folder of `top` that contains the file; null for files directly in `top`. @param {string} top @param {string}
 * file
 */
function areaOf(top, file) {
  const [area = '', ...rest] = relative(join(root, top), file).split(sep);
  return rest.length > 0 ? area : null;
}

/** Returns an error message for each wrong import of a file. @param {string} top @param {string} file */
function wrongImports(top, file) {
  const area = areaOf(top, file);
  // Files directly in `top` start or test all folders, so they may import any of them.
  if (!area || area === 'public') return [];
  const order = Object.keys(ORDER[top] ?? {});
  if (!order.includes(area))
    return [`${top}/${area}/ is missing in the import order: add it in scripts/check-areas.mjs.`];
  return [...readFileSync(file, 'utf8').matchAll(/'(\.\.\/|#modules\/)([^']+)'/g)].flatMap(
    ([, start = '', path = '']) => {
      const imported = start === '../' ? join(dirname(file), start, path) : join(root, 'page-modules', path);
      const other = areaOf(top, imported);
      return other && order.indexOf(other) > order.indexOf(area)
        ? [
            `${relative(root, file)} imports ${start}${path}, but ${area}/ comes before ${other}/ ` +
              `(scripts/check-areas.mjs). Move the shared code to a folder before both, or let the later one pass it in.`,
          ]
        : [];
    },
  );
}

const wrong = Object.keys(ORDER).flatMap((top) =>
  readdirSync(join(root, top), { recursive: true, encoding: 'utf8' })
    .filter((name) => /\.tsx?$/.test(name) && !/\.test\.|\btesting\b/.test(name))
    .flatMap((name) => wrongImports(top, join(root, top, name))),
);
for (const text of new Set(wrong)) console.error(text);
process.exitCode = wrong.length > 0 ? 1 : 0;
