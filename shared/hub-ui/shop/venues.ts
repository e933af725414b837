/*
 * Lists the tournaments that name the shop as their venue and lets its staff approve, decline or
 * remove them. Entering the section loads the tags into state kept for the visit, drawRequests
 * draws from that state, and each decision posts to the service and then loads the list again
 * before it reports success. Loading and drawing check the same permission.
 */
import { TournamentTagsAnswer } from '#shared/api/shops';
import { change, hubApiErrorText } from '#shared/hub-ui/change';
import { type Section, type ShopVisit, shopAllows, shopPath } from '#shared/hub-ui/hub';
import { hubChip } from '#shared/hub-ui/hub-pieces';
import { html, type Markup } from '#shared/lib/markup';
import type { Read } from '#shared/lib/reading';
import { button, buttonRow } from '#shared/ui/kit/button';
import { empty, failed, loading } from '#shared/ui/kit/notices';
import { panel } from '#shared/ui/kit/panel';
import { row } from '#shared/ui/kit/row';
import { outcome } from '#shared/ui/page-module/changes';
import { broughtBy } from '#shared/ui/page-module/host-api';
import { kept } from '#shared/ui/page-module/kept';
import { pageEvents } from '#shared/ui/page-module/page-events';

type Tag = Read<typeof TournamentTagsAnswer>['tags'][number];

const VENUES = 'venues';

/**
 * Null tags mean that no list is at hand, either because it is still loading or because it failed,
 * which the error tells. An empty list means that nobody is asking.
 */
const requests = kept((_: ShopVisit) => ({ tags: null as readonly Tag[] | null, error: '' }));

/** What the shop answers to a tournament. */
const decision = {
  // Each tournament has a place of its own, while the outcomes of all three decisions are said
  // together above the panel.
  place: ({ id }: { id: string }) => `venue ${id}`,
  saidIn: VENUES,
  failure: 'Could not update the venue request',
  reloads: false,
} as const;

const on = pageEvents<ShopVisit>()({
  actions: {
    retry: (_, visit) => load(visit),

    approve: change<{ id: string }>({
      ...decision,
      send: ({ id }, visit) => visit.host.api('POST', tagPath(visit, id, 'approve')),
      async done(_, visit) {
        await load(visit);
        return 'Venue request approved.';
      },
    }),

    decline: change<{ id: string; name: string }>({
      ...decision,
      ask: ({ name }) => ({
        message: `Decline "${name}" as a venue request?`,
        yes: 'Decline',
        danger: true,
      }),
      send: ({ id }, visit) => visit.host.api('POST', tagPath(visit, id, 'reject')),
      async done(_, visit) {
        await load(visit);
        return 'Venue request declined.';
      },
    }),

    remove: change<{ id: string; name: string }>({
      ...decision,
      ask: ({ name }) => ({
        message: `Remove "${name}" as an approved venue tag? It will no longer show this shop as its venue.`,
        yes: 'Remove',
        danger: true,
      }),
      // Removing an approved tag posts the same reply as declining a request; only the question
      // and the closing words differ.
      send: ({ id }, visit) => visit.host.api('POST', tagPath(visit, id, 'reject')),
      async done(_, visit) {
        await load(visit);
        return 'Venue removed.';
      },
    }),
  },
});

function tagPath(visit: ShopVisit, tournamentId: string, reply: 'approve' | 'reject'): string {
  return shopPath(visit, `/tournament-tags/${encodeURIComponent(tournamentId)}/${reply}`);
}

async function load(visit: ShopVisit): Promise<void> {
  // Without the permission no request is sent, and drawRequests explains why there is no list.
  if (!shopAllows(visit.shop, 'tournamentTag.review')) return;
  const own = requests(visit);
  // Cleared before asking, so that a retry after a failure shows the loading notice instead of the
  // old error.
  own.error = '';
  const answer = await visit.frame.ask(visit.host.api('GET', shopPath(visit, '/tournament-tags')), VENUES);
  // Without an answer the tags stay as they were.
  if (!answer) return;
  // A failed load also drops an earlier list, so old requests can't be decided on beside an error.
  own.tags = broughtBy(answer, TournamentTagsAnswer)?.tags ?? null;
  own.error = own.tags ? '' : hubApiErrorText(answer, 'Could not load venue requests');
}

function drawRequests(visit: ShopVisit): Markup | Markup[] {
  const { tags, error } = requests(visit);
  if (!shopAllows(visit.shop, 'tournamentTag.review')) {
    return empty('You do not have access to venue requests for this shop.');
  }
  // The error has to be checked before the tags: they are null after a failure too, and the panel
  // would seem to load forever.
  if (error) return failed(error, on.action('retry'));
  if (!tags) return loading('Loading venue requests...');
  if (tags.length === 0) return empty('No tournaments are asking to use this shop as their venue.');
  return tags.map(({ tournamentId: id, name, verified }) => {
    // A missing name has to fit into the questions, so it reads "this tournament" there and
    // "Tournament" as the title of the row.
    const tournament = { id, name: name || 'this tournament' };
    return row({
      key: id,
      title: name || 'Tournament',
      badges: verified ? hubChip('Approved', 'open') : hubChip('Awaiting your approval', 'warn'),
      action: verified
        ? button('Remove', { on: on.action('remove', tournament), size: 'sm' })
        : buttonRow(
            button('Approve', { on: on.action('approve', { id }), size: 'sm', accent: 'green' }),
            button('Decline', { on: on.action('decline', tournament), size: 'sm' }),
          ),
    });
  });
}

/** Tournaments that want to be held at the shop. */
export const venues: Section = {
  draw: (visit) => html`
    ${outcome(visit, VENUES)}
    ${panel({ title: 'Venue requests', padding: 'none' }, drawRequests(visit))}`,
  on: [on],
  enter: load,
};
