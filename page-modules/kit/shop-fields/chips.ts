/*
 * Draws multiple choices as toggle buttons and reads them back from the page. The markup holds the
 * whole state: `chipsPicker` writes key, value and pressed state into attributes, `toggleChip`
 * flips the pressed state, and `readChips` collects the pressed values. The prefix is part of the
 * attribute names, so drawing, toggling and reading need the same one.
 */
import { library } from '#modules/kit/frame/libraries';
import { differenceLists, unionLists } from '#shared/lib/lists';
import { html } from '#shared/lib/markup';
import { recordOf, recordsIn } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { prefixOf, type WidgetOptions } from './widget';

interface Choice {
  value: string;
  label: string;
}

export interface ChipsOptions extends WidgetOptions {
  /** Tells several pickers of the same form apart. */
  key?: string;
  options?: readonly Choice[];
}

/** A multiple choice. Saved values that are no longer offered are listed until the user deselects them. */
export function chipsPicker(
  key: string,
  options: readonly Choice[] | null | undefined,
  selected: readonly string[] | null | undefined,
  given?: WidgetOptions | null,
): string {
  const prefix = prefixOf(given);
  const offered = recordsIn(options);
  // Anything but an array counts as no selection. A saved "" is dropped, or it would become a chip
  // of its own.
  const chosen = (Array.isArray(selected) ? selected : []).filter((value) => textOf(value) !== '');
  const values = offered.map(({ value }) => value);
  // Duplicates are merged before the offered values are taken out. If only "chess" is offered, the
  // selection "go", "go", "chess" leaves one extra chip "go", labelled with its value.
  const kept = differenceLists(unionLists([], chosen), values).map((value) => ({ value, label: value }));
  const chips = [...offered, ...kept].map(({ value, label }) => {
    const isOn = chosen.includes(value);
    return html`
      <button type="button" class="${prefix}-chip${isOn && ' on'}" aria-pressed="${isOn ? 'true' : 'false'}" data-${prefix}-multi="${key}" data-${prefix}-value="${value}">${label}</button>`;
  });
  return String(html`<div class="${prefix}-chips" data-${prefix}-chips="${key}">${chips}</div>`);
}

export function gamesPicker(selected?: readonly string[] | null, given?: ChipsOptions | null): string {
  // The library is asked only if `options` is undefined, because defaults are evaluated on demand.
  const { key = 'games', options = library('shops').SHOP_SUBMIT_GAME_OPTIONS } = recordOf(given);
  return chipsPicker(key, options, selected, given);
}

export function categoriesPicker(selected?: readonly string[] | null, given?: ChipsOptions | null): string {
  const { key = 'categories', options = library('shops').SHOP_SUBMIT_CATEGORY_OPTIONS } = recordOf(given);
  return chipsPicker(key, options, selected, given);
}

/** The selected values, in the order of the options. */
export function readChips(root: Element, key: string, given?: WidgetOptions): string[] {
  // The key is compared in code instead of being put into the selector, so quotes or brackets in
  // it can't break the query.
  const prefix = prefixOf(given);
  return [...root.querySelectorAll(`[data-${prefix}-multi][aria-pressed="true"]`)]
    .filter((chip) => chip.getAttribute(`data-${prefix}-multi`) === key)
    .map((chip) => chip.getAttribute(`data-${prefix}-value`) ?? '');
}

/**
 * Falls back to the same key as `gamesPicker`. A picker drawn with its own key must be read with
 * that key.
 */
export function readGames(root: Element, given?: ChipsOptions): string[] {
  return readChips(root, recordOf(given).key ?? 'games', given);
}

export function readCategories(root: Element, given?: ChipsOptions): string[] {
  return readChips(root, recordOf(given).key ?? 'categories', given);
}

export function toggleChip(
  chip: Element,
  given?: WidgetOptions,
): { key: string; value: string; on: boolean } {
  const prefix = prefixOf(given);
  // `aria-pressed` is the state that `readChips` relies on; the class `on` just follows it.
  const on = chip.getAttribute('aria-pressed') !== 'true';
  chip.setAttribute('aria-pressed', String(on));
  chip.classList.toggle('on', on);
  return {
    key: chip.getAttribute(`data-${prefix}-multi`) ?? '',
    value: chip.getAttribute(`data-${prefix}-value`) ?? '',
    on,
  };
}
