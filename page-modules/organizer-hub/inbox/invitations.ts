/*
 * Draws the panel of pending invitations and handles the replies to them. The panel merges the
 * lists of the inbox with the invitations in the hub's record, and all rows share one layout. Each
 * button carries the data of its invitation to a handler from `replyTo`, which sends the reply and
 * reloads. An `InvitationKind` supplies the path, texts and place, and the rows take their place
 * from the same object, so that a row can tell when its own reply is running.
 */
import { type Change, changeHandler, isBusy, outcome } from '#modules/kit/frame/changes';
import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { hostRules } from '#modules/kit/frame/host-rules';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button, type Content } from '#modules/kit/pieces/button';
import { message } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { pill } from '#modules/kit/pieces/pill';
import { row } from '#modules/kit/pieces/row';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import type { Visit } from '#modules/organizer-hub/hub';
import { hubChip, hubIcon } from '#modules/organizer-hub/hub-pieces';
import { formatHubDay, formatHubWhen, shopPlace } from '#modules/organizer-hub/hub-texts';
import { AcceptInviteAnswer, type HouseInvite } from '#shared/api/house-invites';
import type { ScreenPass } from '#shared/api/screen-passes';
import type { ShopInvitesAnswer } from '#shared/api/shops';
import { html, type Markup } from '#shared/lib/markup';
import { ownValue } from '#shared/lib/records';
import { SHOP_ROLE_LABELS, TOURNAMENT_ROLE_LABELS } from '#shared/permissions/role-labels';
import { inbox, loadInbox } from './inbox';
import { passErrorText } from './pass-texts';

/**
 * The value is also the last segment of the request's path and the key into `DONE`.
 */
type Reply = 'accept' | 'decline';

/**
 * Where the handlers leave their outcome and the panel reads it. It belongs to the panel and not
 * to a row, because an answered invitation loses its row.
 */
const PLACE = 'invitations';
const DONE = { accept: 'Invite accepted.', decline: 'Invite declined.' };

/** A kind of invitation. `Data` is the data of its buttons. */
interface InvitationKind<Data> extends Pick<Change<Data, Visit>, 'refused' | 'reloads'> {
  /**
   * Identifies the invitation among all kinds. The prefix, as in "house h1" or "shop s1", keeps
   * equal ids of different kinds apart.
   */
  place(data: Data): string;
  /** API path of the invitation; "/accept" or "/decline" is appended. */
  path(data: Data): string;
  /**
   * Used only for declining; accepting doesn't ask.
   */
  question(data: Data): string;
  done(reply: Reply, answer: ApiResult): string;
  errorText?: typeof hubApiErrorText;
}

function replyTo<Data extends object>(reply: Reply, kind: InvitationKind<Data>) {
  // Separates what is adapted below from the rest, which is passed on unchanged. As `change` is
  // spread last, a kind's own `reloads` replaces the default one.
  const { place, path, question, done, errorText = hubApiErrorText, ...change } = kind;
  return changeHandler<Data, Visit>({
    place,
    saidIn: PLACE,
    ask: (data) => (reply === 'decline' ? { message: question(data), yes: 'Decline', danger: true } : null),
    // Accepting the House invitation "h1" sends POST /me/house-invites/h1/accept.
    send: (data, { host }) => host.api('POST', `${path(data)}/${reply}`),
    failure: (refusal) => errorText(refusal, 'Could not update the invite'),
    // Tournament invitations are in the hub's record and the others in the inbox, so both are
    // loaded again.
    reloads: (visit) => Promise.all([visit.refresh(), loadInbox(visit)]),
    done: (answer) => done(reply, answer),
    ...change,
  });
}

interface ToStaff {
  kind: 'house' | 'shop';
  /**
   * The id of the invitation for a House, but the id of the shop for a shop.
   */
  key: string;
  name: string;
}

const toStaff: InvitationKind<ToStaff> = {
  place: ({ kind, key }) => `${kind} ${key}`,
  // The encoding keeps an id with a slash or question mark within one segment of the path.
  path: ({ kind, key }) => `/me/${kind}-invites/${encodeURIComponent(key)}`,
  // Without a name the question for a shop reads: Decline the invite to "this shop"?
  question: ({ kind, name }) => `Decline the invite to "${name || `this ${kind}`}"?`,
  // Accepting may only have sent a request that still needs approval, which the status "PENDING"
  // tells. An answer that can't be read this way gets the ordinary text.
  done: (reply, answer) =>
    reply === 'accept' && broughtBy(answer, AcceptInviteAnswer)?.status === 'PENDING'
      ? 'Request sent. The House staff must approve it.'
      : DONE[reply],
};

/**
 * Passes come only from the inbox, so a reply to one reloads that and not the hub's record.
 */
const toScreen: InvitationKind<{ id: string; name: string }> = {
  place: ({ id }) => `pass ${id}`,
  path: ({ id }) => `/me/screen-passes/${encodeURIComponent(id)}`,
  question: ({ name }) => `Decline screen control for "${name || 'this shop'}"?`,
  done: (reply) => (reply === 'accept' ? 'Screen control accepted.' : 'Screen control declined.'),
  errorText: passErrorText,
  reloads: loadInbox,
  // The invitation may have been withdrawn.
  refused({ status }, visit) {
    // Only these two statuses reload the list, which then drops an offer that is no longer there.
    // The reload isn't awaited.
    if (status === 404 || status === 409) void loadInbox(visit);
    return false;
  },
};

/**
 * The path names the tournament and not an invitation, so the tournament's id is all that a reply
 * needs.
 */
const toTournament: InvitationKind<{ tid: string; name: string }> = {
  place: ({ tid }) => `tournament ${tid}`,
  path: ({ tid }) => `/tournament/tournaments/${encodeURIComponent(tid)}/organizers`,
  question: ({ name }) => `Decline the organizer invite for "${name || 'this tournament'}"?`,
  done: (reply) => DONE[reply],
};

/**
 * Houses and shops share the "inv-" actions, since their data says which kind it is. The others
 * have data of a different shape and so their own actions.
 */
const on = pageEvents<Visit>()({
  actions: {
    'inv-accept': replyTo('accept', toStaff),
    'inv-decline': replyTo('decline', toStaff),
    'pass-accept': replyTo('accept', toScreen),
    'pass-decline': replyTo('decline', toScreen),
    'invite-accept': replyTo('accept', toTournament),
    'invite-decline': replyTo('decline', toTournament),
  },
});

export const invitationEvents = on;

function houseRow(visit: Visit, { id, house, inviter, expiresAt }: HouseInvite): Markup {
  // The same data gives the place and goes to both buttons. `as const` keeps `kind` a literal, as
  // `ToStaff` requires.
  const data = { kind: 'house', key: id, name: house.name } as const;
  return invitationRow(visit, {
    kind: 'house',
    icon: 'users',
    name: house.name,
    chips: [
      hubChip('House', 'open'),
      hubChip(house.tag, 'role'),
      hubChip(told('From', hostRules.displayPlayerName(inviter.displayName)), 'count'),
      hubChip(told('Expires', formatHubDay(expiresAt)), 'count'),
    ],
    place: toStaff.place(data),
    accept: on.action('inv-accept', data),
    decline: on.action('inv-decline', data),
  });
}

/**
 * A role that isn't in the table becomes an empty text, and so no chip.
 */
function shopRow(visit: Visit, invite: ShopInvitesAnswer['invites'][number]): Markup {
  const data = { kind: 'shop', key: invite.shopId, name: invite.shopName } as const;
  return invitationRow(visit, {
    kind: 'shop',
    icon: 'store',
    name: invite.shopName,
    chips: [
      hubChip('Shop', 'open'),
      hubChip(ownValue(SHOP_ROLE_LABELS, invite.role) ?? '', 'role'),
      hubChip(shopPlace(invite), 'count'),
      hubChip(told('From', hostRules.displayPlayerName(invite.invitedBy)), 'count'),
      hubChip(told('Invited', formatHubDay(invite.createdAt)), 'count'),
    ],
    place: toStaff.place(data),
    accept: on.action('inv-accept', data),
    decline: on.action('inv-decline', data),
  });
}

function tournamentRow(visit: Visit, invite: Visit['record']['invites'][number]): Markup {
  const data = { tid: invite.tournamentId, name: invite.tournamentName };
  return invitationRow(visit, {
    kind: 'tournament',
    icon: 'trophy',
    name: invite.tournamentName,
    chips: [
      hubChip('Tournament', 'open'),
      hubChip(ownValue(TOURNAMENT_ROLE_LABELS, invite.role) ?? '', 'role'),
      hubChip(told('Invited', formatHubDay(invite.invitedAt)), 'count'),
    ],
    place: toTournament.place(data),
    accept: on.action('invite-accept', data),
    decline: on.action('invite-decline', data),
  });
}

/**
 * Expects a pass that can be accepted, as `invitationsPanel` selects them. "Decline" has a
 * permission of its own and may be missing. If one of the two times is invalid, the other stands
 * alone without a dash.
 */
function passRow(visit: Visit, pass: ScreenPass): Markup {
  const data = { id: pass.id, name: pass.shopName };
  return invitationRow(visit, {
    kind: 'pass',
    icon: 'template',
    name: pass.shopName,
    chips: [
      hubChip('Screen control', 'open'),
      hubChip(pass.screenName || 'Screen', 'role'),
      hubChip([pass.startsAt, pass.endsAt].map(formatHubWhen).filter(Boolean).join(' – '), 'count'),
      ...passChips(pass),
    ],
    place: toScreen.place(data),
    accept: on.action('pass-accept', data),
    decline: pass.viewerCan.decline && on.action('pass-decline', data),
  });
}

/** Returns false if there are neither invitations nor messages. */
export function invitationsPanel(visit: Visit): Markup | false {
  const { houses, shops, passes, errors } = inbox(visit);
  // Passes that can't be accepted are no invitations. Those without a shop name are skipped, as
  // the viewer couldn't tell whose screen it is.
  const offered = passes.filter(({ viewerCan, shopName }) => viewerCan.accept && shopName !== '');
  const rows = [
    ...houses.map((invite) => houseRow(visit, invite)),
    ...shops.map((invite) => shopRow(visit, invite)),
    ...visit.record.invites.map((invite) => tournamentRow(visit, invite)),
    ...offered.map((pass) => passRow(visit, pass)),
  ];
  // An outcome alone keeps the panel open. After the last invitation is accepted there are no
  // rows, but "Invite accepted." must still be seen.
  const said = outcome(visit, PLACE);
  if (rows.length === 0 && errors.length === 0 && !said) return false;
  // The label lets a screen reader say "2 pending" instead of a bare number.
  const count =
    rows.length > 0 && html`<span aria-label="${rows.length} pending">${pill(rows.length)}</span>`;
  return panel(
    { title: html`Invitations ${count}`, key: 'invitations', role: 'invitations', padding: 'none' },
    html`
      <div class="qlmr-oh-notices">${said}${errors.map((text) => message({ tone: 'error', text }))}</div>
      ${rows}`,
  );
}

/** The permissions of a pass. */
export function passChips({ powers, tournamentId, tournamentName }: ScreenPass): Content[] {
  // A null `tournamentId` means that the pass isn't tied to one tournament. If it is tied but the
  // name is empty, the chip says "One tournament".
  return [
    powers.takeover && hubChip('Tournament takeover', 'count'),
    powers.message && hubChip('Message', 'count'),
    tournamentId !== null && hubChip(tournamentName || 'One tournament', 'count'),
  ];
}

/**
 * `told('From', 'Wren')` gives "From Wren". An empty value stays empty, so that `hubChip` draws
 * nothing instead of a chip with only "From".
 */
function told(words: string, value: string): string {
  return value && `${words} ${value}`;
}

interface InvitationLook {
  kind: 'house' | 'shop' | 'tournament' | 'pass';
  icon: string;
  name: string;
  chips: Content[];
  /**
   * Must equal the place that the handler derives from the button's data, or the row wouldn't
   * notice its running reply.
   */
  place: string;
  /** Connect the buttons to their handlers. */
  accept: Markup;
  /**
   * False if the viewer may not decline; the button is then left out.
   */
  decline: Markup | false;
}

function invitationRow(visit: Visit, look: InvitationLook): Markup {
  const { kind, icon, name, chips, place, accept, decline } = look;
  // Both replies to an invitation have the same place, so while one is running both buttons are
  // disabled, and it can't be accepted and declined at once.
  const small = { size: 'sm', disabled: isBusy(visit, place) } as const;
  return row({
    key: place,
    marks: { 'data-inv-kind': kind },
    icon: hubIcon(icon),
    title: name,
    badges: html`${chips}`,
    action: html`
      ${button('Accept', { ...small, look: 'primary', on: accept })}
      ${decline && button('Decline', { ...small, on: decline })}`,
  });
}
