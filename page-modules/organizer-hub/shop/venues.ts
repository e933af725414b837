/*
 * Lists the tournaments that name the shop as their venue, and lets staff with the right
 * permission approve, decline or remove them. `load` fills the state kept for the visit and
 * `drawRequests` turns it into rows. Each button carries the data of its row to an action, which
 * sends the reply and names `load` for reading the list again.
 */
import { outcome } from '#modules/kit/frame/changes';
import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { shopPath } from '#modules/kit/frame/shop-path';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { empty, failed, loading } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { row } from '#modules/kit/pieces/row';
import { change, hubApiErrorText } from '#modules/organizer-hub/change';
import { type Section, type ShopVisit, shopAllows } from '#modules/organizer-hub/hub';
import { hubChip } from '#modules/organizer-hub/hub-pieces';
import { TournamentTagsAnswer } from '#shared/api/shops';
import { html, type Markup } from '#shared/lib/markup';
import type { Read } from '#shared/lib/reading';

type Tag = Read<typeof TournamentTagsAnswer>['tags'][number];

const VENUES = 'venues';

/**
 * `tags` is null until a list has been loaded, and again after a load that failed. An empty list
 * means that nobody is asking.
 */
const requests = kept((_: ShopVisit) => ({ tags: null as readonly Tag[] | null, error: '' }));

/** The shop's answer to a request. */
const decision = {
  // Each request has a place of its own, such as `venue 7`, but the result is told at the place of
  // the whole list, the one that `draw` shows.
  place: ({ tid }: { tid: string }) => `venue ${tid}`,
  saidIn: VENUES,
  failure: 'Could not update the venue request',
  reloads: load,
} as const;

const on = pageEvents<ShopVisit>()({
  actions: {
    'shop-retry': (_, visit) => load(visit),

    'tag-approve': change<{ tid: string }>({
      ...decision,
      send: ({ tid }, visit) => visit.host.api('POST', tagPath(visit, tid, 'approve')),
      done: () => 'Venue request approved.',
    }),

    'tag-reject': change<{ tid: string; name: string; verified: '1' | ''; refunds: '1' | '' }>({
      ...decision,
      // For an unverified tag named Harbour Cup with refunds, the message is: Decline "Harbour
      // Cup" as a venue request? Paid entries are refunded. Without refunds, `filter` drops the
      // second part, so that no space is left at the end.
      ask: ({ name, verified, refunds }) => ({
        message: [
          verified
            ? `Remove "${name}" as an approved venue tag? It will no longer show this shop as its venue.`
            : `Decline "${name}" as a venue request?`,
          refunds && 'Paid entries are refunded.',
        ]
          .filter(Boolean)
          .join(' '),
        yes: verified ? 'Remove' : 'Decline',
        danger: true,
      }),
      send: ({ tid }, visit) => visit.host.api('POST', tagPath(visit, tid, 'reject')),
      // Removing and declining are the same request. Only the data of the pressed button tells
      // which of them the user meant.
      done: (_, __, { verified }) => (verified ? 'Venue removed.' : 'Venue request declined.'),
    }),
  },
});

function tagPath(visit: ShopVisit, tournamentId: string, reply: 'approve' | 'reject'): string {
  // The id is passed as a part of its own, so that one with a slash stays a single step of the
  // path: `t/1` becomes `t%2F1`.
  return shopPath(visit.shop.id, 'tournament-tags', tournamentId, reply);
}

async function load(visit: ShopVisit): Promise<void> {
  // `drawRequests` makes the same test and shows a refusal, so nothing needs to be requested.
  if (!shopAllows(visit.shop, 'tournamentTag.review')) return;
  const own = requests(visit);
  own.error = '';
  const answer = await visit.frame.ask(
    visit.host.api('GET', shopPath(visit.shop.id, 'tournament-tags')),
    VENUES,
  );
  // Without an answer to use, the list stays as it was.
  if (!answer) return;
  // An answer that brings no tags gives null and so leads to the error text. An empty list isn't
  // null, so it counts as loaded.
  own.tags = broughtBy(answer, TournamentTagsAnswer)?.tags ?? null;
  own.error = own.tags ? '' : hubApiErrorText(answer, 'Could not load venue requests');
}

function drawRequests(visit: ShopVisit): Markup | Markup[] {
  const { tags, error } = requests(visit);
  // Must come first: without the permission `load` sets neither tags nor an error, and the viewer
  // would see the loading text forever.
  if (!shopAllows(visit.shop, 'tournamentTag.review')) {
    return empty('You do not have access to venue requests for this shop.');
  }
  if (error) return failed(error, on.action('shop-retry'));
  if (!tags) return loading('Loading venue requests...');
  if (tags.length === 0) return empty('No tournaments are asking to use this shop as their venue.');
  return tags.map(({ tournamentId: tid, name, verified, refundsEntries }) => {
    // The flags travel with the button as strings, with '1' for yes. A missing name gets words
    // that fit into the question.
    const data = {
      tid,
      name: name || 'this tournament',
      verified: verified ? '1' : '',
      refunds: refundsEntries ? '1' : '',
    } as const;
    return row({
      key: tid,
      title: name || 'Tournament',
      badges: verified ? hubChip('Approved', 'open') : hubChip('Awaiting your approval', 'warn'),
      action: buttonRow(
        !verified &&
          button('Approve', { on: on.action('tag-approve', { tid }), size: 'sm', accent: 'green' }),
        button(verified ? 'Remove' : 'Decline', { on: on.action('tag-reject', data), size: 'sm' }),
      ),
    });
  });
}

/** Requests to hold a tournament at the shop. */
export const venues: Section = {
  draw: (visit) => html`
    ${outcome(visit, VENUES)}
    ${panel({ title: 'Venue requests', padding: 'none' }, drawRequests(visit))}`,
  on: [on],
  load,
};
