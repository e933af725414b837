/*
 * Sends one message to the players' phones, to the View Screen, or to both. The text and the ticks
 * are kept per desk, and only targets that the user has the right to use are offered or sent to.
 * Both requests run at the same time and are merged into one answer: full success clears the form,
 * while a partial failure leaves only the failed target ticked, so that sending again doesn't
 * repeat the part that worked.
 */
import { isBusy, outcome } from '#modules/kit/frame/changes';
import type { ApiResult } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { type Entered, pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { checkBox, textField } from '#modules/kit/pieces/fields';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { consoleCan } from '#modules/tournament-console/rights';
import { errorText } from '#shared/api/refusal';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { cutText } from '#shared/lib/texts';
import type { TournamentAction } from '#shared/permissions/action-labels';

const PLACE = 'announcement';
const FAILURE = 'Could not send the announcement.';
const MESSAGE_MAX = 500;
/**
 * The screen takes less than the phones, so a message of 300 characters reaches the phones whole
 * and the screen with its first 200.
 */
const SCREEN_MAX = 200;

interface Target {
  label: string;
  needs: TournamentAction;
  send(message: string, desk: Desk): Promise<ApiResult>;
  /** Error text if only the other target succeeded. */
  failure: string;
}

const TARGETS = {
  phones: {
    label: "Send to players' phones",
    needs: 'announce.post',
    send: (message, desk) => desk.api('POST', '/announcements', { message }),
    failure: 'Sending to the phones failed',
  },
  screen: {
    label: 'Show on the View Screen',
    needs: 'view.settings',
    send: (message, desk) =>
      desk.api('PUT', '/view-settings', { pinnedAnnouncement: cutText(message, SCREEN_MAX) }),
    failure: 'Showing it on the View Screen failed',
  },
} satisfies Record<string, Target>;

type TargetName = keyof typeof TARGETS;
/**
 * Sets the order of the checkboxes and of the answers. The type check refuses a name that isn't a
 * target.
 */
const TARGET_NAMES = ['phones', 'screen'] as const satisfies readonly TargetName[];

/**
 * Each target name is also a key here, which lets the code read and set a tick by name.
 */
const drafts = kept(() => ({ text: '', phones: true, screen: false }));

const openTargets = ({ tournament }: Desk) =>
  TARGET_NAMES.filter((name) => consoleCan(tournament, TARGETS[name].needs));

/**
 * A tick alone isn't enough: "phones" is ticked from the start, even for a user who may not post
 * to the phones, and must be filtered out for them.
 */
const chosenTargets = (desk: Desk) => openTargets(desk).filter((name) => drafts(desk)[name]);

export const announcementEvents = pageEvents<Desk>()({
  forms: {
    'run-announce': change({
      place: PLACE,
      send: (_, desk) => sendToChosen(desk),
      refused(_, desk) {
        // One of the two targets may have succeeded: reload to show it.
        void desk.refresh();
        return false;
      },
      failure: FAILURE,
    }),
  },
  inputs: {
    announceDraft({ value }, desk) {
      drafts(desk).text = value;
    },
  },
  changes: {
    'announce-opt'({ opt, checked }: Entered & { opt: TargetName }, desk) {
      // The option name comes from the checkbox and is used directly as the key of the draft.
      drafts(desk)[opt] = checked;
    },
  },
});

async function sendToChosen(desk: Desk): Promise<ApiResult> {
  const draft = drafts(desk);
  // The text and the targets are fixed before the wait, so edits made during the requests don't
  // affect how the answers are read.
  const message = draft.text.trim();
  const names = chosenTargets(desk);
  // The answers come in the order of the names, whichever request ends first, so the same index
  // fits both lists below.
  const answers = await Promise.all(names.map((name) => TARGETS[name].send(message, desk)));
  const failed = names.filter((_, index) => !answers[index]?.ok);
  const [firstFailed] = failed;
  const refusal = answers.find(({ ok }) => !ok);
  if (!firstFailed || !refusal) {
    // Clear the form, unless the user has already begun the next message.
    if (draft.text.trim() === message) Object.assign(draft, { text: '', phones: true, screen: false });
    return { ok: true, status: 200, data: null };
  }
  // Nothing was sent, so the refusal is passed on as it is and the ticks stay. This also covers a
  // single chosen target that failed.
  if (failed.length === names.length) return refusal;
  // If the phones worked and the screen failed, "phones" becomes false and "screen" stays true.
  for (const name of names) draft[name] = failed.includes(name);
  // Falls back to the general text if the refusal brings no reason of its own.
  const reason = errorText(refusal.data, FAILURE);
  const error = `${TARGETS[firstFailed].failure}: ${reason} The other part was sent, so it is now unticked.`;
  // Stays a refusal with its original status; only the data is replaced, so that the combined text
  // is shown.
  return { ...refusal, data: { error } };
}

/** The form for messages to players' phones and the View Screen. */
export function announcement(desk: Desk): Markup {
  const draft = drafts(desk);
  // Used for the hint about the shorter screen text and to disable "Send" while no usable target
  // is ticked.
  const chosen = chosenTargets(desk);
  const isSending = isBusy(desk, PLACE);
  // Undefined if nothing has been announced yet; the line with the last message is then left out.
  const last = desk.tournament.announcements.at(-1);
  return html`
    <form class="qlmr-tn-announce"${announcementEvents.form('run-announce')}>
      ${textField({
        name: 'announcement',
        id: 'tn-r-announce',
        label: 'Announcement',
        value: draft.text,
        control: {
          maxlength: MESSAGE_MAX,
          placeholder: 'Message the room…',
          autocomplete: 'off',
          'data-field': 'announceDraft',
        },
        on: announcementEvents.input('announceDraft'),
        hint: chosen.includes('screen') && `The View Screen shows the first ${SCREEN_MAX} characters.`,
      })}
      ${openTargets(desk).map((name) =>
        checkBox({
          name,
          label: TARGETS[name].label,
          checked: draft[name],
          on: html`${announcementEvents.change('announce-opt', { opt: name })}${attributes({ 'data-action': 'announce-opt' })}`,
        }),
      )}
      ${button('Send', {
        submits: true,
        disabled: isSending || draft.text.trim() === '' || chosen.length === 0,
        on: attributes({ 'data-action': 'run-announce' }),
      })}
      ${outcome(desk, PLACE)}
      ${last && html`<p class="qlmr-tn-announce__last">Last: ${last.message}</p>`}
    </form>`;
}
