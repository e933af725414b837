/*
 * Draws the posts page: a header, the composer form while it is open, and the recent lists below.
 * The page holds no state of its own; `composer(visit)` supplies the draft, the posting flag, the
 * problem and the results, and a draw reads them afresh. On load the shortcut is followed first,
 * then the composer is opened if the page parameters ask for it, and then screens and recent posts
 * are fetched side by side. A later change of parameters goes through `update`, which repeats the
 * opening check and redraws.
 */
import { button, buttonRow } from '#modules/kit/pieces/button';
import { message } from '#modules/kit/pieces/notices';
import { btn, card, pageHead, pill } from '#modules/store-hub/kit/pieces';
import { fillPreviews } from '#modules/store-hub/pages/screens/previews';
import type { StorePage, StoreVisit } from '#modules/store-hub/store-page';
import { html, type Markup } from '#shared/lib/markup';
import { composer, loadScreens, openComposer } from './composer';
import { composerEvents as on } from './composer-events';
import { goToEvents } from './go-to';
import { followShortcut } from './post-shortcut';
import { previewPane } from './preview-pane';
import { loadRecent, recentEvents, recentPosts } from './recent-posts';
import { whatPane } from './what-pane';
import { wherePane } from './where-pane';
import './posts.css';

/**
 * All three panes are in the markup at either step; `data-step` and the Back and Next buttons mark
 * which one is current, while Post is offered on both. The disabled fieldset locks the inputs
 * during posting. Cancel sits outside it and stays usable, so the composer can be closed while
 * targets are still being sent.
 */
function drawComposer(visit: StoreVisit): Markup {
  const { draft, isPosting, problem, results } = composer(visit);
  return card(
    html`
      <form class="qlmr-sh-post" data-step="${draft.step}"${on.form('post')}>
        <fieldset class="qlmr-sh-post__panes"${isPosting && html` disabled`}>
          ${whatPane(visit, draft)}
          ${wherePane(visit, draft)}
          ${previewPane(visit, draft)}
        </fieldset>
        ${message(problem ? { tone: 'error', text: problem } : null)}
        <ul class="qlmr-sh-post__results" aria-live="polite">
          ${results.map(
            ({ ok, label, error }, index) => html`
              <li data-key="${index}">${ok ? pill('online', 'Done') : pill('off', 'Failed')} ${label}${!ok && `: ${error}`}</li>`,
          )}
        </ul>
        ${buttonRow(
          draft.step === 'where' &&
            btn('Back', { cls: 'qlmr-sh-post__turn', on: on.action('post-step', { step: 'what' }) }),
          btn('Cancel', { on: on.action('close-composer') }),
          draft.step === 'what' &&
            btn('Next', { cls: 'qlmr-sh-post__turn', on: on.action('post-step', { step: 'where' }) }),
          button('Post', { look: 'primary', submits: true, disabled: isPosting }),
        )}
      </form>`,
    { title: 'Post to your shop', key: 'composer' },
  );
}

/** Sends news, messages and ads to several places at once, and lists the latest ones. */
export const postsPage: StorePage = {
  draw: (visit) => html`
    ${pageHead(
      'Posts',
      'Post news, messages and ad slides to your page and your screens.',
      btn('Post to Your Shop', { kind: 'accent', icon: 'plus', on: on.action('open-composer') }),
    )}
    ${composer(visit).isOpen && drawComposer(visit)}
    ${recentPosts(visit)}`,
  on: [on, recentEvents, goToEvents],
  load(visit) {
    followShortcut(visit);
    openWhenAsked(visit);
    return Promise.all([loadScreens(visit), loadRecent(visit)]);
  },
  update(visit) {
    openWhenAsked(visit);
    visit.frame.redraw();
  },
  afterDraw: fillPreviews,
};

/** Opens the composer if another page has linked here with `id: 'new'`. */
function openWhenAsked(visit: StoreVisit): void {
  // The check on `isOpen` matters because `update` calls this again while `id` may still be 'new'.
  // Without it, a composer that is already open would be opened a second time.
  if (visit.params.id === 'new' && !composer(visit).isOpen) openComposer(visit);
}
