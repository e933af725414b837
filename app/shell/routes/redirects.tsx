/*
 * Sends old addresses to their present ones. Each entry of `REDIRECTS` pairs a route pattern with
 * a function that builds the new address, and `Redirect` calls it with the path parameters and the
 * query of the current location. Patterns without a use for either return a fixed address.
 */
import { Navigate, useLocation, useParams } from 'react-router';

interface Place {
  params: Readonly<Record<string, string | undefined>>;
  query: URLSearchParams;
}

/** Returns the new address for a redirected path. The parameters are decoded, so encode them again. */
type RedirectTarget = (place: Place) => string;

/**
 * For `/profile/p%261` the router gives `p&1`; encoded again, it ends as `/profile?player=p%261`.
 * Unencoded, the `&` would begin another query parameter. A missing or empty value leads to
 * `otherwise`.
 */
function withParam(param: string, target: (value: string) => string, otherwise: string): RedirectTarget {
  return ({ params }) => {
    const value = params[param];
    return value ? target(encodeURIComponent(value)) : otherwise;
  };
}

const lobbiesTab =
  (tab: 'browse' | 'create'): RedirectTarget =>
  ({ query }) => {
    // Replaces a `tab` that is already there and keeps the other parameters: `/browse?mode=2v2`
    // becomes `/lobbies?mode=2v2&tab=browse`. It changes `query` in place, which is fine because
    // `Redirect` makes a new one for each call.
    query.set('tab', tab);
    return `/lobbies?${query}`;
  };

/**
 * Carries over `player` and drops the rest of the query.
 */
const gameStats: RedirectTarget = ({ query }) => {
  const player = query.get('player');
  return player ? `/profile?player=${encodeURIComponent(player)}&tab=game-stats` : '/profile?tab=game-stats';
};

/** Old and short paths that are still used by links on the web and in older versions. */
export const REDIRECTS: Readonly<Record<string, RedirectTarget>> = {
  '/characters': () => '/encyclopedia',
  '/cards': () => '/encyclopedia',
  '/encyclopedia/:slug': withParam('slug', (slug) => `/encyclopedia?character=${slug}`, '/encyclopedia'),
  '/chat/:id': withParam('id', (id) => `/social/chats/${id}`, '/social?tab=chats'),
  '/games': () => '/game-library',
  '/lfg': () => '/social?tab=lfg',
  '/stats': gameStats,
  '/profile/:id': withParam('id', (id) => `/profile?player=${id}`, '/profile'),
  '/browse': lobbiesTab('browse'),
  '/create-lobby': lobbiesTab('create'),
  '/community': () => '/social?tab=houses',
  '/community/browse': () => '/social/houses/browse',
  '/community/create': () => '/social/houses/new',
  '/community/:id': withParam('id', (id) => `/social/houses/${id}`, '/social?tab=houses'),
  '/admin': () => '/organizer?tab=admin',
  '*': () => '/',
};

/**
 * `replace` keeps the old address out of the history. Otherwise going back would land on it and
 * redirect forward again.
 */
export function Redirect({ target }: { target: RedirectTarget }) {
  const params = useParams();
  const { search } = useLocation();
  return <Navigate to={target({ params, query: new URLSearchParams(search) })} replace />;
}
