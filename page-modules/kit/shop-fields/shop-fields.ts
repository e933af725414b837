import {
  categoriesPicker,
  chipsPicker,
  gamesPicker,
  readCategories,
  readChips,
  readGames,
  toggleChip,
} from './chips';
import { addRange, hoursGrid, readHours, removeRange, toggleClosed } from './hours-grid';
import { prefixOf, type WidgetOptions } from './widget';
import { followZone, readTimezone, readTimezoneCountry, timeZones, timezoneSelect } from './zone-field';
import './shop-fields.css';

const BUTTONS = { multi: toggleChip, add: addRange, remove: removeRange };

/** To be told of the clicks in a form. Answers whether one was for a widget, which then has changed. */
function handleClick(clicked: Element | null, given?: WidgetOptions): boolean {
  const prefix = prefixOf(given);
  const kinds = Object.entries(BUTTONS);
  const button = clicked?.closest(kinds.map(([kind]) => `[data-${prefix}-${kind}]`).join(', '));
  const [, press] = kinds.find(([kind]) => button?.hasAttribute(`data-${prefix}-${kind}`)) ?? [];
  if (!button || !press) return false;
  press(button, given);
  return true;
}

/** To be told of the changes in a form. Answers whether a day was closed or opened. */
function handleChange(changed: Element | null, given?: WidgetOptions): boolean {
  if (!changed) return false;
  followZone(changed, given);
  if (!(changed instanceof HTMLInputElement) || !changed.hasAttribute(`data-${prefixOf(given)}-closed`)) {
    return false;
  }
  toggleClosed(changed, given);
  return true;
}

/** Time zones follow their country in forms too whose host passes on no changes. */
function followZonesOfPage({ target }: Event): void {
  if (!(target instanceof Element)) return;
  for (const name of target.getAttributeNames()) {
    const [, prefix] = /^data-([a-z][a-z0-9]*)-key$/.exec(name) ?? [];
    if (prefix) followZone(target, { prefix });
  }
}

/**
 * The controls of a shop's profile. Each keeps all that was entered in its own markup, where the host's form reads it
 * when it is saved.
 */
export const shopFields = {
  timeZones,
  chipsPicker,
  gamesPicker,
  categoriesPicker,
  hoursGrid,
  timezoneSelect,
  readChips,
  readGames,
  readCategories,
  readHours,
  readTimezone,
  readTimezoneCountry,
  toggleChip,
  toggleClosed,
  addRange,
  removeRange,
  handleClick,
  handleChange,
};

// Before any form reads what has changed.
document.addEventListener('change', followZonesOfPage, true);

declare module '#modules/kit/frame/libraries' {
  interface Libraries {
    shopFields: typeof shopFields;
  }
}
