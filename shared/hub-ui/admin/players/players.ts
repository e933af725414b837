/*
 * Searches for players and lets the viewer mute, ban or change the role of those found, as far as
 * the viewer's own role allows. What is typed (`query`) and what was asked for (`searched`) are
 * kept apart: the list, the address and each reload go by the latter. Applying a ban, lifting one
 * and changing a role end with the same `search`, so the rows come from the service's answer and
 * are not altered by hand. One ban form at a time can be open, known by its player and scope.
 */
import { displayPlayerName } from '#shared/account/player-names';
import { AdminPlayer, type PlayerBan, type PlayerRoleRequest } from '#shared/api/admin-players';
import { applyBan, banChips, banForm, findPlayerBan } from '#shared/hub-ui/admin/ban-form';
import { decision, forgetVerdict, verdict } from '#shared/hub-ui/admin/decision';
import { loadSection, stopLoading, whenLoaded } from '#shared/hub-ui/admin/loading';
import { hubPlayerLinkHtml, toggles } from '#shared/hub-ui/admin/pieces';
import { tellShown } from '#shared/hub-ui/admin/shown';
import { adminPlatformRole, isPlatformAdmin } from '#shared/hub-ui/admin/viewer';
import type { Section, Visit } from '#shared/hub-ui/hub';
import { hubChip } from '#shared/hub-ui/hub-pieces';
import { formatHubEnd } from '#shared/hub-ui/hub-texts';
import { html, type Markup } from '#shared/lib/markup';
import { givenList } from '#shared/lib/reading';
import { isOneOf } from '#shared/lib/records';
import { countText } from '#shared/lib/texts';
import type { BanScope } from '#shared/permissions/platform-roles';
import { button, type Content } from '#shared/ui/kit/button';
import { searchField, selectField } from '#shared/ui/kit/fields';
import { empty } from '#shared/ui/kit/notices';
import { panel } from '#shared/ui/kit/panel';
import { canPlatformBan, manageablePlatformRoles } from '#shared/ui/page-module/hub-core';
import { kept } from '#shared/ui/page-module/kept';
import { type Entered, pageEvents } from '#shared/ui/page-module/page-events';

/**
 * Both texts start from the address, so coming back at 'Ash Rook' fills the field and, through
 * `enter`, searches for it at once.
 */
const own = kept(({ place }: Visit) => ({
  query: place.id,
  /** What was searched for last. */
  searched: place.id,
  players: null as AdminPlayer[] | null,
  /** Whose form is open, and what it is for. */
  form: null as { playerId: string; scope: BanScope } | null,
}));

/**
 * `rest` is put in as it is and may carry a query; the id is encoded, so that a slash in it stays
 * within its part of the path.
 */
const path = ({ id }: { id: string }, rest: string) => `/admin/players/${encodeURIComponent(id)}/${rest}`;

async function search(visit: Visit): Promise<void> {
  const { searched } = own(visit);
  // An empty search asks the service for nothing, and `draw` shows its hint in place of a result.
  if (searched === '') {
    stopLoading(visit);
    own(visit).players = null;
    return;
  }
  const players = await loadSection(visit, `/admin/players?q=${encodeURIComponent(searched)}`, {
    schema: givenList(AdminPlayer),
    failure: 'Could not search players',
  });
  // No match is an empty array, which counts as true and is stored; without an answer the list
  // stays as it was.
  if (players) own(visit).players = players;
}

const LIFTS: Readonly<Record<BanScope, { noun: string; yes: string; done: string }>> = {
  CHAT: { noun: 'mute', yes: 'Unmute', done: 'Mute lifted.' },
  ACCOUNT: { noun: 'ban', yes: 'Unban', done: 'Ban lifted.' },
};

const liftBan = decision<{ id: string; name: string; scope: BanScope }>({
  ask({ name, scope }) {
    const { noun, yes } = LIFTS[scope];
    return { message: `Lift the ${noun} on ${displayPlayerName(name)}?`, yes };
  },
  send: (player, { host }) => host.api('DELETE', path(player, `ban?scope=${player.scope}`)),
  failure: ({ scope }) => `Could not lift the ${LIFTS[scope].noun}`,
  async done(_, visit, { scope }) {
    // Repeats the last search sent, whatever has been typed in the field since.
    await search(visit);
    return LIFTS[scope].done;
  },
});

/**
 * Here `role` is the one the player had when the row was drawn and `value` the one just chosen: in
 * a change from user to moderator, `role` is 'user'.
 */
const changePlayerRole = decision<{ id: string; name: string; role: string } & Entered>({
  ask: ({ name, role, value }) => ({
    message: `Change ${displayPlayerName(name)} from ${role || 'unknown'} to ${value}?`,
    yes: 'Change role',
  }),
  send({ value, ...player }, visit) {
    // Worked out again before sending, as the choice comes from the page. A text returned here
    // takes the place of a request, so nothing is sent for a role that the viewer can't give.
    const roles = manageablePlatformRoles(adminPlatformRole(visit), player.role);
    if (!isOneOf(roles, value)) return 'You can not give this role.';
    return visit.host.api('PATCH', path(player, 'role'), { role: value } satisfies PlayerRoleRequest);
  },
  failure: 'Could not change the role',
  async done(_, visit) {
    await search(visit);
    return 'Role updated.';
  },
});

const on = pageEvents<Visit>()({
  inputs: {
    query({ value }, visit) {
      own(visit).query = value;
    },
  },
  forms: {
    search(_, visit) {
      const page = own(visit);
      // The former rows go at once, so that they are not taken for results of the new search. The
      // form goes too, since its player may not be among those found.
      Object.assign(page, { searched: page.query.trim(), players: null, form: null });
      forgetVerdict(visit);
      tellShown(visit, page.searched);
      // Whoever searches for something else need not wait for this.
      void search(visit);
    },
    ban: applyBan((visit, { playerId, scope }) => {
      const { form } = own(visit);
      // Another form may have been opened while the ban was on its way; that one stays.
      if (form?.playerId === playerId && form.scope === scope) own(visit).form = null;
      return search(visit);
    }),
  },
  actions: {
    form({ playerId, scope }: { playerId: string; scope: BanScope }, visit) {
      const { form } = own(visit);
      // Pressing the same button again closes the form; pressing Ban while the mute form of the
      // same player is open changes it to the ban form.
      const isOpen = form?.playerId === playerId && form.scope === scope;
      own(visit).form = isOpen ? null : { playerId, scope };
    },
    lift: liftBan,
  },
  changes: {
    role: changePlayerRole,
  },
});

/** Finds players, and keeps some of them from chatting or from signing in. */
export const players: Section<Visit> = {
  draw(visit) {
    const { query, searched, players: found } = own(visit);
    return panel(
      { title: isPlatformAdmin(visit) ? 'Players' : 'Mutes', padding: 'none' },
      html`
        <form class="qlmr-oh-search"${on.form('search')}>
          ${searchField({
            name: 'q',
            label: 'Search players',
            value: query,
            on: on.input('query'),
            control: {
              placeholder: isPlatformAdmin(visit) ? 'Search by name or email...' : 'Search by name...',
            },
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
  enter: search,
};

function drawPlayer(player: AdminPlayer, visit: Visit): Markup {
  const { id, displayName, email, role, _count, pendingDeletionUntil } = player;
  // The form is left out once the player has a ban of its scope, even while `form` still names it.
  const { form } = own(visit);
  const [mute, ban] = (['CHAT', 'ACCOUNT'] as const).map((scope) => findPlayerBan(player, scope));
  // False and empty entries drop out when these are joined; the email, or the word that there is
  // none, is for platform admins alone.
  const about = [
    isPlatformAdmin(visit) && (email || 'No email'),
    role && `Role: ${role}`,
    `${countText(_count.reportsAgainst, 'report')} against`,
  ];
  return html`
    <article class="qlmr-oh-player" data-key="${id}">
      <div class="qlmr-oh-player__about">
        <b>${hubPlayerLinkHtml(visit, player)}</b>
        <p class="qlmr-oh-note">${about.filter(Boolean).join(' · ')}</p>
        <div class="qlmr-oh-chips">
          ${banChips(player)}
          ${
            isPlatformAdmin(visit) &&
            pendingDeletionUntil &&
            hubChip(`Deletion scheduled for ${formatHubEnd(pendingDeletionUntil)}`, 'warn')
          }
        </div>
        ${ban && drawBan('Active ban', ban)}
        ${mute && drawBan('Active mute', mute)}
      </div>
      <div class="qlmr-oh-player__controls" role="group" aria-label="${displayPlayerName(displayName)}">
        ${isPlatformAdmin(visit) && drawRole(player, visit)}
        ${drawBanButton(player, 'CHAT', visit)}
        ${drawBanButton(player, 'ACCOUNT', visit)}
      </div>
      ${form?.playerId === id && !findPlayerBan(player, form.scope) && drawForm(player, form.scope)}
    </article>`;
}

function drawForm({ id, displayName }: AdminPlayer, scope: BanScope): Markup {
  // The form's event carries the same target, so the `ban` handler can tell whether this form is
  // still the open one.
  const target = { playerId: id, name: displayName, scope };
  return banForm(target, on.form('ban', target));
}

function drawBan(what: string, { reason, expiresAt }: PlayerBan): Markup {
  return html`<p>${what}: ${reason}${expiresAt && ` · Expires ${formatHubEnd(expiresAt)}`}</p>`;
}

/** Nothing for whom the viewer may not keep from it. */
function drawBanButton(player: AdminPlayer, scope: BanScope, visit: Visit): Content {
  const { id, displayName, role, isStaff } = player;
  // A player whose role is missing is weighed by `isStaff`: as 'moderator' if it is set, otherwise
  // as 'user'.
  if (!canPlatformBan(adminPlatformRole(visit), role || (isStaff ? 'moderator' : 'user'), scope)) return null;
  // A ban that is found turns the button into the one that lifts it, which asks first and needs no
  // form.
  if (findPlayerBan(player, scope)) {
    return button(LIFTS[scope].yes, { size: 'sm', on: on.action('lift', { id, name: displayName, scope }) });
  }
  const { form } = own(visit);
  const isOpen = form?.playerId === id && form.scope === scope;
  return button(scope === 'CHAT' ? 'Mute' : 'Ban', {
    size: 'sm',
    accent: scope === 'CHAT' ? 'orange' : 'red',
    on: toggles(on.action('form', { playerId: id, scope }), isOpen),
  });
}

function drawRole({ id, displayName, role }: AdminPlayer, visit: Visit): Markup {
  // Viewers can't change their own role here: an empty list of roles disables the field.
  const roles = id === visit.host.playerId ? [] : manageablePlatformRoles(adminPlatformRole(visit), role);
  const options = roles.map((value) => ({ value, label: value }));
  // A role that the viewer can't give is not among the options, so it is put before them as one
  // that can't be chosen. In the viewer's own row it is the only option.
  const isKnown = isOneOf<string>(roles, role);
  return selectField({
    name: 'role',
    id: `role-${id}`,
    label: html`<span class="qlmr-unseen">Role</span>`,
    options: isKnown ? options : [{ value: '', label: role || 'unknown', disabled: true }, ...options],
    value: isKnown ? role : '',
    disabled: roles.length === 0,
    on: on.change('role', { id, name: displayName, role }),
  });
}
