/*
 * Finds places in the client that match a typed query and returns them in one shape: a path, a
 * label and the name of their kind. Screens and heroes are matched here against fixed lists, while
 * the other kinds are asked of `searchShareTargets`, all at the same time. `searchEverything`
 * joins the parts, with screens first, then heroes, then the rest.
 */
import { shareLinkHref } from '#shared/chat/shares';
import { HERO_ROSTER } from '#shared/codex/roster';
import { matchesQuery } from '#shared/lib/search';
import {
  SHARE_SEARCH_KINDS,
  type ShareSearchKind,
  searchShareTargets,
} from '../../../social/chats/composer/share-search';

export interface FoundPlace {
  path: string;
  label: string;
  /** What kind of thing it is. */
  kind: string;
}

/**
 * Applies to each kind by itself, so that one with many matches can't push out the others: a query
 * gives at most 4 screens, 4 heroes and 4 of each shared kind.
 */
const EACH_KIND_MAX = 4;

/** Screens by the words that somebody may look for. */
const SCREENS: readonly (readonly [path: string, label: string, words?: string])[] = [
  ['/', 'Home'],
  ['/matchmaking', 'Quick Match', 'play game opponent'],
  ['/lobbies', 'Lobbies', 'play game create join'],
  ['/encyclopedia', 'Codex', 'heroes characters cards'],
  ['/square-up', 'Square Up', 'compare heroes'],
  ['/rules', 'Rules'],
  ['/game-library', 'Game Library', 'install download packs'],
  ['/leaderboard', 'Leaderboards', 'ranking elo'],
  ['/local-shops', 'Local Shops', 'stores'],
  ['/events', 'Events', 'tournaments calendar'],
  ['/tournament/organize', 'Organize a tournament', 'host create'],
  ['/social', 'Social Hub', 'feeds posts'],
  ['/social?tab=chats', 'Chats', 'messages'],
  ['/social?tab=friends', 'Friends'],
  ['/social?tab=lfg', 'Looking for a group', 'lfg'],
  ['/social/houses/browse', 'Houses', 'community groups'],
  ['/profile', 'Profile', 'statistics match history name zip'],
  ['/achievements', 'Achievements'],
  ['/replays', 'Replays', 'recordings'],
  ['/settings', 'Settings', 'theme privacy support delete account'],
  ['/settings/camera', 'Camera & Audio Setup', 'webcam microphone'],
];

/**
 * The `Record` type demands a label for each `ShareSearchKind`, so a new kind doesn't compile
 * until it is named here.
 */
const KINDS: Readonly<Record<ShareSearchKind, string>> = {
  player: 'Player',
  shop: 'Shop',
  event: 'Event',
  house: 'House',
  leaderboard: 'Leaderboard',
};

/** What the client itself knows comes first; the kinds that the service fails to search are left out. */
export async function searchEverything(query: string): Promise<FoundPlace[]> {
  // A blank query ends here, before any search is started.
  if (query.trim() === '') return [];
  // `Promise.all` keeps the order of `SHARE_SEARCH_KINDS`, whichever search ends first, so the
  // results don't change places between two runs.
  const found = await Promise.all(SHARE_SEARCH_KINDS.map((kind) => searchKind(kind, query)));
  return [...searchScreens(query), ...searchHeroes(query), ...found.flat()];
}

function searchScreens(query: string): FoundPlace[] {
  // Label and extra words are matched as one text, but just the label is shown. Screens without
  // extra words fall back to an empty string, or the text would contain "undefined".
  return SCREENS.filter(([, label, words = '']) => matchesQuery(`${label} ${words}`, query))
    .slice(0, EACH_KIND_MAX)
    .map(([path, label]) => ({ path, label, kind: 'Screen' }));
}

function searchHeroes(query: string): FoundPlace[] {
  return HERO_ROSTER.filter(({ name }) => matchesQuery(name, query))
    .slice(0, EACH_KIND_MAX)
    .map(({ slug, name }) => ({ path: `/encyclopedia?character=${slug}`, label: name, kind: 'Hero' }));
}

async function searchKind(kind: ShareSearchKind, query: string): Promise<FoundPlace[]> {
  const targets = await searchShareTargets(kind, query);
  // The first character of the share link is cut off, and the rest serves as the path for the
  // router, like the paths of screens and heroes.
  return targets
    .slice(0, EACH_KIND_MAX)
    .map(({ id, label }) => ({ path: shareLinkHref(kind, id).slice(1), label, kind: KINDS[kind] }));
}
