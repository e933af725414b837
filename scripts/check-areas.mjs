// Keeps the areas of the page (`app/<area>/`) in their order, so that each can be built and moved alone: it imports
// only those above it. Tests may look further.
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative, sep } from 'node:path';
import { root } from './setup.mjs';

const AREAS = {
  core: 'the ground: kit, session, connections, what this device keeps',
  content: 'games, packs, heroes, cards, rules',
  players: 'who they are, friends, who looks for a group',
  safety: 'consent, reports, evidence',
  media: 'cameras, microphones and calls',
  play: 'lobbies, drafts, quick match',
  social: 'chats, feeds, friends',
  tournaments: 'live tournaments and their console',
  game: 'the table, its summary and its broadcast',
  profile: 'profiles, statistics, leaderboards, replays',
  shops: 'shops and their events',
  houses: 'Houses and their console',
  organizer: 'the hub of organizers',
  storehub: 'the hub of shops',
  'social-hub': 'the screen that shows what social and houses have',
  account: 'sign-up, onboarding, settings, support',
  dev: 'the kit page',
  shell: 'what puts them all together: frame, routes, sign-in',
};

const ORDER = Object.keys(AREAS);
const app = join(root, 'app');

/** @param {string} file */
function areaOf(file) {
  const [area = '', ...rest] = relative(app, file).split(sep);
  return rest.length > 0 ? area : null;
}

/** What is wrong with the imports of a file, in words that say what to do. @param {string} file */
function wrongImports(file) {
  const area = areaOf(file);
  // What stands beside the areas starts or tests them all.
  if (!area || area === 'public') return [];
  if (!ORDER.includes(area))
    return [`app/${area}/ has no place in the order yet: give it one in scripts/check-areas.mjs.`];
  return [...readFileSync(file, 'utf8').matchAll(/'(\.\.\/[^']+)'/g)].flatMap(([, path = '']) => {
    const other = areaOf(join(dirname(file), path));
    return other && ORDER.indexOf(other) > ORDER.indexOf(area)
      ? [
          `${relative(root, file)} imports ${path}, but ${area}/ comes before ${other}/ (scripts/check-areas.mjs). ` +
            `Move what both need to an area before them, or let ${other}/ or shell/ hand it in.`,
        ]
      : [];
  });
}

const wrong = readdirSync(app, { recursive: true, encoding: 'utf8' })
  .filter((name) => /\.tsx?$/.test(name) && !/\.test\./.test(name))
  .flatMap((name) => wrongImports(join(app, name)));
for (const text of new Set(wrong)) console.error(text);
process.exitCode = wrong.length > 0 ? 1 : 0;
