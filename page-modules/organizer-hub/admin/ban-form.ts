/*
 * Draws the form that mutes or bans a player and handles its submission. Both punishments are the
 * same request with a different scope: CHAT stops messages, ACCOUNT stops logging in. A section
 * passes `banForm` the events that lead to the handler from `applyBan`, and the form's fields come
 * back to that handler together with the `BanTarget`. The handler first asks for confirmation,
 * then sends the ban, and finally lets the section close the form and reload.
 */
import type { FieldValues } from '#modules/kit/frame/field-values';
import { hostRules } from '#modules/kit/frame/host-rules';
import type { Sent } from '#modules/kit/frame/page-events';
import { Problem } from '#modules/kit/frame/problem';
import { button, buttonRow } from '#modules/kit/pieces/button';
import type { Visit } from '#modules/organizer-hub/hub';
import { formatHubWhen } from '#modules/organizer-hub/hub-texts';
import type { AdminPlayer, BanRequest, PlayerBan } from '#shared/api/admin-players';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { serviceNow } from '#shared/lib/now';
import type { BanScope } from '#shared/permissions/platform-roles';
import { enteredDateTime } from '#shared/times/wall-times';
import { viewerTimeZone } from '#shared/times/zones';
import { decision } from './decision';
import { adminField } from './pieces';

type Punished = Pick<AdminPlayer, 'bans'>;

/**
 * A player can have a mute and a ban at once, so the scope decides which one is returned.
 * Undefined means that there is none of that scope.
 */
export function findPlayerBan({ bans }: Punished, scope: BanScope): PlayerBan | undefined {
  return bans.find((ban) => ban.scope === scope);
}

/** The player to mute or ban, as data attributes of the form. */
export interface BanTarget {
  playerId: string;
  name: string;
  scope: BanScope;
}

interface Words {
  title: string;
  noun: string;
  done: string;
  effect: string;
}

/**
 * `title` starts headings, buttons and the question, while `noun` stands inside sentences, such as
 * "Could not mute the player".
 */
const WORDS: Readonly<Record<BanScope, Words>> = {
  CHAT: {
    title: 'Mute',
    noun: 'mute',
    done: 'Player muted.',
    effect: 'They stay signed in but cannot send chat messages.',
  },
  ACCOUNT: {
    title: 'Ban',
    noun: 'ban',
    done: 'Player banned.',
    effect: 'They are signed out and cannot log in.',
  },
};

/**
 * `on` connects the form to a handler made by `applyBan`. `confirms` marks the submit button for hosts and their
 * scripts.
 */
export function banForm(
  { playerId, name, scope }: BanTarget,
  on: Markup,
  confirms: { action: string; id: string },
): Markup {
  const { title, noun } = WORDS[scope];
  return html`
    <form class="qlmr-oh-banform" data-key="ban ${playerId} ${scope}"${on}>
      <h4 class="qlmr-oh-banform__title">${title} ${hostRules.displayPlayerName(name)}</h4>
      ${adminField({
        name: 'banReason',
        label: `${title} reason`,
        control: { maxlength: 500, placeholder: `${title} reason...`, autofocus: true },
      })}
      ${adminField({
        name: 'banExpiry',
        label: 'Expires (optional)',
        type: 'datetime-local',
        hint: `Leave expiry empty for permanent ${noun}.`,
      })}
      ${buttonRow(
        button(`Confirm ${title}`, {
          look: 'danger',
          submits: true,
          on: attributes({ 'data-action': confirms.action, 'data-id': confirms.id }),
        }),
      )}
    </form>`;
}

/** The validated form, or a `Problem`. */
function readForm(fields: FieldValues, scope: BanScope): BanRequest | Problem {
  // Trimmed first, so a reason of spaces counts as empty.
  const reason = fields.text('banReason').trim();
  if (reason === '') return new Problem('banReason', `Enter a ${WORDS[scope].noun} reason.`);
  // The entered time has no zone of its own and is read in the viewer's. Null means invalid and ""
  // means that the field was left empty, so the two must be told apart.
  const expiresAt = enteredDateTime(fields.text('banExpiry'), viewerTimeZone());
  if (expiresAt === null) return new Problem('banExpiry', 'That expiry date is not valid.');
  // Without `expiresAt` the ban is permanent.
  if (expiresAt === '') return { reason, scope };
  // Compared with the service's time. An expiry at exactly this moment counts as passed.
  if (Date.parse(expiresAt) <= serviceNow())
    return new Problem('banExpiry', 'That expiry date has passed already.');
  return { reason, expiresAt, scope };
}

/** Handler that mutes or bans a player. `done` must close the form and reload the list. */
export function applyBan(done: (visit: Visit, target: BanTarget) => void) {
  return decision<BanTarget & Sent>({
    ask({ playerId, fields, name, scope }) {
      const request = readForm(fields, scope);
      // Null where `send` would refuse anyway: there is nothing to confirm without a player or
      // with invalid fields.
      if (playerId === '' || request instanceof Problem) return null;
      const { title, effect } = WORDS[scope];
      const span = request.expiresAt ? ` until ${formatHubWhen(request.expiresAt)}` : ' permanently';
      return { message: `${title} ${hostRules.displayPlayerName(name)}${span}? ${effect}`, yes: title };
    },
    send({ fields, ...target }, visit) {
      // Reports may lack a player.
      if (target.playerId === '') return `There is no player to ${target.scope === 'CHAT' ? 'mute' : 'ban'}.`;
      // Read again, because an expiry that was still ahead when the question appeared may have
      // passed by the time it is answered.
      const request = readForm(fields, target.scope);
      if (request instanceof Problem) return request;
      // The id is encoded so that it stays a single segment of the path.
      return visit.host.api('POST', `/admin/players/${encodeURIComponent(target.playerId)}/ban`, request);
    },
    failure: ({ scope }) => `Could not ${WORDS[scope].noun} the player`,
    done(_, visit, target) {
      // Calls the `done` passed to `applyBan`, not this method: a method's name isn't in scope
      // inside its own body.
      done(visit, target);
      return WORDS[target.scope].done;
    },
  });
}
