/*
 * Shows or hides the messages written around a reported chat message, within an admin's view of a
 * report. One state object per visit says whether the context is open and holds its rows or a
 * failure text. toggleContext resets that state and, when opening, has loadChatContext ask the
 * service and store what came. chatContext and drawMessages draw from the state alone, so an
 * answer that arrives after the context was closed must not be stored.
 */
import { displayPlayerName } from '#shared/account/player-names';
import { type AdminReport, ChatContextAnswer, ChatContextRow } from '#shared/api/admin-reports';
import { denySection } from '#shared/hub-ui/admin/loading';
import { toggles } from '#shared/hub-ui/admin/pieces';
import { hubApiErrorText } from '#shared/hub-ui/change';
import type { Visit } from '#shared/hub-ui/hub';
import { hubChip } from '#shared/hub-ui/hub-pieces';
import { formatHubWhen } from '#shared/hub-ui/hub-texts';
import { html, type Markup } from '#shared/lib/markup';
import { givenList } from '#shared/lib/reading';
import { button, type Content } from '#shared/ui/kit/button';
import { loading } from '#shared/ui/kit/notices';
import { attempt, broughtBy } from '#shared/ui/page-module/host-api';
import { kept } from '#shared/ui/page-module/kept';
import { library } from '#shared/ui/page-module/libraries';
import { chatContextModel } from './chat-context-model';

/**
 * While the context is open, null rows with an empty failure mean that the answer is still
 * awaited. An empty array means it came without messages.
 */
const own = kept((_: Visit) => ({
  isOpen: false,
  rows: null as ChatContextRow[] | null,
  failure: '',
}));

async function loadChatContext(visit: Visit, reportId: string): Promise<void> {
  const context = own(visit);
  const path = `/admin/reports/${encodeURIComponent(reportId)}/chat-context`;
  const answer = await visit.frame.ask(visit.host.api('GET', path), 'chat context');
  // Another report may be read by now.
  if (!answer || !context.isOpen || denySection(visit, answer)) return;
  const messages = broughtBy(answer, ChatContextAnswer)?.messages;
  // A chatContextModel found in the organizerHubCore library takes precedence; the imported one is
  // the fallback.
  const model = library('organizerHubCore').chatContextModel ?? chatContextModel;
  const rows = messages && attempt(model, messages);
  // What the model returns is read against the row schema like an answer of the service, so
  // drawMessages gets checked rows or none.
  context.rows = broughtBy({ ...answer, data: rows }, givenList(ChatContextRow));
  if (!context.rows) context.failure = hubApiErrorText(answer, 'Could not load the message context');
}

/** The handler that shows the context of a report, or hides it. */
export function toggleContext({ id }: { id: string }, visit: Visit): Promise<void> | undefined {
  // Read before leaveContext sets isOpen to false. Read after it, a second click would load the
  // context again instead of hiding it.
  const wasOpen = own(visit).isOpen;
  leaveContext(visit);
  if (wasOpen) return undefined;
  own(visit).isOpen = true;
  return loadChatContext(visit, id);
}

/** Closes it, whatever is still to come. */
export function leaveContext(visit: Visit): void {
  Object.assign(own(visit), { isOpen: false, rows: null, failure: '' });
}

/** What was written around a reported message. `on` leads to `toggleContext`. */
export function chatContext(visit: Visit, { messageSource }: AdminReport, on: Markup): Content {
  const { isOpen } = own(visit);
  // A report with an empty messageSource gets no button, whatever the state says.
  if (messageSource === '') return null;
  return html`
    ${button(isOpen ? 'Hide context' : 'View context', { size: 'sm', on: toggles(on, isOpen) })}
    ${isOpen && drawMessages(visit)}`;
}

function drawMessages(visit: Visit): Content {
  const { rows, failure } = own(visit);
  // Checked before rows, because a failed load leaves rows null as well and would be drawn as
  // loading without end.
  if (failure) return html`<p role="alert">${failure}</p>`;
  if (!rows) return loading('Loading context…');
  if (rows.length === 0) return html`<p class="qlmr-oh-note">No messages found.</p>`;
  return html`
    <ol class="qlmr-oh-talk">
      ${rows.map(
        ({ name, createdAt, text, reported, deleted }) => html`
          <li${reported && html` class="is-reported"`}>
            <b>${displayPlayerName(name)}</b> <span class="qlmr-oh-note">${formatHubWhen(createdAt)}</span>
            ${reported && hubChip('Reported', 'warn')} ${deleted && hubChip('Deleted', 'closed')}
            <p>${text}</p>
          </li>`,
      )}
    </ol>`;
}
