import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import type { Content } from '#modules/kit/pieces/button';
import { failed, skeleton } from '#modules/kit/pieces/notices';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import type { Visit } from '#modules/organizer-hub/hub';
import { html, type Markup } from '#shared/lib/markup';
import type { Read, Schema } from '#shared/lib/reading';

const asked = kept((_: Visit) => ({
  /** The service's text after a 403. The section then shows nothing else. */
  refusal: '',
  failures: new Map<string, string>(),
  newest: new Map<string, object>(),
}));

interface Wanted<S extends Schema> {
  schema: S;
  /** Error text for answers without a message of their own. */
  failure: string;
  /** Names the list, if the section has several. */
  part?: string;
}

/**
 * Loads data of a section. Resolves to null after an error or if the same data was requested again; keep showing the
 * old data then.
 */
export async function loadSection<S extends Schema>(
  visit: Visit,
  path: string,
  { schema, failure, part = '' }: Wanted<S>,
): Promise<Read<S> | null> {
  const { failures, newest } = asked(visit);
  const mine = {};
  newest.set(part, mine);
  failures.delete(part);
  const answer = await visit.frame.ask(visit.host.api('GET', path));
  if (!answer || newest.get(part) !== mine || denySection(visit, answer)) return null;
  const brought = broughtBy(answer, schema);
  if (!brought) {
    const text = answer.ok ? 'The server sent an unexpected response.' : hubApiErrorText(answer, failure);
    failures.set(part, text);
  }
  return brought;
}

/** Ignores the answer to a pending request. */
export function stopLoading(visit: Visit, part = ''): void {
  asked(visit).newest.delete(part);
}

/** Closes the whole section if the answer is a 403. Returns whether it was. */
export function denySection(visit: Visit, answer: ApiResult): boolean {
  if (answer.status !== 403) return false;
  asked(visit).refusal = hubApiErrorText(answer, 'You do not have access to the admin tools');
  return true;
}

/** Why the viewer may not see the section, or "". */
export function refusalOf(visit: Visit): string {
  return asked(visit).refusal;
}

export function failureOf(visit: Visit, part = ''): string {
  return asked(visit).failures.get(part) ?? '';
}

export const retryEvents = pageEvents<Visit>()({
  actions: {
    /** Opens the section again, which reloads it. */
    'ad-retry': (_, visit) => visit.go('admin', visit.place.view),
  },
});

/**
 * Draws the data, or a placeholder or error while there is none. If reloading has failed, the error shows above the old
 * data.
 */
export function whenLoaded<T>(
  visit: Visit,
  loaded: T | null,
  draw: (loaded: T) => Content,
  part?: string,
): Content {
  const failure = failureOf(visit, part);
  if (loaded)
    return html`${failure && html`<p class="qlmr-oh-hint" role="alert">${failure}</p>`}${draw(loaded)}`;
  return failure ? adminErrorPanel(failure) : skeleton();
}

function adminErrorPanel(failure: string): Markup {
  return failed(html`<b>Could not load</b><br>${failure}`, retryEvents.action('ad-retry'), 'Try Again');
}
