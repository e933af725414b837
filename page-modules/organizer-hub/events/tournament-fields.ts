/*
 * Draws the tournament part of the event editor: a summary with an unlink button for a linked
 * tournament, or the input fields for one that is still to be created. The fields work on the
 * event draft, which the save code later validates and turns into requests. Which panels appear
 * depends on the game, the shop's permissions, the status of the event and the payout status.
 * `loadPayouts` stores that status in the editor state, and the entry fee panel shows a waiting
 * note until it is there.
 */
import { seatsText } from '#modules/kit/frame/event-words';
import { broughtBy } from '#modules/kit/frame/host-api';
import { pageEvents } from '#modules/kit/frame/page-events';
import { shopPath } from '#modules/kit/frame/shop-path';
import { term } from '#modules/kit/frame/term';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { panel } from '#modules/kit/pieces/panel';
import { change } from '#modules/organizer-hub/change';
import { type ShopVisit, shopAllows } from '#modules/organizer-hub/hub';
import {
  hubButton,
  hubChip,
  TOURNAMENT_STATUS_LABELS,
  tournamentEntryChip,
} from '#modules/organizer-hub/hub-pieces';
import { REFUSAL_TEXTS } from '#shared/api/refusal-texts';
import { EntryFeesRecord } from '#shared/api/shop-billing';
import type { LinkedTournament } from '#shared/api/shop-events';
import { html, type Markup } from '#shared/lib/markup';
import { record } from '#shared/lib/reading';
import { ownValue } from '#shared/lib/records';
import { seatsLabel } from '#shared/organizer/event-labels';
import { MAX_PRIZE_LABEL_LENGTH } from '#shared/tournament/formats/prizes';
import {
  CUSTOM_FIELD_NAME_MAX,
  CUSTOM_FIELDS_MAX,
  CUSTOM_STARTING_HEALTH_MAX,
  CUSTOM_STARTING_HEALTH_MIN,
} from '#shared/tournament/setup/custom-fields';
import { drawBans } from './ban-fields';
import { draftCell, draftCellChoice, draftCheck, draftChoice, draftRows, draftText } from './draft-fields';
import { EDITOR, editor, eventPath, loadEvent } from './edited-event';
import { EVENT_STRUCTURES } from './event-body';
import type { EventDraft } from './event-draft';
import { eventErrorText } from './event-errors';
import { isDiceThroneGame, isOtherBoardGame } from './event-games';
import { customTournamentsAllowed, presetOptions } from './event-rules';
import { hasOptions } from './tournament-body';

/**
 * `select` and `team` also get an options input through `hasOptions`; a new type with a list of
 * options has to be added there as well.
 */
const CUSTOM_FIELD_TYPES = [
  { value: 'number', label: 'Number' },
  { value: 'select', label: 'Pick one' },
  { value: 'text', label: 'Text' },
  { value: 'team', label: 'Team' },
] as const;

const on = pageEvents<ShopVisit>()({
  actions: {
    'ev-unlink': change({
      place: EDITOR,
      ask: () => ({
        message:
          'Unlink this event from its tournament? The tournament keeps running on its own, and the event goes back to a casual event.',
        yes: 'Unlink',
        danger: true,
      }),
      // The same path that a POST uses to create the event's tournament.
      send: (_, visit) => visit.host.api('DELETE', eventPath(visit, 'tournament')),
      failure: (answer) => eventErrorText(answer, 'Could not unlink the tournament'),
      done: () => 'Unlinked from the tournament.',
      // The event has to be fetched again after unlinking, because the stored record and the form
      // still describe it as linked.
      async reloads(visit) {
        const own = editor(visit);
        // If reloading fails, drop the form: it still shows the event with the tournament.
        if (!(await loadEvent(visit))) own.draft = null;
        // With the switch left on, the next save would plan a new tournament for the event that
        // was just unlinked. The draft is null here if the reload failed.
        if (own.draft) own.draft.runsTournament = false;
      },
    }),
  },
});

export const tournamentFieldEvents = on;

/**
 * Reads just the `ready` part of the entry fees answer, which holds the payout status.
 */
const Payouts = record({ ready: EntryFeesRecord.fields.ready });

/** Loads whether the shop can charge entry fees. */
export async function loadPayouts(visit: ShopVisit): Promise<void> {
  // `drawEntryFee` checks the same permission first, so skipping the request here doesn't leave a
  // waiting note on the page.
  if (!shopAllows(visit.shop, 'entryFees.manage')) return;
  const answer = await visit.frame.ask(
    visit.host.api('GET', shopPath(visit.shop.id, 'entry-fees')),
    'payouts',
  );
  // Without an answer the status stays as it was. An answer that can't be read counts as `none`,
  // so the panel points to Billing instead of waiting on.
  if (answer) editor(visit).payouts = broughtBy(answer, Payouts)?.ready.connect.status ?? 'none';
}

/** The tournament that the event is linked to. */
export function drawLinkedTournament(visit: ShopVisit, tournament: LinkedTournament): Markup {
  const { id, status, count, cap } = tournament;
  const isPaid = tournament.entryType === 'paid';
  const seats = seatsText(count, cap, seatsLabel);
  // A status without a label is shown as it is. The plain paid or free chip appears only if
  // `tournamentEntryChip` yields nothing for this tournament.
  return panel(
    { title: 'Tournament', key: 'tournament' },
    html`
      <div class="qlmr-oh-stack">
        <div class="qlmr-oh-chips">
          ${hubChip(ownValue<string>(TOURNAMENT_STATUS_LABELS, status) ?? status, 'status')}
          ${hubChip(seats, 'count')}
          ${tournamentEntryChip(tournament) || (isPaid ? hubChip('Paid entry', 'ok') : hubChip('Free entry', 'cat'))}
        </div>
        <p class="qlmr-oh-note">${REFUSAL_TEXTS.managed_by_tournament} Title and date changes carry over to the tournament.</p>
        ${buttonRow(
          hubButton('Open Console', visit.host.link('tournamentConsole', id)),
          button('Unlink', { look: 'ghost', on: on.action('ev-unlink') }),
        )}
      </div>`,
  );
}

/** The settings of the tournament to create for the event. */
export function drawTournamentFields(visit: ShopVisit, draft: EventDraft): Markup {
  // The choice between preset and structure mirrors `formatOf` in the request body, which reads
  // `tPreset` for Dice Throne and `structure` for other games. Both of the last two panels can be
  // false, which leaves them out: custom settings depend on the shop, the entry fee on a
  // permission.
  return html`
    ${panel(
      { title: 'Tournament', key: 'tournament' },
      html`
        <div class="qlmr-oh-fields">
          ${
            isDiceThroneGame(draft.game)
              ? draftChoice(draft, 'tPreset', presetOptions(), { isWide: true })
              : draftChoice(draft, 'structure', EVENT_STRUCTURES)
          }
          ${draftText(draft, 'tCap', { hint: 'Blank for no limit.', control: { inputmode: 'numeric' } })}
          ${draftCheck(draft, 'tApproval', 'Sign-ups wait for you to approve them.')}
        </div>`,
    )}
    ${drawBans(visit, draft)}
    ${panel(
      { title: 'Prizes', key: 'prizes' },
      draftRows(draft, {
        list: 'tPrizes',
        addLabel: 'Add Prize',
        drawRow: (row) => html`
          <span class="qlmr-oh-rows__place">#${row + 1}</span>
          ${draftCell(draft, { list: 'tPrizes', row, cell: 'label' }, `Prize for place ${row + 1}`, { maxlength: MAX_PRIZE_LABEL_LENGTH })}`,
      }),
    )}
    ${customTournamentsAllowed(visit.shop) && drawCustom(visit, draft)}
    ${drawEntryFee(visit, draft)}`;
}

function drawCustom(visit: ShopVisit, draft: EventDraft): Markup {
  const isOther = isOtherBoardGame(draft.game);
  // Looks at the stored status, so an event that hasn't been saved yet still gets the fields. For
  // a stored draft they would have no effect: publishing it creates the tournament from the
  // planned settings, and `tournamentOf` doesn't allow custom ones there.
  const isDraft = editor(visit).event?.status === 'draft';
  const note = (text: string) => html`<p class="qlmr-oh-note qlmr-oh-fields__wide">${text}</p>`;
  // For another board game there is no checkbox, because such a game can only run as a custom
  // tournament; its fields are always shown. For the other games they appear once `tUnrated` is
  // ticked.
  const content = isDraft
    ? note('Custom (unrated) tournaments can be set up once this event is published.')
    : html`
        <div class="qlmr-oh-fields">
          ${
            isOther
              ? note(
                  'Other games run as custom (unrated) tournaments. Results do not count toward ratings or stats.',
                )
              : draftCheck(
                  draft,
                  'tUnrated',
                  'Results do not count toward ratings or stats. Set your own starting health and player fields.',
                )
          }
          ${(isOther || draft.tUnrated) && drawCustomFields(draft, isOther)}
        </div>`;
  return panel({ title: 'Custom', key: 'custom' }, content);
}

function drawCustomFields(draft: EventDraft, isOther: boolean): Markup {
  // Uses the same limits that `validateCustomTournament` names in its error, so hint and message
  // can't drift apart.
  const health = `${CUSTOM_STARTING_HEALTH_MIN} to ${CUSTOM_STARTING_HEALTH_MAX}.`;
  // As a `const` this keeps the literal type `tFields`, which lets the rows and their cells share
  // it as the name of the draft's list.
  const list = 'tFields';
  // The game name is required or optional by the same test as in `validateCustomTournament`. In
  // the rows, the options input follows the type of that row, and the fallback to an empty type
  // covers a row that is missing from the draft.
  return html`
    ${draftText(draft, 'tHealth', { hint: health, control: { inputmode: 'numeric' } })}
    ${draftText(
      draft,
      'tGameName',
      isOther
        ? { hint: 'Required. Shown as the game on the tournament.' }
        : { label: 'Game name (optional)', hint: 'Shown as a label on the tournament.' },
    )}
    <div class="qlmr-oh-fields__wide qlmr-oh-stack">
      <h3>Player fields (up to ${CUSTOM_FIELDS_MAX})</h3>
      ${draftRows(draft, {
        list,
        addLabel: 'Add Field',
        drawRow: (row) => html`
          ${draftCell(draft, { list, row, cell: 'name' }, 'Field name', { placeholder: 'Field name', maxlength: CUSTOM_FIELD_NAME_MAX })}
          ${draftCellChoice(draft, { list, row, cell: 'type' }, 'Type', CUSTOM_FIELD_TYPES)}
          ${
            hasOptions(draft.tFields[row]?.type ?? '') &&
            draftCell(draft, { list, row, cell: 'options' }, 'Options', {
              placeholder: 'Options, separated by commas',
            })
          }`,
      })}
      <p class="qlmr-oh-note">Save draft does not keep custom settings. Publish to apply them.</p>
    </div>`;
}

/**
 * Draws one of three panels by payout status, or returns false so that the template leaves the fee
 * out for staff who may not manage it.
 */
function drawEntryFee(visit: ShopVisit, draft: EventDraft): Markup | false {
  if (!shopAllows(visit.shop, 'entryFees.manage')) return false;
  const { event, payouts } = editor(visit);
  const title = term('entryFee');
  // Null means that no answer has come in yet, which differs from `none`, the status for an answer
  // without usable payout data.
  if (payouts === null)
    return panel({ title, key: 'fee' }, html`<p class="qlmr-oh-note">Checking payouts…</p>`);
  // Saving makes the same comparison with `enabled`, so a fee left in the draft is neither checked
  // nor charged while this note replaces the input.
  if (payouts !== 'enabled') {
    // The link can be missing, in which case the note stands without it.
    const billing = visit.host.link('storeHub', visit.shop.id, 'billing');
    return panel(
      { title, key: 'fee' },
      html`
        <p class="qlmr-oh-note">
          Set up payouts in Billing to charge entry${billing && html` · <a href="${billing}">Open Billing</a>`}
        </p>`,
    );
  }
  // The fee is no part of the tournament's request body. It is sent separately, as the last step
  // once the tournament exists, and saving as a draft ends before that step. A new event gets the
  // second hint, like a draft.
  const hint =
    event?.status === 'published'
      ? 'Set once the tournament is created.'
      : 'Entry fee is set when you publish.';
  // The text is checked on saving: blank means free entry, a leading dollar sign is dropped, and
  // at most five digits may stand before the decimal point. "$5.50" fits that pattern, "100000" is
  // refused.
  return panel(
    { title, key: 'fee' },
    html`
      <div class="qlmr-oh-fields">
        ${draftText(draft, 'tFee', {
          label: `${title} (USD)`,
          hint,
          control: { placeholder: 'Blank for free entry', inputmode: 'decimal' },
        })}
      </div>`,
  );
}
