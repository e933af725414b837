/*
 * Draws the panels of the event form for an event that runs no tournament: entry and prizes,
 * format, bans and schedule. It keeps no state and handles no events itself. The fields take their
 * values from the draft and are named after its keys, by which `readEventForm` later reads them
 * back.
 */
import { panel } from '#modules/kit/pieces/panel';
import type { ShopVisit } from '#modules/organizer-hub/hub';
import { AGENDA_LABEL_MAX, AGENDA_MAX_ITEMS } from '#shared/events/agenda';
import { html, type Markup } from '#shared/lib/markup';
import { drawBans } from './ban-fields';
import { draftArea, draftCell, draftCheck, draftChoice, draftRows, draftText } from './draft-fields';
import { EVENT_RECURRENCES, EVENT_ROSTERS, EVENT_STRUCTURES } from './event-body';
import type { EventDraft } from './event-draft';
import { isDiceThroneGame } from './event-games';

/** The fields that only events without a tournament have. */
export function drawCasualFields(visit: ShopVisit, draft: EventDraft): Markup {
  // Adds the draft's own value in case it isn't among the offered ones, as the select could not
  // show it otherwise. A value that is already there adds nothing, because a set drops duplicates.
  const recurrences = new Set([...EVENT_RECURRENCES, draft.recurring]);
  const options = [...recurrences].map((value) => ({ value, label: value }));
  // The rows and their cells must name the same list, or the cells would show values of another
  // one.
  const list = 'agenda';
  // The capacity stays text in the draft: `inputmode` merely suggests a number keyboard and
  // rejects nothing. The roster is missing from the form for other games, and the draft then keeps
  // its value.
  return html`
    ${panel(
      { title: 'Entry and prizes', key: 'entry' },
      html`
        <div class="qlmr-oh-fields">
          ${draftText(draft, 'cost', { control: { placeholder: 'Free / $5' } })}
          ${draftChoice(draft, 'recurring', options)}
          ${draftText(draft, 'capacity', {
            hint: 'Blank for no limit. Extra sign-ups are waitlisted.',
            control: { inputmode: 'numeric' },
          })}
          ${draftCheck(draft, 'requireApproval', 'Sign-ups wait for you to approve them.')}
          ${draftArea(draft, 'prizes', { rows: 3 })}
        </div>`,
    )}
    ${panel(
      { title: 'Format', key: 'format' },
      html`
        <div class="qlmr-oh-fields">
          ${draftChoice(draft, 'structure', EVENT_STRUCTURES)}
          ${isDiceThroneGame(draft.game) && draftChoice(draft, 'roster', EVENT_ROSTERS)}
        </div>`,
    )}
    ${drawBans(visit, draft)}
    ${panel(
      { title: 'Schedule', helper: 'optional', key: 'schedule' },
      draftRows(draft, {
        list,
        addLabel: 'Add Row',
        fullNote: `The schedule is capped at ${AGENDA_MAX_ITEMS} rows.`,
        drawRow: (row) => html`
          ${draftCell(draft, { list, row, cell: 'start' }, 'Start', { type: 'time' })}
          ${draftCell(draft, { list, row, cell: 'end' }, 'End', { type: 'time' })}
          ${draftCell(draft, { list, row, cell: 'label' }, 'What happens', { placeholder: 'Round 1', maxlength: AGENDA_LABEL_MAX })}`,
      }),
    )}`;
}
