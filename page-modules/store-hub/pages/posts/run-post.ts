/*
 * Carries out a press of Post. The draft is turned into steps, which are sent strictly one after
 * another, and each result is added to the composer's state. Keys of finished steps are remembered
 * in `done`, so pressing Post again after a partial failure sends only what is left. Afterwards
 * the draft is either reset or kept with an error, and screens and recent posts are reloaded in
 * both cases.
 */
import { say } from '#modules/kit/frame/changes';
import { replace } from '#modules/kit/frame/edits';
import { Problem } from '#modules/kit/frame/problem';
import { postErrorText } from '#modules/store-hub/pages/announcements/shop-content';
import { forgetShown } from '#modules/store-hub/store-cache';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { closeComposer, composer, emptyDraft, loadScreens, type PostResult } from './composer';
import { buildPostSteps, type PostStep } from './post-steps';
import { loadRecent } from './recent-posts';

const PARTLY = 'Some targets failed. Fix the problem and press Post again; finished ones are not repeated.';

/** Sends the draft to its targets, one after the other. */
export async function runPostSteps(visit: StoreVisit): Promise<void> {
  const own = composer(visit);
  // Guards against a second press sending the same steps in parallel.
  if (own.isPosting) return;
  const steps = buildPostSteps(visit, own.draft);
  // `buildPostSteps` gives a plain message, a `Problem` tied to a field, or the steps. Only a
  // plain message goes here; the other two clear any older text.
  own.problem = typeof steps === 'string' ? steps : '';
  if (steps instanceof Problem) {
    // In narrow layouts, switch to the step with the invalid field.
    own.draft.step = 'what';
    say(visit, 'post', steps);
  }
  if (!Array.isArray(steps)) return;

  own.isPosting = true;
  own.results = [];
  for (const step of steps) {
    const result = await send(visit, step);
    if (!result) return;
    own.results = [...own.results, result];
  }
  own.isPosting = false;
  forgetShown(visit);
  if (own.results.every(({ ok }) => ok)) finish(visit);
  else fail(visit);
  void loadScreens(visit);
  void loadRecent(visit);
}

/** Returns null if the page has been closed. */
async function send(visit: StoreVisit, step: PostStep): Promise<PostResult | null> {
  const { done } = composer(visit);
  const { key, label, method, path, body } = step;
  // If TV A succeeded and TV B failed, the next press reports A as done without a request and
  // sends only B.
  if (done.has(key)) return { ok: true, label, error: '' };
  const answer = await visit.frame.ask(
    method === 'POST' ? visit.api(method, path, body) : replace(visit, method, path, body),
  );
  if (!answer) return null;
  if (answer.ok) done.add(key);
  return {
    ok: answer.ok,
    label,
    error: answer.ok ? '' : postErrorText(answer, 'Could not post. Try again.'),
  };
}

function fail(visit: StoreVisit): void {
  const own = composer(visit);
  own.problem = PARTLY;
  if (own.isOpen) return;
  // The composer, which shows the errors, has been closed.
  const failed = own.results.filter(({ ok }) => !ok).map(({ label }) => label);
  visit.toast('error', `Could not post: ${failed.join(', ')}.`);
}

function finish(visit: StoreVisit): void {
  const own = composer(visit);
  visit.toast('ok', `Posted: ${own.results.map(({ label }) => label).join(', ')}.`);
  // The new draft is empty but keeps the post type, ready for another post of the same kind.
  own.draft = emptyDraft(own.draft.type);
  closeComposer(visit);
  own.results = [];
  // Keys left over from this post would make `send` skip the same targets in the next one.
  own.done.clear();
  // Reload the preview: the TV's content has just changed.
  own.model = { key: '', value: 'loading' };
}
