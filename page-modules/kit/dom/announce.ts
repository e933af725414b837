/** Says something to those who listen to the page instead of looking at it. */
export function announce(text: string): void {
  const region = document.querySelector('[data-announcer]') ?? newRegion();
  // What it said before would not be said again.
  region.textContent = '';
  setTimeout(() => {
    region.textContent = text;
  }, 0);
}

/** It is heard only when it was there before its text. */
function newRegion(): Element {
  const region = document.createElement('p');
  region.className = 'qlmr-unseen';
  region.dataset.announcer = '';
  region.setAttribute('aria-live', 'polite');
  document.body.append(region);
  return region;
}

/** What follows answers whether the page has told those who listen something by itself since, as by a toast. */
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
