/*
 * Lets staff search players, mute, ban or unban them, and change their platform role. Submitting
 * the form stores the trimmed text in `searched`, and `search` loads the matching players from it.
 * The same function is the section's loader and runs again after a ban, a lift or a role change,
 * so the rows reflect the server's state. Which controls a row offers depends on the viewer's
 * role, the player's role and the bans the player already has.
 */
import { hostRules } from '#modules/kit/frame/host-rules';
import { kept } from '#modules/kit/frame/kept';
import { library } from '#modules/kit/frame/libraries';
import { type Entered, pageEvents } from '#modules/kit/frame/page-events';
import { button, type Content } from '#modules/kit/pieces/button';
import { searchField, selectField } from '#modules/kit/pieces/fields';
import { empty } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { applyBan, banForm, findPlayerBan } from '#modules/organizer-hub/admin/ban-form';
import { decision, forgetVerdict, verdict } from '#modules/organizer-hub/admin/decision';
import { loadSection, stopLoading, whenLoaded } from '#modules/organizer-hub/admin/loading';
import { hubPlayerLinkHtml, toggles } from '#modules/organizer-hub/admin/pieces';
import { adminPlatformRole, isPlatformAdmin } from '#modules/organizer-hub/admin/viewer';
import type { Section, Visit } from '#modules/organizer-hub/hub';
import { hubChip } from '#modules/organizer-hub/hub-pieces';
import { formatHubWhen } from '#modules/organizer-hub/hub-texts';
import { AdminPlayer, type PlayerBan, type PlayerRoleRequest } from '#shared/api/admin-players';
import { html, type Markup } from '#shared/lib/markup';
import { givenList } from '#shared/lib/reading';
import { isOneOf } from '#shared/lib/records';
import type { BanScope, PlatformRole } from '#shared/permissions/platform-roles';

/**
 * `query` follows the typing, so a redraw keeps text that hasn't been submitted. Reloads use
 * `searched`, so unfinished typing doesn't change which players are listed.
 */
const own = kept((_: Visit) => ({
  query: '',
  /** The text of the last search. */
  searched: '',
  players: null as AdminPlayer[] | null,
  /** The player whose mute or ban form is open. */
  form: null as { playerId: string; scope: BanScope } | null,
}));

/**
 * Encoding keeps an id that contains "/" or "?" within its own path segment.
 */
const path = ({ id }: { id: string }, rest: string) => `/admin/players/${encodeURIComponent(id)}/${rest}`;

/**
 * Takes no query argument but reads `searched`, which is why it can serve as loader and as reload
 * after an action.
 */
async function search(visit: Visit): Promise<void> {
  const { searched } = own(visit);
  // Nothing has been searched, or the search was blank. Loading is stopped first, so that an
  // answer still on its way doesn't fill the list that is emptied here.
  if (searched === '') {
    stopLoading(visit);
    own(visit).players = null;
    return;
  }
  const players = await loadSection(visit, `/admin/players?q=${encodeURIComponent(searched)}`, {
    schema: givenList(AdminPlayer),
    failure: 'Could not search players',
  });
  // Without a result the previous players stay in place.
  if (players) own(visit).players = players;
}

/**
 * The wording for each scope, shared by the row's button, the question, the error and the success
 * message, so they can't drift apart.
 */
const LIFTS: Readonly<Record<BanScope, { noun: string; yes: string; done: string }>> = {
  CHAT: { noun: 'mute', yes: 'Unmute', done: 'Mute lifted.' },
  ACCOUNT: { noun: 'ban', yes: 'Unban', done: 'Ban lifted.' },
};

const liftBan = decision<{ id: string; name: string; scope: BanScope }>({
  ask({ name, scope }) {
    const { noun, yes } = LIFTS[scope];
    return { message: `Lift the ${noun} on ${hostRules.displayPlayerName(name)}?`, yes };
  },
  // The scope goes into the address, so a mute and a ban are lifted separately: for the player
  // "p2" and CHAT this sends DELETE to `/admin/players/p2/ban?scope=CHAT`.
  send: (player, { host }) => host.api('DELETE', path(player, `ban?scope=${player.scope}`)),
  failure: ({ scope }) => `Could not lift the ${LIFTS[scope].noun}`,
  done: (_, __, { scope }) => LIFTS[scope].done,
  reload: search,
});

/**
 * The question names both roles. A player without a role is described as "unknown", as in "from
 * unknown to moderator".
 */
const changePlayerRole = decision<{ player: AdminPlayer; role: PlatformRole }>({
  ask: ({ player, role }) => ({
    message: `Change ${hostRules.displayPlayerName(player.displayName)} from ${player.role || 'unknown'} to ${role}?`,
    yes: 'Change role',
  }),
  send: ({ player, role }, { host }) =>
    host.api('PATCH', path(player, 'role'), { role } satisfies PlayerRoleRequest),
  failure: 'Could not change the role',
  done: 'Role updated.',
  reload: search,
});

/**
 * Builds the handler for one scope. There is a single `form` slot, so opening the ban form
 * replaces an open mute form, also one of another player; pressing the same button again sets the
 * slot to null.
 */
const togglesForm = (scope: BanScope) => (given: { id: string }, visit: Visit) => {
  own(visit).form = isFormOpen(visit, given, scope) ? null : { playerId: given.id, scope };
};

function isFormOpen(visit: Visit, { id }: { id: string }, scope: BanScope): boolean {
  const { form } = own(visit);
  // With no form open the first comparison is already false, so `form.scope` isn't read on null.
  return form?.playerId === id && form.scope === scope;
}

const on = pageEvents<Visit>()({
  inputs: {
    'ad-players-q'({ value }, visit) {
      own(visit).query = value;
    },
  },
  forms: {
    'ad-players-search'({ fields }, visit) {
      const query = fields.text('q');
      // Closes an open mute or ban form too, since its player may not be among the new results.
      Object.assign(own(visit), { query, searched: query.trim(), form: null });
      forgetVerdict(visit);
      // Don't return the promise: the form would be blocked until the answer arrives.
      void search(visit);
    },
    'ad-ban': applyBan((visit, { playerId, scope }) => {
      // The viewer may have opened another form in the meantime; that one must stay open. The new
      // search then makes the ban show up in the row.
      if (isFormOpen(visit, { id: playerId }, scope)) own(visit).form = null;
      void search(visit);
    }),
  },
  actions: {
    'ad-pl-muteform': togglesForm('CHAT'),
    'ad-pl-banform': togglesForm('ACCOUNT'),
    'ad-pl-unban': liftBan,
  },
  changes: {
    'ad-role'({ id, value }: { id: string } & Entered, visit, control) {
      // Takes the player from the loaded list and works out the permitted roles again instead of
      // relying on what was drawn. An unknown player, a role outside that list, or the role the
      // player already has ends here without a question.
      const player = own(visit).players?.find((one) => one.id === id);
      const roles = player && manageablePlatformRoles(adminPlatformRole(visit), player.role);
      if (!isOneOf(roles ?? [], value) || !player || value === player.role) return undefined;
      return changePlayerRole({ player, role: value }, visit, control);
    },
  },
});

/** Searches players, to mute or ban them. */
export const players: Section<Visit> = {
  draw(visit) {
    // A blank `searched` is handled before `whenLoaded`, because no request is made in that case
    // and there would be nothing to wait for.
    const { query, searched, players: found } = own(visit);
    return panel(
      { title: isPlatformAdmin(visit) ? 'Players' : 'Mutes', padding: 'none' },
      html`
        <form class="qlmr-oh-search"${on.form('ad-players-search')}>
          ${searchField({
            name: 'q',
            label: 'Search players',
            value: query,
            on: on.input('ad-players-q'),
            control: { placeholder: 'Search by name or email...' },
          })}
          ${button('Search', { look: 'primary', submits: true })}
        </form>
        <div class="qlmr-oh-notices">${verdict(visit)}</div>
        ${
          searched === ''
            ? empty('Search for a player to manage.', { icon: 'search' })
            : whenLoaded(visit, found, (all) =>
                all.length === 0
                  ? empty('No players found.')
                  : all.map((player) => drawPlayer(player, visit)),
              )
        }`,
    );
  },
  on: [on],
  load: search,
};

function drawPlayer(player: AdminPlayer, visit: Visit): Markup {
  const { id, displayName, email, role, _count, pendingDeletionUntil } = player;
  const { form } = own(visit);
  // The order of the scopes must match the names on the left. A player can have both at once, and
  // each gets its own chip and line.
  const [mute, ban] = (['CHAT', 'ACCOUNT'] as const).map((scope) => findPlayerBan(player, scope));
  const chips = [
    ban && hubChip('Banned', 'bad'),
    mute && hubChip(mute.expiresAt ? `Muted until ${formatHubWhen(mute.expiresAt)}` : 'Muted', 'warn'),
    isPlatformAdmin(visit) &&
      pendingDeletionUntil &&
      hubChip(`Deletion scheduled for ${formatHubWhen(pendingDeletionUntil)}`, 'warn'),
  ];
  // Entries that don't apply are falsy and filtered out before joining. A moderator looking at a
  // user gets "Role: user · 3 reports against", without the email. The report count is a non-empty
  // text, so the note doesn't end up blank.
  const about = [
    isPlatformAdmin(visit) && (email || 'No email'),
    role && `Role: ${role}`,
    `${_count.reportsAgainst} reports against`,
  ];
  // The form is drawn only while the player has no ban of its scope. Once a reload brings that
  // ban, the form disappears even if `form` still points to it.
  return html`
    <article class="qlmr-oh-player" data-key="${id}">
      <div class="qlmr-oh-player__about">
        <b>${hubPlayerLinkHtml(visit, player)}</b>
        <p class="qlmr-oh-note">${about.filter(Boolean).join(' · ')}</p>
      </div>
      <div class="qlmr-oh-player__controls" role="group" aria-label="${hostRules.displayPlayerName(displayName)}">
        ${isPlatformAdmin(visit) && drawRole(player, visit)}
        ${drawBanButton(player, 'CHAT', visit)}
        ${drawBanButton(player, 'ACCOUNT', visit)}
      </div>
      ${chips.some(Boolean) && html`<div class="qlmr-oh-chips">${chips.map((chip) => html`${chip}`)}</div>`}
      ${ban && drawBan('Active ban', ban)}
      ${mute && drawBan('Active mute', mute)}
      ${form?.playerId === id && !findPlayerBan(player, form.scope) && drawForm(player, form.scope)}
    </article>`;
}

/**
 * `target` is given both to the form and to its handler, so that the handler can tell which player
 * and scope a submission belongs to.
 */
function drawForm({ id, displayName }: AdminPlayer, scope: BanScope): Markup {
  const target = { playerId: id, name: displayName, scope };
  return banForm(target, on.form('ad-ban', target), { action: 'ad-pl-ban', id });
}

function drawBan(what: string, { reason, expiresAt }: PlayerBan): Markup {
  // A ban without an expiry date shows just its reason.
  return html`<p>${what}: ${reason}${expiresAt && ` · Expires ${formatHubWhen(expiresAt)}`}</p>`;
}

/** Null if the viewer may not mute or ban this player. */
function drawBanButton(player: AdminPlayer, scope: BanScope, visit: Visit): Content {
  // An empty role is replaced for this check: staff count as "moderator" and others as "user".
  // Without this, a moderator could be offered a mute button for a staff member whose role is
  // empty.
  const { id, displayName, role, isStaff } = player;
  if (!hostRules.canPlatformBan(adminPlatformRole(visit), role || (isStaff ? 'moderator' : 'user'), scope))
    return null;
  // An existing ban turns the button into the one that lifts it. This action asks for confirmation
  // and doesn't touch the form.
  if (findPlayerBan(player, scope)) {
    return button(LIFTS[scope].yes, {
      size: 'sm',
      on: on.action('ad-pl-unban', { id, name: displayName, scope }),
    });
  }
  const [label, accent, action] =
    scope === 'CHAT'
      ? (['Mute', 'orange', 'ad-pl-muteform'] as const)
      : (['Ban', 'red', 'ad-pl-banform'] as const);
  return button(label, {
    size: 'sm',
    accent,
    on: toggles(on.action(action, { id }), isFormOpen(visit, player, scope)),
  });
}

/** The roles that `actor` may give to a player who has the role `target`. */
function manageablePlatformRoles(actor: string, target: string): readonly PlatformRole[] {
  // The library may lack this function. The host's list is then used as it is; otherwise each role
  // must also pass the library's check for this actor and target.
  const { canManagePlatformRole } = library('organizerHubCore');
  const roles = hostRules.assignablePlatformRoles(actor);
  return canManagePlatformRole ? roles.filter((role) => canManagePlatformRole(actor, target, role)) : roles;
}

function drawRole({ id, role }: AdminPlayer, visit: Visit): Markup {
  const roles = manageablePlatformRoles(adminPlatformRole(visit), role);
  const options = roles.map((value) => ({ value, label: value }));
  // If the current role isn't one the viewer may assign, a disabled option with the value "" shows
  // it and is selected. With an empty role and the choices "user" and "moderator", the select
  // starts at "unknown" followed by those two. The change handler ignores the value "", as it
  // isn't an assignable role.
  const isKnown = isOneOf<string>(roles, role);
  return selectField({
    name: 'role',
    id: `role-${id}`,
    label: html`<span class="qlmr-unseen">Role</span>`,
    options: isKnown ? options : [{ value: '', label: role || 'unknown', disabled: true }, ...options],
    value: isKnown ? role : '',
    disabled: roles.length === 0,
    on: on.change('ad-role', { id }),
  });
}
