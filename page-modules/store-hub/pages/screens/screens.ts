/*
 * Puts the screens page together from the cards, editor and pairing steps of its neighbouring
 * modules, and registers their event handlers in one place. Loading fetches screens and presets
 * side by side, marks the list as loaded and then lets an `id` in the URL open the editor. Drawing
 * reads that same list state through `screenList` and picks the editor, the not-found page or the
 * list.
 */
import { card, pageHead, skeleton } from '#modules/store-hub/kit/pieces';
import { screenLimit } from '#modules/store-hub/screen-limits';
import type { StorePage, StoreVisit } from '#modules/store-hub/store-page';
import { html, type Markup } from '#shared/lib/markup';
import { brandingCard, brandingEvents } from './branding-card';
import { quickMessageEvents } from './cards/quick-message';
import { cardsEvents, screenCards } from './cards/screen-cards';
import { whatPlaysEvents } from './cards/what-plays';
import { rotationEvents } from './control/ad-rotation';
import { controlEvents } from './control/control-panel';
import { grantEvents } from './control/give-control';
import { panelMessageEvents } from './control/panel-message';
import { passesEvents } from './control/passes';
import { drawEditor, drawNotFound } from './editor/draw-editor';
import { currentEditor, followEditor } from './editor/editor';
import { editorEvents } from './editor/editor-events';
import { followParams, questionBeforeLeaving } from './editor/leaving';
import { slotEvents } from './editor/new-slot';
import { codeBoxEvents, followCodeBoxes } from './pairing/code-boxes';
import { pairingCard, pairingToggle } from './pairing/pairing-card';
import { pairingEvents } from './pairing/pairing-events';
import { part } from './part';
import { loadPresets } from './presets/preset-list';
import { presetsCard, presetsEvents } from './presets/presets-card';
import { fillPreviews } from './previews';
import { screenActions } from './screen-actions';
import { loadScreens, screenList } from './screen-list';
import './screens.css';

/** The shop's TVs, their designs and who may control them. */
export const screensPage: StorePage = {
  // An open editor goes first. "Not found" needs a list that has loaded successfully, since before
  // that, or after a failure, a missing screen proves nothing. Those cases fall through to the
  // list.
  draw(visit) {
    const { state, wasLoaded } = screenList(visit);
    const editor = currentEditor(visit);
    if (editor) return drawEditor(visit, editor);
    return visit.params.id && wasLoaded && state === 'ready' ? drawNotFound() : drawList(visit);
  },
  on: [
    brandingEvents,
    cardsEvents,
    codeBoxEvents,
    controlEvents,
    editorEvents,
    grantEvents,
    pairingEvents,
    panelMessageEvents,
    passesEvents,
    presetsEvents,
    quickMessageEvents,
    rotationEvents,
    screenActions,
    slotEvents,
    whatPlaysEvents,
  ],
  async load(visit) {
    await Promise.all([loadScreens(visit), loadPresets(visit)]);
    // Set only after both loads have finished; until then the list view draws a skeleton. The
    // editor is opened after this point, and not again if one is already open.
    screenList(visit).wasLoaded = true;
    if (visit.params.id && !currentEditor(visit)) followEditor(visit);
  },
  update: followParams,
  unsaved: questionBeforeLeaving,
  afterDraw(visit) {
    followCodeBoxes(visit);
    fillPreviews(visit);
  },
};

/**
 * `used` falls back to the number of listed screens if the host gives none. Before the first load
 * only the head and a skeleton are drawn.
 */
function drawList(visit: StoreVisit): Markup {
  const { state, wasLoaded, screens, used = screens.length, allowance } = screenList(visit);
  const isReady = state === 'ready';
  // Becomes false while the list isn't ready, so no numbers are shown that aren't known yet.
  const inUse = isReady && `${screens.length} of ${allowance} screens in use`;
  const head = part('head', pageHead('Screens', inUse, pairingToggle(visit)));
  if (!wasLoaded) return html`${head}${part('cards', skeleton(4))}`;
  return html`
    ${head}
    <div class="qlmr-sh-common" data-key="common">
      ${part('brand', brandingCard(visit))}
      ${part('allow', isReady && drawAllowance(used, allowance))}
    </div>
    ${part('pair', pairingCard(visit))}
    ${part('cards', screenCards(visit))}
    ${part('presets', presetsCard(visit))}`;
}

/**
 * The note about the maximum appears once the allowance reaches the general limit: with a limit of
 * 8, an allowance of 8 shows it and an allowance of 4 doesn't.
 */
function drawAllowance(used: number, allowance: number): Markup {
  const most = screenLimit('SCREEN_ALLOWANCE_MAX');
  return card(
    html`
      <p><b>${used} / ${allowance}</b> screens in use</p>
      ${allowance >= most && html`<p class="qlmr-sh-mut">Maximum ${most} screens</p>`}`,
    { title: 'Screen allowance', key: 'allowance' },
  );
}
