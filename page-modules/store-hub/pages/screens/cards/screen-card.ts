/*
 * Draws one TV as a card: preview, status, what is showing now, and the buttons that act on it.
 * The card holds no state of its own; it reads the screen record, the loaded model and the chosen
 * screen at each draw, and its buttons name actions that are handled in other modules by screen
 * id. Help for a screen with a warning and the takeover notice appear only when they apply. The
 * quick-message form moves between this card and the side panel, depending on which screen is
 * chosen.
 */
import { broughtBy } from '#modules/kit/frame/host-api';
import { icon } from '#modules/store-hub/kit/icons';
import { btn, screenStatusPill } from '#modules/store-hub/kit/pieces';
import { screenStatus } from '#modules/store-hub/kit/texts';
import { controlPanel, controlToggle } from '#modules/store-hub/pages/screens/control/control-panel';
import { designNow } from '#modules/store-hub/pages/screens/design-now';
import { pairingAddress } from '#modules/store-hub/pages/screens/pairing-address';
import { part } from '#modules/store-hub/pages/screens/part';
import { screenPreview, themePlaceholder } from '#modules/store-hub/pages/screens/previews';
import { screenActions } from '#modules/store-hub/pages/screens/screen-actions';
import { screenList } from '#modules/store-hub/pages/screens/screen-list';
import { contentOf, lookLabel } from '#modules/store-hub/pages/screens/screen-looks';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { ScreenRecord } from '#shared/api/screens';
import { StoreSummary } from '#shared/api/store-summary';
import type { ScreenTakeoverMode } from '#shared/displays/screen-choices';
import { html, type Markup } from '#shared/lib/markup';
import { ownValue } from '#shared/lib/records';
import { quickMessage, quickMessageEvents } from './quick-message';
import { slotCountLabel } from './slot-count';
import { chosenScreen, whatPlaysEvents } from './what-plays';

/**
 * The phrases complete the sentence "Showing … for …", so they are lower case and bring their own
 * article where one is needed. The Record type makes a new mode without a phrase a type error.
 */
const TAKEOVER_MODE_PHRASES: Readonly<Record<ScreenTakeoverMode, string>> = {
  auto: 'live tournament info',
  pairings: 'pairings',
  standings: 'standings',
  bracket: 'the bracket',
  break: 'a break screen',
};

/** A TV with its preview and all actions. */
export function screenCard(visit: StoreVisit, screen: ScreenRecord): Markup {
  const { id: sid, name, takeover } = screen;
  // There may be no model for this screen yet; the theme placeholder is drawn whenever
  // screenPreview gives nothing.
  const model = screenList(visit).models.get(sid);
  // This compares objects, not ids, so the record passed in has to be the same one that the lookup
  // of the chosen screen finds. The chosen card leaves out its message form because the side panel
  // draws the same part with the same field id, and two of them would make that id ambiguous.
  const isChosen = chosenScreen(visit) === screen;
  return html`
    <article class="qlmr-sh-screen${isChosen && ' on'}" aria-label="${name || 'Screen'}" data-key="${sid}" data-screen="${sid}">
      <div class="qlmr-sh-screen__own">
      <div data-thumb="${sid}">${screenPreview(visit, model) ?? themePlaceholder(screen)}</div>
      <header class="qlmr-sh-screen__head">
        <h3>${name || 'Screen'}</h3>
        ${screenStatusPill(screen)}
        <p class="qlmr-sh-mut">${lookLabel(screen)} · ${slotCountLabel(visit, sid)}</p>
      </header>
      ${drawHelp(screen)}
      ${takeover && drawTakeover(visit, screen, takeover)}
      ${drawContent(visit, screen)}
      <div class="qlmr-sh-chips">
        ${btn('What Plays Here', {
          data: { accent: 'cyan' },
          icon: 'screen',
          small: true,
          on: whatPlaysEvents.action('plays', { sid }),
        })}
        ${btn('Show a Message Now', { small: true, on: quickMessageEvents.action('qm-open', { sid }) })}
      </div>
      ${!isChosen && part(`qm-${sid}`, quickMessage(visit, sid))}
      <div class="qlmr-sh-chips qlmr-sh-screen__more">
        ${btn('Edit', { small: true, icon: 'edit', on: screenActions.action('edit', { sid }) })}
        ${controlToggle(visit, sid)}
        ${btn('Disconnect', { small: true, icon: 'x', on: screenActions.action('revoke', { sid }) })}
        </div>
      </div>
      <div class="qlmr-sh-part" data-ctl="${sid}">${controlPanel(visit, screen)}</div>
    </article>`;
}

function drawHelp(screen: ScreenRecord): Markup | false {
  // The status text is set as a sentence of its own after the instruction, and the full stop is
  // added in the markup.
  const { kind, text } = screenStatus(screen);
  return (
    kind === 'warn' &&
    html`<p class="qlmr-sh-notice">${icon('bolt')} <span>Open <b>${pairingAddress()}</b> on that TV to bring it back. ${text}.</span></p>`
  );
}

function drawTakeover(
  { cache }: StoreVisit,
  screen: ScreenRecord,
  { tournamentId: tid, mode }: NonNullable<ScreenRecord['takeover']>,
): Markup {
  const { id: sid } = screen;
  const summary = cache.get('summary');
  // The summary may not be in the cache or may bring no tournaments. An empty list then lets the
  // lookup below fail quietly, and the notice still appears with its buttons.
  const tournaments = (summary && broughtBy(summary, StoreSummary)?.tournaments) ?? [];
  // Using || rather than ?? also replaces an empty name, so the sentence never ends in "for" with
  // nothing after it. An unknown mode is covered in a similar way by "live info".
  const name = tournaments.find(({ id }) => id === tid)?.name || 'a tournament';
  return html`
    <div class="qlmr-sh-taken">
      <p>${icon('bolt')} Showing ${ownValue(TAKEOVER_MODE_PHRASES, mode) ?? 'live info'} for ${name}</p>
      ${btn('Release', { small: true, on: screenActions.action('release', { sid, tid }) })}
      ${btn('Override…', { small: true, on: screenActions.action('override', { sid, tid }) })}
    </div>`;
}

function drawContent(visit: StoreVisit, screen: ScreenRecord): Markup {
  // Works from designNow rather than the plain record, so the list follows the design in force at
  // the moment, including the preset of a time slot. The switches in the side panel read the
  // record itself and can therefore differ from this list.
  const content = contentOf(designNow(visit, screen), screenList(visit).models.get(screen.id));
  // A block is listed only if it is switched on and the layout has a use for it. The count is
  // compared with null so that a block with 0 entries still shows its 0.
  const marks = content
    .filter(({ isOn, isUsed }) => isOn && isUsed)
    .map(({ label, count }) => html`<li>${label}${count !== null && html` <b>${count}</b>`}</li>`);
  // The message is not one of the content blocks, so it is added after them. It also keeps the
  // list from counting as empty when no block is on.
  if (screen.message) marks.push(html`<li class="qlmr-sh-showing__message">Message</li>`);
  return html`
    <div class="qlmr-sh-showing" data-sc="chips-${screen.id}">
      <span class="qlmr-sh-mut">Showing now</span>
      ${marks.length > 0 ? html`<ul>${marks}</ul>` : html`<span class="qlmr-sh-mut">Nothing is switched on.</span>`}
    </div>`;
}
