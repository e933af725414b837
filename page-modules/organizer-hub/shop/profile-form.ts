/*
 * Draws the shop's profile form with its save bar and live preview, and keeps what the user enters
 * as a draft. Input and change events read the whole form into `own.draft`, and drawing compares
 * that draft with the shop to show or hide the save bar and to fill the preview. Submitting stores
 * the draft once more and then saves it. Controls for games, categories, hours and time zone come
 * from a host library that may be missing, in which case their earlier values are carried along.
 */
import { isBusy, say } from '#modules/kit/frame/changes';
import { fieldValues } from '#modules/kit/frame/field-values';
import { kept } from '#modules/kit/frame/kept';
import { library } from '#modules/kit/frame/libraries';
import { pageEvents, type Sent } from '#modules/kit/frame/page-events';
import type { PageFrame } from '#modules/kit/frame/page-frame';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { checkBox, field, textArea, textField } from '#modules/kit/pieces/fields';
import { panel } from '#modules/kit/pieces/panel';
import type { ShopVisit } from '#modules/organizer-hub/hub';
import type { ShopRecord } from '#shared/api/shops';
import { attributes, html, type Markup, trustedMarkup } from '#shared/lib/markup';
import type { UnknownRecord } from '#shared/lib/records';
import { WEEKDAY_KEYS } from '#shared/shops/opening-hours';
import { SHOP_GAMES_MAX } from '#shared/shops/shop-games';
import { previewCard } from './preview-card';
import { PROFILE, profile, showShop } from './profile';
import { saveProfile } from './save-profile';
import {
  eachDay,
  eachText,
  isSameProfile,
  type ProfileText,
  SHOP_FIELD_LIMITS,
  type ShopFormValues,
  valuesOf,
} from './shop-form-values';

const on = pageEvents<ShopVisit>()({
  actions: {
    'shop-discard'(_, visit) {
      const { shop } = profile(visit);
      // Goes back to the record held by the profile and requests nothing from the server.
      if (shop) showShop(visit, shop);
      say(visit, PROFILE, null);
    },
  },
  forms: {
    'shop-edit'(_: Sent & { shop: string }, visit, form) {
      // `saveProfile` gets only the visit and not the form, so the current values must be in the
      // draft before it is called.
      keepDraft(visit, form);
      return saveProfile(visit);
    },
  },
  inputs: { edit: (_, visit, form) => keepDraft(visit, form) },
  changes: { edit: (_, visit, form) => keepDraft(visit, form) },
});

export const formEvents = on;

function keepDraft(visit: ShopVisit, form: HTMLElement): void {
  const own = profile(visit);
  // The earlier draft comes first, so values that can't be read from the form keep the user's last
  // edits and not those of the saved shop. Without a draft or a shop there is nothing to build on,
  // and the event is ignored.
  const before = own.draft ?? (own.shop && valuesOf(own.shop));
  // Ignore events while saving: a blocked field can still fire "change" for its earlier input.
  if (!isBusy(visit, PROFILE) && before) own.draft = readForm(form, before);
}

/** Values of controls that the host doesn't provide stay unchanged. */
function readForm(form: HTMLElement, before: ShopFormValues): ShopFormValues {
  const fields = fieldValues(form);
  const widgets = library('shopFields');
  // A missing reader gives undefined, and `before.hours` is kept. If it does return hours, a day
  // missing from them becomes an empty list, so each weekday has an entry.
  const hours = widgets.readHours?.(form);
  return {
    ...eachText((name) => fields.text(name)),
    showContactEmail: fields.isChecked('showContactEmail'),
    games: widgets.readGames?.(form) ?? before.games,
    categories: widgets.readCategories?.(form) ?? before.categories,
    hours: hours ? eachDay((day) => hours[day] ?? []) : before.hours,
    timezone: widgets.readTimezone?.(form) ?? before.timezone,
    tzCountry: widgets.readTimezoneCountry?.(form) ?? before.tzCountry,
  };
}

/** Some controls change their own markup. They must do so before the form is read. */
const widgets = kept(({ root, listeners }: PageFrame) => {
  // The listeners sit on the page's root and see events from everywhere, so targets outside the
  // shop form have to be sorted out.
  const isOurs = (target: EventTarget | null): target is Element =>
    target instanceof Element && target.closest('[data-form="shop-edit"]') !== null;
  listeners.on(root, 'click', ({ target }) => {
    if (!isOurs(target) || !library('shopFields').handleClick?.(target)) return;
    // A click that changes a control's markup fires no input event by itself. This one bubbles up
    // from the form like real typing, so the draft is read again after the change.
    target.closest('form')?.dispatchEvent(new Event('input', { bubbles: true }));
  });
  // The last argument selects the capture phase: the root handles the event on its way down,
  // before handlers in the bubbling phase. Without it, the form could be read while the control
  // still shows its old state.
  listeners.on(
    root,
    'change',
    ({ target }) => isOurs(target) && library('shopFields').handleChange?.(target),
    true,
  );
  return {};
});

/**
 * Called for the listeners that `widgets` attaches to the frame; its result isn't needed.
 */
export function followWidgets(frame: PageFrame): void {
  widgets(frame);
}

export function drawForm(visit: ShopVisit, shop: ShopRecord): Markup {
  const own = profile(visit);
  const { form, hasRoomBeside } = own;
  const isSaving = isBusy(visit, PROFILE);
  const values = own.draft ?? valuesOf(shop);
  // The fields are drawn once and then reused, while the draft moves on with each input. Values
  // set from elsewhere therefore don't show up until `own.fields` is emptied, and the same goes
  // for the owner check.
  own.fields ??= drawFields(values, shop.viewerRole === 'OWNER');
  // Compared with the shop on each draw, so the save bar disappears again when the user undoes an
  // edit by hand.
  const isChanged = !isSameProfile(values, valuesOf(shop));
  const preview = previewCard(visit.host, shop, values);
  // The key contains `form`, so another number there stands for a new form element. While saving,
  // the disabled fieldset blocks the fields within it, and the two buttons outside it are disabled
  // separately. An empty preview leaves out the whole `details` element.
  return html`
    <div class="qlmr-oh-profile" data-key="form ${form}">
      <form class="qlmr-oh-profile__form" novalidate${on.form('shop-edit', { shop: shop.id || visit.shop.id })}${on.input('edit')}${on.change('edit')}>
        <fieldset class="qlmr-oh-profile__fields"${attributes({ disabled: isSaving })}>${own.fields}</fieldset>
        <div class="qlmr-oh-savebar" data-role="shop-savebar"${attributes({ hidden: !isChanged })}>
          <span>Unsaved changes</span>
          ${buttonRow(
            button('Discard', { on: on.action('shop-discard'), disabled: isSaving }),
            button('Save Changes', { look: 'primary', submits: true, disabled: isSaving }),
          )}
        </div>
      </form>
      ${
        preview &&
        html`
          <details class="qlmr-oh-profile__preview" data-role="shop-preview"${attributes({ open: hasRoomBeside })}>
            <summary>Preview</summary>
            <div data-role="shop-preview-card" inert>${trustedMarkup(preview)}</div>
          </details>`
      }
    </div>`;
}

function drawFields(values: ShopFormValues, isOwner: boolean): Markup {
  // `look` is spread last and can therefore override the label, value or control set before it.
  const text = (name: ProfileText, control: UnknownRecord = {}, look: object = {}) =>
    textField({ name, label: SHOP_FIELD_LIMITS[name].label, value: values[name], control, ...look });
  // For anyone but an owner the e-mail field is read-only and not disabled, so it can still be
  // focused and its text copied.
  return html`
    ${panel(
      { title: 'Details' },
      html`
        <div class="qlmr-oh-fields">
          ${text('name', {}, WIDE)}
          ${text('address', {}, WIDE)}
          ${text('city')}
          ${text('state')}
          ${text('zipCode')}
          ${text('phone', { inputmode: 'tel' })}
          ${text('email', { inputmode: 'email', readonly: !isOwner }, { ...WIDE, hint: !isOwner && 'Only an owner can change this' })}
          <div class="qlmr-oh-fields__wide">
            ${checkBox({ name: 'showContactEmail', label: 'Show contact email on our public page', checked: values.showContactEmail })}
          </div>
          ${text('website', { inputmode: 'url', placeholder: 'https://' }, WIDE)}
          ${textArea({ name: 'description', label: SHOP_FIELD_LIMITS.description.label, value: values.description, control: { rows: 5 }, ...WIDE })}
        </div>`,
    )}
    ${drawWidgets(values)}`;
}

function drawWidgets(values: ShopFormValues): Markup {
  const { gamesPicker, categoriesPicker, timezoneSelect, hoursGrid } = library('shopFields');
  // The four controls are drawn together or not at all: if a single one is missing, the message
  // replaces them all.
  if (!gamesPicker || !categoriesPicker || !timezoneSelect || !hoursGrid) {
    const missing =
      'The games, categories and hours controls did not load. Reload the page to edit them; your other changes still save.';
    return panel({}, html`<p>${missing}</p>`);
  }
  // The grid allows at least 4 ranges a day, and more if the shop already has them: a day with 6
  // ranges raises the maximum to 6, so that none exceeds it.
  const most = Math.max(...WEEKDAY_KEYS.map((day) => values.hours[day].length));
  return html`
    ${panel(
      { title: 'Games', helper: `Pick every game you carry. Up to ${SHOP_GAMES_MAX}.` },
      trustedMarkup(gamesPicker(values.games)),
    )}
    ${panel({ title: 'Categories' }, trustedMarkup(categoriesPicker(values.categories)))}
    ${panel(
      { title: 'Hours' },
      html`
        <div class="qlmr-oh-stack">
          ${field(
            { name: 'timezone', id: ZONE_ID, label: 'Time zone', hint: 'Required when you set hours.' },
            () => trustedMarkup(timezoneSelect(values.timezone, { id: ZONE_ID, country: values.tzCountry })),
          )}
          ${trustedMarkup(hoursGrid(values.hours, { maxRanges: Math.max(4, most) }))}
        </div>`,
    )}`;
}

/**
 * These constants stand below the functions that use them, which works because the functions run
 * only after the module has been evaluated.
 */
const WIDE = { className: 'qlmr-oh-fields__wide' };
/**
 * Given to both the field and its select, so the label and the control refer to the same id.
 */
const ZONE_ID = 'qlmr-oh-f-timezone';
