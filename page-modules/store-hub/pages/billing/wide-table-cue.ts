/*
 * Watches a page for tables wider than their wrapper and keeps a scroll hint directly above each
 * of them. The check runs at the start, after elements are added or removed, and when the window
 * is resized.
 */
import type { PageFrame } from '#modules/kit/frame/page-frame';

/** The element that the organizers' hub draws around wide tables. */
const WRAPPER = '.qlmr-oh-atablewrap';
const CUE = 'qlmr-sh-sp-cue';

/** Adds a hint above each table that has to be scrolled horizontally. */
export function cueWideTables({ root, listeners }: PageFrame, isWanted: () => boolean): void {
  const sync = () => {
    if (!isWanted()) return;
    for (const wrapper of root.querySelectorAll(WRAPPER)) {
      wrapper.classList.toggle('qlmr-sh-sp-over', wrapper.scrollWidth > wrapper.clientWidth);
    }
    for (const cue of root.querySelectorAll(`.${CUE}`)) {
      // A hint is valid only directly before a wrapper that overflows. This removes it if the
      // table now fits or has been replaced.
      if (!cue.nextElementSibling?.matches('.qlmr-sh-sp-over')) cue.remove();
    }
    for (const wrapper of root.querySelectorAll('.qlmr-sh-sp-over')) {
      // Besides preventing a second hint, this ends the cycle: adding a hint triggers the
      // observer, whose next run then finds nothing to add.
      if (wrapper.previousElementSibling?.classList.contains(CUE)) continue;
      const cue = document.createElement('p');
      cue.className = CUE;
      cue.textContent = 'Scroll →';
      wrapper.before(cue);
    }
  };
  const observer = new MutationObserver(sync);
  // Attributes aren't observed, so toggling the class above doesn't trigger another run.
  observer.observe(root, { childList: true, subtree: true });
  window.addEventListener('resize', sync);
  // The window outlives the page, so its listener has to be removed along with the observer.
  listeners.add(() => {
    observer.disconnect();
    window.removeEventListener('resize', sync);
  });
  sync();
}
