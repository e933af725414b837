/*
 * Tests the shop form's controls through the `shopFields` object, as a host would use them. Each
 * test puts markup into a fresh form with `show`, acts on it through the click and change handlers
 * or by events, and checks what the read functions return. The clock is fixed, since the time zone
 * summary depends on the current time.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import '#modules/kit/frame/testing/installed-libraries';
import { findIn } from '#modules/kit/testing/controls';
import { shopFields } from './shop-fields';

let form: HTMLElement;
beforeEach(() => {
  // 18:00 UTC in January is 7:00 PM in Berlin, at the winter offset of UTC+01:00. The summary
  // expected below relies on both.
  vi.useFakeTimers({ now: Date.UTC(2027, 0, 15, 18) });
  form = document.body.appendChild(document.createElement('form'));
});
afterEach(() => {
  vi.useRealTimers();
  form.remove();
});

function show(markup: string): void {
  // Replaces the earlier content, so a test can call this repeatedly without leftovers.
  form.innerHTML = markup;
  // Browsers select these options themselves; happy-dom doesn't do it reliably.
  for (const option of form.querySelectorAll<HTMLOptionElement>('option[selected]')) option.selected = true;
}

const find = <Found extends HTMLElement>(selector: string) => findIn<Found>(form, selector);

/**
 * Setting a value from a script fires no event, so one is sent by hand. It bubbles like a real
 * one, to reach listeners further up.
 */
function choose(field: HTMLInputElement | HTMLSelectElement, value: string | boolean): void {
  if (typeof value === 'string') field.value = value;
  else (field as HTMLInputElement).checked = value;
  field.dispatchEvent(new Event('change', { bubbles: true }));
}

test('a saved value that is no longer offered stays listed until it is deselected', () => {
  const options = [{ value: 'chess', label: 'Chess' }];
  // The duplicate must yield a single chip and the empty value none. The angle brackets check that
  // the value survives being written into markup.
  show(shopFields.chipsPicker('games', options, ['Tric-trac <1820>', 'Tric-trac <1820>', '']));
  expect(shopFields.readGames(form)).toEqual(['Tric-trac <1820>']);

  // Clicking each chip once turns "chess" on and the saved value off.
  for (const chip of form.querySelectorAll('button')) expect(shopFields.handleClick(chip)).toBe(true);
  expect(shopFields.readGames(form)).toEqual(['chess']);
  expect(shopFields.handleClick(form)).toBe(false);
});

test('controls with different prefixes do not affect each other', () => {
  show(shopFields.categoriesPicker(['rpgs'], { prefix: 'wiz' }));
  expect(shopFields.readCategories(form)).toEqual([]);
  expect(shopFields.readCategories(form, { prefix: 'wiz' })).toEqual(['rpgs']);
  show(shopFields.categoriesPicker(['rpgs'], { prefix: 'Shop' }));
  // The two prefixes differ, yet the control must be found, so both have to resolve to the same
  // one.
  expect(shopFields.readCategories(form, { prefix: 'longerthansixteen' })).toEqual(['rpgs']);
});

describe('opening hours', () => {
  // Reads the page again at each call, so it shows the state after the latest action.
  const monday = () => shopFields.readHours(form).mon;

  test.each([
    ['17:00', '18:00', '21:00'],
    ['20:30', '20:30', '21:00'],
    ['22:00', '22:00', '23:59'],
    ['', '18:00', '21:00'],
  ])('after closing at "%s", added hours start at %s and end at %s', (close, open, end) => {
    show(shopFields.hoursGrid({ mon: [{ open: '09:00', close }] }));
    shopFields.handleClick(find('[data-shf-add=mon]'));
    expect(monday()).toEqual([
      { open: '09:00', close },
      { open, close: end },
    ]);
  });

  test('allow the maximum number of ranges per day that the host sets, and at least one', () => {
    const range = { open: '10:00', close: '11:00' };
    show(shopFields.hoursGrid({ mon: [range, range, range] }, { maxRanges: 2 }));
    // Three ranges were given, but only two are drawn. The add button is hidden then, and calling
    // `addRange` directly must change nothing, too.
    expect(monday()).toHaveLength(2);
    expect(find('[data-shf-add=mon]').hidden).toBe(true);
    expect(shopFields.addRange(find('[data-shf-add=mon]'))).toBe('');

    // Only the second range has a remove button, so this is the one that goes. One of two ranges
    // is left, and adding is possible again.
    shopFields.handleClick(find('[data-shf-remove=mon]'));
    expect(monday()).toEqual([range]);
    expect(find('[data-shf-add=mon]').hidden).toBe(false);
  });

  test('start with the default hours when a day is reopened', () => {
    const range = { open: '10:00', close: '11:00' };
    show(shopFields.hoursGrid({ mon: [range, range] }));
    const closed = find<HTMLInputElement>('[data-shf-closed=mon]');
    // The handler expects a box that has already changed, as in a real change event.
    closed.checked = true;
    expect(shopFields.handleChange(closed)).toBe(true);
    expect(monday()).toEqual([]);
    expect(find('[data-shf-day=mon] [data-shf-times]').hidden).toBe(true);

    closed.checked = false;
    shopFields.handleChange(closed);
    expect(monday()).toEqual([{ open: '09:00', close: '17:00' }]);
  });
});

describe('the time zone', () => {
  const country = () => find<HTMLSelectElement>('[data-shf-key=tz-country]');
  const zone = () => find<HTMLSelectElement>('[data-shf-key=timezone]');
  const summary = () => find('[data-shf-tz-summary]').textContent;

  // An old alias is replaced by its current name, and an unknown zone is kept under "UTC". The
  // country only provides a zone if none was saved: Chicago wins over "GB".
  test.each([
    ['US/Eastern', {}, 'US', 'America/New_York'],
    ['Mars/Olympus', {}, 'UTC', 'Mars/Olympus'],
    ['', {}, '', ''],
    ['', { country: 'GB' }, 'GB', 'Europe/London'],
    ['America/Chicago', { country: 'GB' }, 'US', 'America/Chicago'],
  ])('saved as "%s" with %o shows %s, %s', (saved, options, wantedCountry, wantedZone) => {
    show(shopFields.timezoneSelect(saved, options));
    expect(shopFields.readTimezoneCountry(form)).toBe(wantedCountry);
    expect(shopFields.readTimezone(form)).toBe(wantedZone);
  });

  test('follows a change of country even if the host does not call handleChange', () => {
    show(shopFields.timezoneSelect('America/Chicago', { id: 'zone' }));
    // Only the event is sent and `handleChange` isn't called, so the control has to react by
    // itself.
    choose(country(), 'DE');
    expect(zone().value).toBe('Europe/Berlin');
    expect(summary()).toMatch(/UTC\+01:00 now · UTC\+02:00 in summer · 7:00 PM there$/);
    choose(country(), '');
    expect([zone().value, zone().textContent, summary()]).toEqual(['', 'No time zone set', '']);
  });
});
