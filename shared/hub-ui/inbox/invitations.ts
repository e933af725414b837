/*
 * Shows the invitations the viewer has yet to answer, to houses, shops, tournaments and screen
 * control, as one panel, and sends the replies. The panel makes rows from the inbox and the hub's
 * record, and the buttons of a row hand its kind, id and name with the reply to the answer action.
 * KINDS holds what differs between the kinds, so the action itself is the same for all of them. A
 * reply that went through loads the inbox again, and a refused one refreshes the visit.
 */
import { displayPlayerName } from '#shared/account/player-names';
import { AcceptInviteAnswer } from '#shared/api/house-invites';
import type { ScreenPass } from '#shared/api/screen-passes';
import { change, hubApiErrorText } from '#shared/hub-ui/change';
import type { Visit } from '#shared/hub-ui/hub';
import { hubChip, hubIcon } from '#shared/hub-ui/hub-pieces';
import { formatHubDay, formatHubWhen, shopPlace } from '#shared/hub-ui/hub-texts';
import { html, type Markup } from '#shared/lib/markup';
import { ownValue } from '#shared/lib/records';
import { SHOP_ROLE_LABELS, TOURNAMENT_ROLE_LABELS } from '#shared/permissions/role-labels';
import { button, type Content } from '#shared/ui/kit/button';
import { message } from '#shared/ui/kit/notices';
import { panel } from '#shared/ui/kit/panel';
import { pill } from '#shared/ui/kit/pill';
import { row } from '#shared/ui/kit/row';
import { isBusy, outcome } from '#shared/ui/page-module/changes';
import { type ApiResult, broughtBy } from '#shared/ui/page-module/host-api';
import { pageEvents } from '#shared/ui/page-module/page-events';
import { inbox, loadInbox } from './inbox';
import { passErrorText } from './pass-texts';

interface InvitationKind {
  icon: string;
  /** Where it is answered. */
  path(id: string): string;
  question(name: string): string;
  /**
   * A function where the words depend on what the service answered.
   */
  done: Record<Reply, string | ((answer: ApiResult) => string)>;
  errorText: typeof hubApiErrorText;
}

type Reply = 'accept' | 'decline';

const DONE = { accept: 'Invite accepted.', decline: 'Invite declined.' };

const KINDS = {
  house: {
    icon: 'users',
    path: (id) => `/me/house-invites/${id}`,
    question: (name) => `Decline the invite to "${name || 'this house'}"?`,
    done: {
      ...DONE,
      // Accepting may only have sent a request: the status PENDING says that the staff still has
      // to agree. Any other status, or none, reads as accepted.
      accept: (answer) =>
        broughtBy(answer, AcceptInviteAnswer)?.status === 'PENDING'
          ? 'Request sent. The House staff must approve it.'
          : DONE.accept,
    },
    errorText: hubApiErrorText,
  },
  shop: {
    icon: 'store',
    path: (id) => `/me/shop-invites/${id}`,
    question: (name) => `Decline the invite to "${name || 'this shop'}"?`,
    done: DONE,
    errorText: hubApiErrorText,
  },
  tournament: {
    icon: 'trophy',
    // The id here is the tournament's, as the path names no invite of its own.
    path: (id) => `/tournament/tournaments/${id}/organizers`,
    question: (name) => `Decline the organizer invite for "${name || 'this tournament'}"?`,
    done: DONE,
    errorText: hubApiErrorText,
  },
  pass: {
    icon: 'screen',
    path: (id) => `/me/screen-passes/${id}`,
    question: (name) => `Decline screen control for "${name || 'this shop'}"?`,
    done: { accept: 'Screen control accepted.', decline: 'Screen control declined.' },
    errorText: passErrorText,
  },
} as const satisfies Record<string, InvitationKind>;

interface Invitation {
  kind: keyof typeof KINDS;
  /**
   * For a shop or a tournament the id of that shop or tournament itself, for a house or a pass
   * that of the invitation. Ids of different kinds may therefore be equal, which is why places are
   * made of kind and id.
   */
  id: string;
  /**
   * May be empty for some kinds; the question then says "this house" or the like.
   */
  name: string;
}

/**
 * One place for the outcome of all rows, because the row that was answered may be gone when its
 * outcome is shown.
 */
const PLACE = 'invitations';

const answer = change<Invitation & { reply: Reply }, Visit>({
  // Must be the same text as the place in invitationRow, or the buttons of the row wouldn't be
  // disabled while its reply is under way.
  place: ({ kind, id }) => `${kind} ${id}`,
  saidIn: PLACE,
  // Accepting goes ahead without a question; only declining asks first.
  ask: ({ kind, name, reply }) =>
    reply === 'decline' ? { message: KINDS[kind].question(name), yes: 'Decline', danger: true } : null,
  // For the shop "a/b" and a decline this posts to /me/shop-invites/a%2Fb/decline: encoding keeps
  // the id within one segment of the path.
  send: ({ kind, id, reply }, { host }) =>
    host.api('POST', `${KINDS[kind].path(encodeURIComponent(id))}/${reply}`),
  failure: (refusal, { kind }) => KINDS[kind].errorText(refusal, 'Could not update the invite'),
  // It may have been taken back meanwhile.
  refused(_, visit) {
    void visit.refresh();
    return false;
  },
  async done(given, visit, { kind, reply }) {
    // Waits for the inbox first, so that the words about success don't come before the new lists.
    await loadInbox(visit);
    // The annotation widens the exact types that `as const` gives KINDS, so that one check tells
    // text from function for every kind.
    const text: InvitationKind['done'][Reply] = KINDS[kind].done[reply];
    return typeof text === 'string' ? text : text(given);
  },
});

export const invitationEvents = pageEvents<Visit>()({ actions: { answer } });

/** Nothing when there is nothing to answer or to say. */
export function invitationsPanel(visit: Visit): Markup | false {
  const { houses, shops, passes, errors } = inbox(visit);
  // Houses come first, then shops, tournaments and passes. Details that are unknown give empty
  // texts, for which hubChip draws nothing. A pass is listed only if the viewer can accept it and
  // its shop has a name.
  const rows = [
    ...houses.map(({ id, house, inviter, expiresAt }) =>
      invitationRow(visit, { kind: 'house', id, name: house.name }, [
        hubChip('House', 'open'),
        hubChip(house.tag, 'role'),
        hubChip(told('From', displayPlayerName(inviter.displayName)), 'count'),
        hubChip(told('Expires', formatHubDay(expiresAt)), 'count'),
      ]),
    ),
    ...shops.map((invite) =>
      invitationRow(visit, { kind: 'shop', id: invite.shopId, name: invite.shopName }, [
        hubChip('Shop', 'open'),
        hubChip(ownValue(SHOP_ROLE_LABELS, invite.role) ?? '', 'role'),
        hubChip(shopPlace(invite), 'count'),
        hubChip(told('From', displayPlayerName(invite.invitedBy)), 'count'),
        hubChip(told('Invited', formatHubDay(invite.createdAt)), 'count'),
      ]),
    ),
    ...visit.record.invites.map(({ tournamentId, tournamentName, role, invitedAt }) =>
      invitationRow(visit, { kind: 'tournament', id: tournamentId, name: tournamentName }, [
        hubChip('Tournament', 'open'),
        hubChip(ownValue(TOURNAMENT_ROLE_LABELS, role) ?? '', 'role'),
        hubChip(told('Invited', formatHubDay(invitedAt)), 'count'),
      ]),
    ),
    ...passes
      .filter(({ viewerCan, shopName }) => viewerCan.accept && shopName !== '')
      .map((pass) =>
        invitationRow(
          visit,
          { kind: 'pass', id: pass.id, name: pass.shopName },
          [
            hubChip('Screen control', 'open'),
            hubChip(pass.screenName || 'Screen', 'role'),
            hubChip([pass.startsAt, pass.endsAt].map(formatHubWhen).filter(Boolean).join(' – '), 'count'),
            ...passChips(pass),
          ],
          pass.viewerCan.decline,
        ),
      ),
  ];
  const said = outcome(visit, PLACE);
  // An outcome alone keeps the panel, so the words about the last invitation can still be read
  // after its row has gone.
  if (rows.length === 0 && errors.length === 0 && !said) return false;
  // Without rows there is no count, rather than a pill with 0.
  const count =
    rows.length > 0 && html`<span aria-label="${rows.length} pending">${pill(rows.length)}</span>`;
  return panel(
    { title: html`Invitations ${count}`, key: 'invitations', role: 'invitations', padding: 'none' },
    html`
      <div class="qlmr-oh-notices">${said}${errors.map((text) => message({ tone: 'error', text }))}</div>
      ${rows}`,
  );
}

/** What a pass lets its holder do. */
export function passChips({ powers, tournamentId, tournamentName }: ScreenPass): Content[] {
  // The id decides whether the pass belongs to a tournament. If only the name is missing, the chip
  // says "One tournament".
  return [
    powers.takeover && hubChip('Tournament takeover', 'count'),
    powers.message && hubChip('Message', 'count'),
    tournamentId !== null && hubChip(tournamentName || 'One tournament', 'count'),
  ];
}

function told(words: string, value: string): string {
  // An empty value stays empty, so that no chip with a lone "From" appears; "Expires" and "Jan 5,
  // 2026" give "Expires Jan 5, 2026".
  return value && `${words} ${value}`;
}

function invitationRow(visit: Visit, given: Invitation, chips: Content[], canDecline = true): Markup {
  const { kind, id, name } = given;
  const place = `${kind} ${id}`;
  // Both buttons of this row wait for a running reply, while the other rows can still be answered.
  const disabled = isBusy(visit, place);
  const replyButton = (label: string, reply: Reply) =>
    button(label, {
      size: 'sm',
      accent: reply === 'accept' ? 'green' : undefined,
      disabled,
      on: invitationEvents.action('answer', { ...given, reply }),
    });
  return row({
    key: place,
    icon: hubIcon(KINDS[kind].icon),
    title: name,
    badges: html`${chips}`,
    action: html`${replyButton('Accept', 'accept')}${canDecline && replyButton('Decline', 'decline')}`,
  });
}
