/*
 * Lets the "N" key open the post composer. A flag kept per visit ensures that repeated calls add a
 * single listener, which is removed through the frame's listeners.
 */
import { kept } from '#modules/kit/frame/kept';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { composer, openComposer } from './composer';

/** Narrower windows are assumed to be devices without a keyboard. */
const ROOM_PX = 760;

const followed = kept((_: StoreVisit) => ({ isOn: false }));

/** Opens the composer when "N" is pressed outside of text fields. */
export function followShortcut(visit: StoreVisit): void {
  const own = followed(visit);
  if (own.isOn || visit.surface === 'mobile') return;
  own.isOn = true;
  const press = (event: KeyboardEvent) => {
    // Combinations such as Ctrl+N keep their usual meaning. Shift is allowed.
    const isOther = event.ctrlKey || event.metaKey || event.altKey || event.key.toLowerCase() !== 'n';
    if (isOther || innerWidth < ROOM_PX || composer(visit).isOpen || isTyping(event.target)) return;
    // An open dialog keeps the key from opening the composer behind it.
    if (document.querySelector('dialog[open]')) return;
    // Stops the "n" from also being typed into the form.
    event.preventDefault();
    openComposer(visit);
    visit.frame.redraw();
  };
  document.addEventListener('keydown', press);
  visit.frame.listeners.add(() => document.removeEventListener('keydown', press));
}

function isTyping(target: EventTarget | null): boolean {
  return (
    target instanceof HTMLElement &&
    (target.isContentEditable || target.matches('input, textarea, select, [contenteditable]'))
  );
}
