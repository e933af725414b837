/*
 * Remembers which screen has its settings panel open, draws that panel, and saves its switches as
 * soon as they are flipped. A flipped switch finds the screen, wraps the matching request in a
 * send function and hands it to one shared save handler. When that succeeds, the screens are shown
 * anew and a toast tells whether the TV will follow at once. Opening and closing change the
 * remembered id first and redraw next, since the scrolling and focusing that follow need the new
 * markup.
 */
import { changeHandler, isBusy } from '#modules/kit/frame/changes';
import type { ApiResult } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import type { Entered } from '#modules/kit/frame/page-events';
import { switchField } from '#modules/kit/pieces/fields';
import { btn, screenStatusPill } from '#modules/store-hub/kit/pieces';
import { designNow } from '#modules/store-hub/pages/screens/design-now';
import { part } from '#modules/store-hub/pages/screens/part';
import { screenPreview, themePlaceholder } from '#modules/store-hub/pages/screens/previews';
import { screenActions } from '#modules/store-hub/pages/screens/screen-actions';
import {
  changeScreen,
  findScreen,
  screenList,
  showAnew,
  switchBlock,
} from '#modules/store-hub/pages/screens/screen-list';
import { type ContentKey, contentOf, lookLabel } from '#modules/store-hub/pages/screens/screen-looks';
import { type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import { toastedFailure } from '#modules/store-hub/toasted-failure';
import type { ScreenRecord } from '#shared/api/screens';
import { html, type Markup } from '#shared/lib/markup';
import { quickMessage, quickMessageEvents } from './quick-message';
import { slotCountLabel } from './slot-count';

/**
 * Holds the id and not the record, so each lookup gives the record that the list has now.
 */
const chosen = kept((_: StoreVisit) => ({ id: null as string | null }));

/** The screen whose content settings are open. */
export function chosenScreen(visit: StoreVisit): ScreenRecord | undefined {
  // With nothing chosen, or an id that findScreen cannot match, there is no chosen screen and the
  // cards are drawn without a panel.
  return findScreen(visit, chosen(visit).id ?? undefined);
}

interface OfScreen {
  sid: string;
}

/**
 * Both kinds of switch share this place, so while one change is being saved, all switches of the
 * same screen are disabled.
 */
const placeOf = ({ sid }: OfScreen) => `plays ${sid}`;

interface Switched {
  key: ContentKey;
  checked: boolean;
}

/** Whether the preset of the current time slot overrides a switch of the screen. */
function isOverruled(visit: StoreVisit, sid: string, { key, checked }: Switched): boolean {
  const screen = findScreen(visit, sid);
  // A block without an entry counts as on, since only an explicit false turns it off. If the user
  // switches a block on while the current design has enabled: false, the comparison is false !==
  // true, so the switch is overruled. A screen that is no longer found is not reported as
  // overruled.
  return screen !== undefined && (designNow(visit, screen).blocks[key]?.enabled !== false) !== checked;
}

const save = changeHandler<OfScreen & { switched?: Switched; send(): Promise<ApiResult> }, StoreVisit>({
  place: placeOf,
  // The request comes with the input because the two kinds of switch save through different calls
  // but share everything after that.
  send: ({ send }) => send(),
  ...toastedFailure('Could not save. Try again.'),
  reloads: false,
  done(_, visit, { sid, switched }) {
    showAnew(visit);
    // The takeover switch passes no switched value, so it gets the plain text; time slot presets
    // are checked only for content blocks.
    visit.toast(
      'ok',
      switched && isOverruled(visit, sid, switched)
        ? 'Saved — but the TV shows the preset of its time slot until that ends.'
        : 'Saved — the TV updates within a few seconds.',
    );
  },
});

export const whatPlaysEvents = storeEvents()({
  actions: {
    plays({ sid }: OfScreen, visit) {
      chosen(visit).id = sid;
      // The panel is not in the page until this redraw, so the query below would find nothing if
      // it ran first.
      visit.frame.redraw();
      // In a narrow layout the panel replaces the cards, and its top may be out of view.
      visit.frame.root.querySelector('[data-sc-panel]')?.scrollIntoView({ block: 'nearest' });
    },
    'plays-close'(_, visit) {
      // The id is taken before it is cleared, because it is needed afterwards to find the card's
      // button.
      const { id } = chosen(visit);
      chosen(visit).id = null;
      visit.frame.redraw();
      // The close button disappears with the panel, so focus goes back to the button that opens
      // it. The id is escaped because it becomes part of a selector.
      visit.frame.root
        .querySelector<HTMLElement>(`[data-action="plays"][data-sid="${CSS.escape(id ?? '')}"]`)
        ?.focus();
    },
  },
  changes: {
    'pl-block'({ sid, key, checked }: Entered & OfScreen & { key: ContentKey }, visit) {
      const screen = findScreen(visit, sid);
      const { loaded } = screenList(visit);
      // The screen may have left the list since the panel was drawn; then nothing is sent and no
      // toast appears.
      if (!screen) return undefined;
      // The record and the loaded value are both taken when the switch is flipped, so the request
      // starts from what the user was looking at.
      const send = () => switchBlock(visit, screen, key, checked, loaded);
      return save({ sid, switched: { key, checked }, send }, visit);
    },
    'pl-takeover': ({ sid, checked }: Entered & OfScreen, visit) =>
      save({ sid, send: () => changeScreen(visit, sid, () => ({ takeoverAllowed: checked })) }, visit),
  },
});

/** Quick switches for what a screen shows, without opening its editor. */
export function whatPlays(visit: StoreVisit, screen: ScreenRecord): Markup {
  // The switches show the screen's own settings through contentOf(screen, model), even while a
  // time slot preset is in force. A block that the layout does not use keeps a working switch and
  // says so in its hint, while a null count leaves the hint out.
  const { id: sid, name, takeoverAllowed } = screen;
  const model = screenList(visit).models.get(sid);
  const disabled = isBusy(visit, placeOf({ sid }));
  const close = whatPlaysEvents.action('plays-close');
  return html`
    <section class="qlmr-sh-plays" data-sc-panel="${sid}" aria-label="What plays here" data-key="plays-${sid}" tabindex="-1" autofocus>
      <div class="qlmr-sh-plays__top">
        ${btn('All TVs', { small: true, icon: 'back', cls: 'qlmr-sh-plays__back', on: close })}
        <h3>${name || 'Screen'}</h3>
        ${screenStatusPill(screen)}
        ${btn('Close', { small: true, icon: 'x', cls: 'qlmr-sh-plays__close', on: close })}
      </div>
      ${screenPreview(visit, model) ?? themePlaceholder(screen)}
      <div class="qlmr-sh-plays__part">
        <h4>What plays here</h4>
        ${contentOf(screen, model).map(({ key, label, isOn, isUsed, count }) =>
          switchField({
            name: key,
            id: `plays-${sid}-${key}`,
            label,
            hint: isUsed ? count !== null && `${count} right now` : 'Not used by this layout',
            checked: isOn,
            disabled,
            on: whatPlaysEvents.change('pl-block', { sid, key }),
            control: { 'aria-label': `${label} on or off` },
          }),
        )}
        ${switchField({
          name: 'takeover',
          id: `plays-${sid}-takeover`,
          label: 'Tournament takeover',
          hint: 'A running tournament may take over this TV',
          checked: takeoverAllowed,
          disabled,
          on: whatPlaysEvents.change('pl-takeover', { sid }),
          control: { 'aria-label': 'Tournament takeover on or off' },
        })}
      </div>
      <div class="qlmr-sh-plays__part">
        <h4>Look and schedule</h4>
        <p class="qlmr-sh-mut">${lookLabel(screen)} · ${slotCountLabel(visit, sid)}</p>
        <div class="qlmr-sh-chips">
          ${btn('Change Look', { small: true, icon: 'edit', on: screenActions.action('edit', { sid }) })}
          ${btn('Schedule', { small: true, on: screenActions.action('edit-sched', { sid }) })}
          ${btn('Show a Message Now', { small: true, on: quickMessageEvents.action('qm-open', { sid }) })}
        </div>
        ${part(`qm-${sid}`, quickMessage(visit, sid))}
      </div>
    </section>`;
}
