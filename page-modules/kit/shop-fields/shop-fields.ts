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

/** Call for every click in the form. Returns whether the click has changed one of these controls. */
function handleClick(clicked: Element | null, given?: WidgetOptions): boolean {
  const prefix = prefixOf(given);
  const kinds = Object.entries(BUTTONS);
  const button = clicked?.closest(kinds.map(([kind]) => `[data-${prefix}-${kind}]`).join(', '));
  const [, press] = kinds.find(([kind]) => button?.hasAttribute(`data-${prefix}-${kind}`)) ?? [];
  if (!button || !press) return false;
  press(button, given);
  return true;
}

/** Call for every `change` event in the form. Returns whether a day was closed or reopened. */
function handleChange(changed: Element | null, given?: WidgetOptions): boolean {
  if (!changed) return false;
  followZone(changed, given);
  if (!(changed instanceof HTMLInputElement) || !changed.hasAttribute(`data-${prefixOf(given)}-closed`)) {
    return false;
  }
  toggleClosed(changed, given);
  return true;
}

/** Updates the time zones after a change of country, also for hosts that don't call `handleChange`. */
function followZonesOfPage({ target }: Event): void {
  if (!(target instanceof Element)) return;
  for (const name of target.getAttributeNames()) {
    const [, prefix] = /^data-([a-z][a-z0-9]*)-key$/.exec(name) ?? [];
    if (prefix) followZone(target, { prefix });
  }
}

/**
 * The controls of a shop's profile form. Their state is in the markup; the host reads it with the `read…` functions
 * when it saves the form.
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

// Capture the event, to update the zones before the form's own listeners read them.
document.addEventListener('change', followZonesOfPage, true);

declare module '#modules/kit/frame/libraries' {
  interface Libraries {
    shopFields: typeof shopFields;
  }
}
