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
  /** Said by the service when it shows the viewer nothing here. */
  refusal: '',
  failures: new Map<string, string>(),
  newest: new Map<string, object>(),
}));

interface Wanted<S extends Schema> {
  schema: S;
  /** Said when the service itself doesn't say what went wrong. */
  failure: string;
  /** Which list of the section it is, where there are several. */
  part?: string;
}

/** Asks for what a section shows. Null when it failed or was asked for anew: what is shown already then stays. */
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

/** Drops the answer that is still to come. */
export function stopLoading(visit: Visit, part = ''): void {
  asked(visit).newest.delete(part);
}

/** Closes the section to whoever the service refuses. Answers whether this was such a refusal. */
export function denySection(visit: Visit, answer: ApiResult): boolean {
  if (answer.status !== 403) return false;
  asked(visit).refusal = hubApiErrorText(answer, 'You do not have access to the admin tools');
  return true;
}

/** Why the viewer is shown nothing here, or "". */
export function refusalOf(visit: Visit): string {
  return asked(visit).refusal;
}

export function failureOf(visit: Visit, part = ''): string {
  return asked(visit).failures.get(part) ?? '';
}

export const retryEvents = pageEvents<Visit>()({
  actions: {
    /** Begins the section anew. */
    'ad-retry': (_, visit) => visit.go('admin', visit.place.view),
  },
});

/** Draws what has come, or what stands there until then. What is shown stays when nothing newer comes. */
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
