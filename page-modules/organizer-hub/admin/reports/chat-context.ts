/*
 * Shows the messages around a reported chat message, on request. `toggleContext` opens the context
 * and starts the loading, `loadChatContext` stores either rows or a failure text, and
 * `chatContext` draws what is there. One state serves the whole visit, not one per report, so it
 * has to be reset with `leaveContext` before another report uses it.
 */
import { attempt, broughtBy } from '#modules/kit/frame/host-api';
import { hostRules } from '#modules/kit/frame/host-rules';
import { kept } from '#modules/kit/frame/kept';
import { library } from '#modules/kit/frame/libraries';
import { button, type Content } from '#modules/kit/pieces/button';
import { loading } from '#modules/kit/pieces/notices';
import { denySection } from '#modules/organizer-hub/admin/loading';
import { toggles } from '#modules/organizer-hub/admin/pieces';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import type { Visit } from '#modules/organizer-hub/hub';
import { hubChip } from '#modules/organizer-hub/hub-pieces';
import { formatHubWhen } from '#modules/organizer-hub/hub-texts';
import { type AdminReport, ChatContextAnswer, ChatContextRow } from '#shared/api/admin-reports';
import { html, type Markup } from '#shared/lib/markup';
import { givenList } from '#shared/lib/reading';
import { chatContextModel } from './chat-context-model';

/**
 * While open, null `rows` with no `failure` means that the answer is pending.
 */
const own = kept((_: Visit) => ({
  isOpen: false,
  rows: null as ChatContextRow[] | null,
  failure: '',
}));

async function loadChatContext(visit: Visit, reportId: string): Promise<void> {
  // `leaveContext` changes this same object, so `isOpen` read after the wait is the current value.
  const context = own(visit);
  // Encoding keeps the id within one path segment: "a/b" becomes "a%2Fb".
  const path = `/admin/reports/${encodeURIComponent(reportId)}/chat-context`;
  const answer = await visit.frame.ask(visit.host.api('GET', path), 'chat context');
  // Another report may have been opened meanwhile.
  if (!answer || !context.isOpen || denySection(visit, answer)) return;
  const messages = broughtBy(answer, ChatContextAnswer)?.messages;
  const model = library('organizerHubCore').chatContextModel ?? chatContextModel;
  const rows = messages && attempt(model, messages);
  // The rows may come from a model supplied by the host, so they are checked against the schema as
  // if they were the answer's own data.
  context.rows = broughtBy({ ...answer, data: rows }, givenList(ChatContextRow));
  // An empty list is truthy and so is no failure; `drawMessages` has its own text for it.
  if (!context.rows) context.failure = hubApiErrorText(answer, 'Could not load the message context');
}

/** Handler: shows or hides the context of a report. */
export function toggleContext({ id }: { id: string }, visit: Visit): Promise<void> | undefined {
  // Must be read before `leaveContext` resets it, or the context could never be closed by its
  // button.
  const wasOpen = own(visit).isOpen;
  leaveContext(visit);
  if (wasOpen) return undefined;
  own(visit).isOpen = true;
  return loadChatContext(visit, id);
}

/** Closes the context and ignores a pending answer. */
export function leaveContext(visit: Visit): void {
  // Assigns into the existing object instead of replacing it, because a pending load holds a
  // reference to it.
  Object.assign(own(visit), { isOpen: false, rows: null, failure: '' });
}

/** The messages around a reported one. `on` connects the button to `toggleContext`. */
export function chatContext(visit: Visit, { messageSource }: AdminReport, on: Markup): Content {
  const { isOpen } = own(visit);
  if (messageSource === '') return null;
  return html`
    ${button(isOpen ? 'Hide context' : 'View context', { size: 'sm', on: toggles(on, isOpen) })}
    ${isOpen && drawMessages(visit)}`;
}

function drawMessages(visit: Visit): Content {
  const { rows, failure } = own(visit);
  // Comes before the test for null `rows`, which are null after a failure too; otherwise the
  // loading notice would stay.
  if (failure) return html`<p role="alert">${failure}</p>`;
  if (!rows) return loading('Loading context…');
  if (rows.length === 0) return html`<p class="qlmr-oh-note">No messages found.</p>`;
  return html`
    <ol class="qlmr-oh-talk">
      ${rows.map(
        ({ name, createdAt, text, reported, deleted }) => html`
          <li${reported && html` class="is-reported"`}>
            <b>${hostRules.displayPlayerName(name)}</b> <span class="qlmr-oh-note">${formatHubWhen(createdAt)}</span>
            ${reported && hubChip('Reported', 'warn')} ${deleted && hubChip('Deleted', 'closed')}
            <p>${text}</p>
          </li>`,
      )}
    </ol>`;
}
