import { displayPlayerName } from '#shared/account/player-names';
import { type AdminReport, ChatContextAnswer } from '#shared/api/admin-reports';
import { failureOf, loadSection, stopLoading } from '#shared/hub-ui/admin/loading';
import { toggles } from '#shared/hub-ui/admin/pieces';
import type { Visit } from '#shared/hub-ui/hub';
import { hubChip } from '#shared/hub-ui/hub-pieces';
import { formatHubWhen } from '#shared/hub-ui/hub-texts';
import { html } from '#shared/lib/markup';
import { button, type Content } from '#shared/ui/kit/button';
import { loading } from '#shared/ui/kit/notices';
import { kept } from '#shared/ui/page-module/kept';
import { pageEvents } from '#shared/ui/page-module/page-events';

const own = kept((_: Visit) => ({
  isOpen: false,
  messages: null as ChatContextAnswer['messages'] | null,
}));

async function loadChatContext(visit: Visit, reportId: string): Promise<void> {
  const answer = await loadSection(visit, `/admin/reports/${encodeURIComponent(reportId)}/chat-context`, {
    schema: ChatContextAnswer,
    failure: 'Could not load the message context',
    part: 'context',
  });
  if (answer) own(visit).messages = answer.messages;
}

const on = pageEvents<Visit>()({
  actions: {
    showContext({ id }: { id: string }, visit) {
      if (own(visit).isOpen) return leaveContext(visit);
      own(visit).isOpen = true;
      return loadChatContext(visit, id);
    },
  },
});

export const contextEvents = on;

/** Closes it, whatever is still to come. */
export function leaveContext(visit: Visit): void {
  stopLoading(visit, 'context');
  Object.assign(own(visit), { isOpen: false, messages: null });
}

/** What was written around a reported message. */
export function chatContext(visit: Visit, { id, messageSource }: AdminReport): Content {
  const { isOpen } = own(visit);
  if (messageSource === '') return null;
  return html`
    ${button(isOpen ? 'Hide context' : 'View context', { size: 'sm', on: toggles(on.action('showContext', { id }), isOpen) })}
    ${isOpen && drawMessages(visit)}`;
}

function drawMessages(visit: Visit): Content {
  const { messages } = own(visit);
  const failure = failureOf(visit, 'context');
  if (failure) return html`<p role="alert">${failure}</p>`;
  if (!messages) return loading('Loading context…');
  if (messages.length === 0) return html`<p class="qlmr-oh-note">No messages found.</p>`;
  return html`
    <ol class="qlmr-oh-talk">
      ${messages.map(
        ({ id, author, createdAt, text, isReported, isDeleted }) => html`
          <li data-key="${id}"${isReported && html` class="is-reported"`}>
            <b>${displayPlayerName(author.displayName)}</b> <span class="qlmr-oh-note">${formatHubWhen(createdAt)}</span>
            ${isReported && hubChip('Reported', 'warn')} ${isDeleted && hubChip('Deleted', 'closed')}
            <p>${text}</p>
          </li>`,
      )}
    </ol>`;
}
