/*
 * Lists items that lack an active primary owner and lets an admin give one of them to a player.
 * The picker's state is kept per visit, so one item at most is open at a time; its form searches
 * players and the results offer a button for each candidate. Picking a candidate looks up the open
 * item and the player in that state, then posts the assignment. After that the picker closes and
 * the list is loaded again. An object stored with each search lets late answers be told apart from
 * current ones.
 */
import { broughtBy } from '#modules/kit/frame/host-api';
import { hostRules } from '#modules/kit/frame/host-rules';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button, type Content } from '#modules/kit/pieces/button';
import { searchField } from '#modules/kit/pieces/fields';
import { icon } from '#modules/kit/pieces/icon';
import { empty, skeleton } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { findPlayerBan } from '#modules/organizer-hub/admin/ban-form';
import { complain, decision, forgetVerdict, verdict } from '#modules/organizer-hub/admin/decision';
import { denySection, loadSection, whenLoaded } from '#modules/organizer-hub/admin/loading';
import { toggles } from '#modules/organizer-hub/admin/pieces';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import type { Section, Visit } from '#modules/organizer-hub/hub';
import { hubChip } from '#modules/organizer-hub/hub-pieces';
import { type OrphanKind, type OrphanRecord, OrphansAnswer } from '#shared/api/admin-orphans';
import { AdminPlayer } from '#shared/api/admin-players';
import { html, type Markup } from '#shared/lib/markup';
import { givenList } from '#shared/lib/reading';

/**
 * `satisfies` makes a missing kind a compile error, while `as const` keeps the icon names as
 * literal types.
 */
const KINDS = {
  house: { label: 'House', icon: 'users' },
  shop: { label: 'Shop', icon: 'store' },
  tournament: { label: 'Tournament', icon: 'trophy' },
} as const satisfies Record<OrphanKind, object>;

/**
 * `openKey`, `query`, `players` and `search` belong to the open picker and are reset together by
 * `openPicker`. `orphans` outlives it.
 */
const own = kept((_: Visit) => ({
  orphans: null as OrphanRecord[] | null,
  /** The item whose new owner is being searched, such as "shop:s1", or "". */
  openKey: '',
  query: '',
  /** Null before a search. */
  players: null as AdminPlayer[] | null,
  /** Identifies the latest search; null when it has ended. */
  search: null as object | null,
}));

/**
 * The kind is part of the key because ids are not assumed to be unique across kinds: a house and a
 * shop that both have the id "7" become "house:7" and "shop:7".
 */
const keyOf = ({ kind, id }: Pick<OrphanRecord, 'kind' | 'id'>) => `${kind}:${id}`;
/**
 * Asks about the ACCOUNT scope only, so a chat mute doesn't rule a player out as owner.
 */
const isBanned = (player: AdminPlayer) => findPlayerBan(player, 'ACCOUNT') !== undefined;

async function loadOrphans(visit: Visit): Promise<void> {
  const answer = await loadSection(visit, '/admin/orphans', {
    schema: OrphansAnswer,
    failure: 'Could not load the orphaned list',
  });
  // Without an answer the previous list stays as it was.
  if (answer) own(visit).orphans = answer.orphans;
}

/**
 * Opens the picker of one item, or closes it when `openKey` is "". Setting `search` to null also
 * makes the answer of a running search count as outdated, so results meant for one item can't show
 * up under another.
 */
function openPicker(visit: Visit, openKey: string): void {
  Object.assign(own(visit), { openKey, query: '', players: null, search: null });
}

const on = pageEvents<Visit>()({
  actions: {
    'ad-orph-open'(orphan: Pick<OrphanRecord, 'kind' | 'id'>, visit) {
      const key = keyOf(orphan);
      // The same button opens and cancels. With "shop:s1" open, pressing it on that shop passes ""
      // and closes the picker; pressing it on another item switches straight to that one.
      openPicker(visit, own(visit).openKey === key ? '' : key);
      forgetVerdict(visit);
    },
    'ad-orph-pick': decision<{ pid: string; name: string }>({
      ask({ name }, visit) {
        // The button carries only the player, so the item comes from the open picker. There is
        // nothing to ask if the picker was closed or the item has left the list.
        const { orphans, openKey } = own(visit);
        const orphan = orphans?.find((one) => keyOf(one) === openKey);
        if (!orphan) return null;
        const kind = KINDS[orphan.kind].label.toLowerCase();
        return {
          message: `Make ${name} the primary owner of the ${kind} "${orphan.name || 'Unnamed'}"?`,
          yes: 'Assign owner',
        };
      },
      send({ pid: playerId }, visit) {
        // Looks everything up again, since the list, the picker or the results may have changed
        // while the question was open. A new search sets `players` to null, for example, and the
        // pick is then refused with a text instead of a request.
        const { orphans, openKey, players } = own(visit);
        const orphan = orphans?.find((one) => keyOf(one) === openKey);
        const player = players?.find(({ id }) => id === playerId);
        if (!orphan || !player || isBanned(player)) return 'This player can’t own it.';
        const path = `/admin/ownership/${orphan.kind}/${encodeURIComponent(orphan.id)}`;
        return visit.host.api('POST', path, { playerId });
      },
      failure: 'Could not assign the owner',
      done(_, visit, { name }) {
        // Clears the results too. The name for the message comes from the action's own data, so it
        // is still there.
        openPicker(visit, '');
        return `${name} is now the primary owner.`;
      },
      reload: loadOrphans,
    }),
  },
  forms: {
    'ad-orph-search'({ fields }, visit) {
      // Keeps the text as typed, so that a redraw shows it unchanged; `search` trims its own copy.
      own(visit).query = fields.text('q');
      forgetVerdict(visit);
      // Don't return the promise: the form would be blocked until the answer arrives.
      void search(visit);
    },
  },
});

/**
 * Each search stores a new object in `picker.search` and compares it by identity when the answer
 * arrives. If "ann" is followed by "bob", the answer for "ann" finds another object there and is
 * dropped.
 */
async function search(visit: Visit): Promise<void> {
  const picker = own(visit);
  const query = picker.query.trim();
  // A blank query stores null: this clears the results and drops a pending answer without sending
  // a request.
  const mine = query ? {} : null;
  Object.assign(picker, { players: null, search: mine });
  if (!mine) return;
  const answer = await visit.frame.ask(
    visit.host.api('GET', `/admin/players?q=${encodeURIComponent(query)}`),
  );
  // An outdated search must leave before the next line, or it would end the newer one.
  if (!answer || picker.search !== mine) return;
  // Cleared before the answer is examined, so the placeholder disappears after a refusal or an
  // error as well.
  picker.search = null;
  if (denySection(visit, answer)) return;
  picker.players = broughtBy(answer, givenList(AdminPlayer));
  // Null means that no list could be read, which is reported. An empty list is a valid result and
  // is drawn as "No players found."
  if (!picker.players) complain(visit, hubApiErrorText(answer, 'Could not search players'));
}

/** Houses, shops and tournaments without an owner. */
export const orphans: Section<Visit> = {
  draw(visit) {
    const { orphans: found } = own(visit);
    // `found` is null until the list has loaded, which leaves the count out. An empty array is
    // truthy, so it still gives "0 orphaned".
    return panel(
      { title: 'Orphaned', helper: found && `${found.length} orphaned`, padding: 'none' },
      html`
        <p class="qlmr-oh-hint">Houses, Shops and Tournaments whose primary owner is banned, missing or key-only. Assigning makes the chosen account the primary owner.</p>
        <div class="qlmr-oh-notices">${verdict(visit)}</div>
        ${whenLoaded(visit, found, (all) =>
          all.length === 0 ? empty('Nothing is orphaned.') : all.map((orphan) => drawOrphan(orphan, visit)),
        )}`,
    );
  },
  on: [on],
  load: loadOrphans,
};

/**
 * Explains why the item is orphaned. A banned owner displayed as Ann with the reason "Spam" gives
 * "Primary owner banned: Ann · Spam"; an empty name or reason adds nothing. A cause not handled
 * here falls through to the general text.
 */
function causeText({ cause, primaryName, banReason }: OrphanRecord): Content {
  const owner = primaryName && `: ${hostRules.displayPlayerName(primaryName)}`;
  if (cause === 'keyOnly') return html`${icon('key')} Key-only tournament — assign an account owner`;
  if (cause === 'banned') return `Primary owner banned${owner}${banReason && ` · ${banReason}`}`;
  return cause === 'missing' ? `Primary owner account missing${owner}` : 'No active primary owner';
}

function drawOrphan(orphan: OrphanRecord, visit: Visit): Markup {
  const key = keyOf(orphan);
  const isOpen = own(visit).openKey === key;
  const kind = KINDS[orphan.kind];
  return html`
    <article class="qlmr-oh-player" data-key="${key}">
      <div class="qlmr-oh-player__about">
        <b>${icon(kind.icon)} ${orphan.name || 'Unnamed'}</b>
        <p class="qlmr-oh-note">${kind.label}</p>
      </div>
      <div class="qlmr-oh-player__controls" role="group" aria-label="${orphan.name}">${button(
        isOpen ? 'Cancel' : 'Assign owner',
        {
          size: 'sm',
          on: toggles(on.action('ad-orph-open', { kind: orphan.kind, id: orphan.id }), isOpen),
        },
      )}</div>
      <p class="qlmr-oh-note">${causeText(orphan)}</p>
      ${isOpen && drawPicker(orphan, visit)}
    </article>`;
}

function drawPicker({ name }: OrphanRecord, visit: Visit): Markup {
  // Before a search both `players` and `search` are null and only the form shows. `search` clears
  // the old results when it starts, so they don't appear together with the placeholder.
  const { query, players, search } = own(visit);
  return html`
    <section class="qlmr-oh-banform">
      <h4 class="qlmr-oh-banform__title">Choose the new primary owner of ${name || 'Unnamed'}</h4>
      <form class="qlmr-oh-search"${on.form('ad-orph-search')}>
        ${searchField({
          name: 'q',
          label: 'Search players',
          value: query,
          control: { placeholder: 'Search by name or email...', autofocus: true },
        })}
        ${button('Search', { look: 'primary', submits: true })}
      </form>
      ${search && skeleton()}
      ${players?.length === 0 && empty('No players found.')}
      ${players?.map(drawCandidate)}
    </section>`;
}

/**
 * A banned player is still listed, but with a chip in place of the button, so the admin sees why
 * that account can't be chosen. `send` checks the ban again.
 */
function drawCandidate(player: AdminPlayer): Markup {
  const { id } = player;
  const name = hostRules.displayPlayerName(player.displayName);
  return html`
    <div class="qlmr-oh-heir" data-key="${id}">
      <b>${name}</b>
      ${
        isBanned(player)
          ? hubChip('Banned', 'bad')
          : button('Assign', { size: 'sm', on: on.action('ad-orph-pick', { pid: id, name }) })
      }
    </div>`;
}
