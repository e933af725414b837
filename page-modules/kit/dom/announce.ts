/** Has screen readers read out a text. */
export function announce(text: string): void {
  const region = document.querySelector('[data-announcer]') ?? newRegion();
  // Empty the region first: screen readers stay silent if its text doesn't change.
  region.textContent = '';
  setTimeout(() => {
    region.textContent = text;
  }, 0);
}

/** Screen readers only announce changes of a live region that was already in the page. */
function newRegion(): Element {
  const region = document.createElement('p');
  region.className = 'qlmr-unseen';
  region.dataset.announcer = '';
  region.setAttribute('aria-live', 'polite');
  document.body.append(region);
  return region;
}

/** Returns a function that tells whether a status or alert has appeared in the page since, such as a toast. */
export function listenToPage(): () => boolean {
  const before = toldInPage();
  return () => {
    const now = toldInPage();
    return now.length > before.length || now.some((text) => !before.includes(text));
  };
}

function toldInPage(): string[] {
  const places = [...document.querySelectorAll('[role="status"], [role="alert"]')];
  return places.map(({ textContent }) => textContent).filter(Boolean);
}
