/*
 * Draws the pane where the targets of a post are chosen. Events have none here, messages get a box
 * per TV, and news, releases and ads get a list saying whether each TV currently shows the
 * matching block. That status comes from the design in force now, with the screen's own block
 * setting taking precedence over its layout. The ticks and the Turn On button only raise composer
 * events; the draft and the screens are read from the composer's state.
 */
import { isBusy } from '#modules/kit/frame/changes';
import { checkBox } from '#modules/kit/pieces/fields';
import { failed, loading } from '#modules/kit/pieces/notices';
import { btn, pill } from '#modules/store-hub/kit/pieces';
import { can } from '#modules/store-hub/kit/rights';
import { designNow } from '#modules/store-hub/pages/screens/design-now';
import { layoutDrawn } from '#modules/store-hub/pages/screens/design-tables';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { ScreenRecord } from '#shared/api/screens';
import type { ScreenBlockKey } from '#shared/displays/screen-choices';
import type { ScreenDesign } from '#shared/displays/screen-view';
import { html, type Markup } from '#shared/lib/markup';
import { composer, type PostDraft } from './composer';
import { composerEvents as on } from './composer-events';
import { shopFeedAllowed } from './feed-right';

/**
 * Links a kind of post to the screen block that displays it and the word used for it in the texts.
 * 'release' is not a post type but news with `isRelease` set.
 */
const POST_TARGET_BLOCKS = {
  news: { block: 'announcement_feed', what: 'news' },
  release: { block: 'new_releases', what: 'releases' },
  ad: { block: 'ad_playlist', what: 'ad slides' },
} as const;

/** Targets of the post. */
export function wherePane(visit: StoreVisit, draft: PostDraft): Markup {
  // A release still counts as news here: it keeps the shop feed tick, where allowed, but loses the
  // one for the shop page.
  const isNews = draft.type === 'news';
  return html`
    <section class="qlmr-sh-post__where">
      ${
        draft.type === 'event'
          ? html`<p>The Calendar decides where an event shows.</p>`
          : html`<h3>TV screens</h3>${drawScreens(visit, draft)}`
      }
      ${
        isNews &&
        !draft.isRelease &&
        html`<h3>Shop page</h3>${tick('onPage', 'Show on your shop page', draft.onPage)}`
      }
      ${
        isNews &&
        shopFeedAllowed(visit) &&
        html`
          <h3>Shop feed</h3>
          ${tick('toFeed', 'Also post to the shop feed', draft.toFeed)}
          <p class="qlmr-sh-mut">Players who open your shop see it in the feed.</p>`
      }
    </section>`;
}

/**
 * The field serves as the input's name and as the event's argument, so it must match the boolean
 * in the draft that it stands for.
 */
function tick(field: 'onScreens' | 'onPage' | 'toFeed', label: string, checked: boolean): Markup {
  return checkBox({ name: field, label, checked, on: on.change('tick-post', { field }) });
}

function drawScreens(visit: StoreVisit, draft: PostDraft): Markup {
  const { screens, haveScreensFailed } = composer(visit);
  if (!screens) return loading('Loading your screens...');
  if (haveScreensFailed) {
    return failed('Your screens could not be loaded.', on.action('load-screens'), 'Try Again');
  }
  if (screens.length === 0) {
    // An empty list reads differently by role: a viewer who may manage screens is told to add a
    // TV, while others learn that they cannot see the screens.
    const canPair = can(visit.viewerCan, 'screens.manage');
    return html`<p>${canPair ? 'No TVs yet. Add one on the Screens page.' : 'You cannot see the shop screens.'}</p>`;
  }
  if (draft.type === 'message') {
    return html`
      <p class="qlmr-sh-mut">Choose the TVs that show the message.</p>
      ${screens.map(({ id, name }) =>
        checkBox({
          name: `screen-${id}`,
          label: name || 'TV',
          checked: draft.screenIds.has(id),
          on: on.change('tick-screen', { id }),
        }),
      )}`;
  }
  // A news draft with `isRelease` set gives the 'release' entry, so its TVs are checked for
  // `new_releases`. Only plain news also gets the overall TV tick below.
  const target = POST_TARGET_BLOCKS[draft.type === 'ad' ? 'ad' : draft.isRelease ? 'release' : 'news'];
  return html`
    ${target === POST_TARGET_BLOCKS.news && tick('onScreens', 'Show on TV screens', draft.onScreens)}
    <p class="qlmr-sh-mut">Each TV and whether it currently shows ${target.what}.</p>
    <ul class="qlmr-sh-post__screens">${screens.map((screen) => drawScreen(visit, screen, target))}</ul>`;
}

type Target = (typeof POST_TARGET_BLOCKS)[keyof typeof POST_TARGET_BLOCKS];

function drawScreen(visit: StoreVisit, screen: ScreenRecord, { block, what }: Target): Markup {
  const { id, name } = screen;
  const now = designNow(visit, screen);
  // If a scheduled preset is active, it has its own block settings, which "Turn On" wouldn't change.
  const canTurnOn = now.blocks === screen.blocks;
  // The busy key contains the screen id, so turning on one TV leaves the buttons of the others
  // usable.
  const turnOn = btn('Turn On', {
    small: true,
    disabled: isBusy(visit, `turn on ${id}`),
    on: on.action('turn-on', { id, block }),
  });
  return html`
    <li data-key="${id}">
      <span>${name || 'TV'}</span>
      ${
        showsBlock(now, block)
          ? pill('online', `Shows ${what}`)
          : html`${pill('warn', 'Not showing')} ${canTurnOn && turnOn}`
      }
    </li>`;
}

/** The screen's own setting decides; without one, the layout does. */
function showsBlock({ theme, layout, blocks }: ScreenDesign, block: ScreenBlockKey): boolean {
  const { areas } = layoutDrawn(theme, layout);
  // With `enabled` set to false the block counts as hidden even if the layout has an area for it.
  // Only a missing setting falls through to the areas, where the first entry of each is compared
  // with the block.
  return blocks[block]?.enabled ?? Object.values(areas).some(([shown]) => shown === block);
}
