/*
 * Tests the rules page as a whole, from the address through loading to the rendered sections, with
 * a fake service in place of the server. Each test sets the answers of the service first, then
 * opens an address in a `MemoryRouter`, and then works the page through its buttons and its search
 * field. Scrolling and the clipboard are replaced by mocks that record the calls.
 */
import { act } from 'react';
import { MemoryRouter, type NavigateFunction, useNavigate } from 'react-router';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { RulesDocument } from '#shared/api/rules';
import { press } from '../../core/testing/controls';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { useRulesPanelStore } from './panel/rules-panel-store';
import { RulesPage } from './rules-page';

/**
 * The title also appears in the search text and the body, so a search for it matches the section
 * and leaves a mark in the body.
 */
const section = (id: string, title: string, more: object = {}) => ({
  id,
  title,
  depth: 0,
  chapterId: 'start',
  searchText: `All about ${title}`,
  bodyHtml: `<p>All about <b>${title}</b>.</p>`,
  ...more,
});

/**
 * The two Damage sections meet on the same date: the old one ends when its successor begins. Three
 * of the four sections are therefore in force, which is the number the tests expect.
 */
const BOOK: RulesDocument = {
  schema: 2,
  name: 'Magic',
  version: '3',
  meta: { tagline: 'Spells for two' },
  heroIndex: { first: 'vampire-lord' },
  chapters: [
    { id: 'start', title: 'Getting started', tone: 'cyan' },
    { id: 'combat', title: 'Combat' },
  ],
  sections: [
    section('hands', 'Hands'),
    section('mulligan', 'Mulligans', { depth: 1, parentId: 'hands' }),
    section('old-damage', 'Damage', { chapterId: 'combat', activeUntil: '2020-01-01' }),
    section('damage', 'Damage', { chapterId: 'combat', supersedes: 'old-damage', activeFrom: '2020-01-01' }),
  ],
};

/**
 * The mocks are shared by the tests of this file, so their calls are cleared before each one.
 * Otherwise a scroll in an earlier test could satisfy a later expectation.
 */
const scrolledTo = vi.fn();
const writeText = vi.fn(async (_text: string) => {});

beforeEach(() => {
  vi.clearAllMocks();
  vi.spyOn(Element.prototype, 'scrollIntoView').mockImplementation(() => {});
  // The functions in `scroll-area.ts` move an area through `scrollTo`, so this is where their
  // calls are recorded.
  vi.spyOn(Element.prototype, 'scrollTo').mockImplementation(scrolledTo);
  vi.stubGlobal('navigator', { clipboard: { writeText } });
});

afterEach(() => vi.restoreAllMocks());

/**
 * Set by `Navigation` while it renders, so it can be used only after `open`. It lets a test follow
 * a link inside the router without clicking on one.
 */
let navigate: NavigateFunction;

function Navigation() {
  navigate = useNavigate();
  return null;
}

async function open(address: string) {
  const drawn = render(
    <MemoryRouter initialEntries={[address]}>
      <Navigation />
      <RulesPage />
    </MemoryRouter>,
  );
  // Gives the answer of the fake service time to arrive and be rendered before the test looks at
  // the page.
  await act(async () => {});
  return drawn;
}

async function search(query: string) {
  const field = document.querySelector<HTMLInputElement>('input[type="search"]');
  await act(async () => {
    // React keeps track of the value it last saw through a setter on the field itself. Calling the
    // prototype's setter goes round that, so React notices a difference when the input event
    // arrives and calls `onChange`.
    Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set?.call(field, query);
    field?.dispatchEvent(new Event('input', { bubbles: true }));
  });
}

const page = () => document.querySelector('.qlmr-page');
/**
 * Gives the ids in document order, so the expectations check the order of the sections too.
 */
const shownSections = () => [...document.querySelectorAll('section[id]')].map(({ id }) => id);
const activeEntry = () => document.querySelector('.qlmr-rules-toc [aria-current]')?.textContent;

test('the site with the rules of Dice Throne is open until another game is selected', async () => {
  fakeService({ 'GET /api/rules/MTG': BOOK });
  // "chess" isn't accepted as a game of this page, so the page falls back to the game with the
  // rules site and opens the panel.
  await open('/rules?game=chess');
  const isOpen = () => useRulesPanelStore.getState().isOpen;
  expect(page()?.textContent).toContain('Dice Throne rules are on Scrollwick');
  expect(isOpen()).toBe(true);
  await press('Magic');
  // Selecting another game runs the cleanup of the page's effect, which closes the panel.
  expect(isOpen()).toBe(false);
  // The heading uses the name in the rulebook, "Magic", and not the longer name from the list of
  // games.
  expect(page()?.querySelector('h1')?.textContent).toBe('Magic RULES');
  expect(page()?.textContent).toContain('Official rulebook, version 3.');
});

test('a search shows only the matching sections, and clearing it keeps the position', async () => {
  fakeService({ 'GET /api/rules/MTG': BOOK });
  await open('/rules?game=MTG');
  expect(shownSections()).toEqual(['hands', 'mulligan', 'damage']);
  expect(page()?.textContent).toContain('Spells for two');

  await search('mull');
  expect(shownSections()).toEqual(['mulligan']);
  expect(page()?.textContent).toContain('1 section found');
  expect(page()?.textContent).not.toContain('Spells for two');
  expect(page()?.textContent).not.toContain('Vampire Lord');
  // The mark keeps the capital letter of the text although the query is in lower case. The heading
  // isn't marked, so there is one mark.
  expect([...document.querySelectorAll('mark')].map(({ textContent }) => textContent)).toEqual(['Mull']);
  const entries = [...document.querySelectorAll<HTMLButtonElement>('.qlmr-rules-toc li button')];
  // The table of contents still lists all sections in force during a search, with those that don't
  // match disabled.
  expect(entries.map((entry) => [entry.textContent, entry.disabled])).toEqual([
    ['Hands', true],
    ['Mulligans', false],
    ['Damage', true],
  ]);

  await press('Mulligans');
  await press('Clear search');
  expect(shownSections()).toHaveLength(3);
  expect(scrolledTo).toHaveBeenCalled();
  // Clearing the search closes the chapters it had opened, so they are expanded to bring the
  // active entry back into the document.
  await press('Expand menu');
  expect(activeEntry()).toBe('Mulligans');
});

test('a search without matches can be cleared, and spaces alone match everything', async () => {
  fakeService({ 'GET /api/rules/MTG': BOOK });
  await open('/rules?game=MTG');
  // Spaces match all three sections, but they still count as a search: the number of matches
  // appears and the introduction is hidden.
  await search('  ');
  expect(page()?.textContent).toContain('3 sections found');
  expect(page()?.textContent).not.toContain('Spells for two');
  // Only a blank query is treated specially. Other queries keep their spaces, so the message
  // quotes the leading one.
  await search(' Chess?');
  expect(page()?.textContent).toContain('No rules match " Chess?"');
  await press('Clear search');
  expect(page()?.textContent).toContain('Spells for two');
});

test('a link to a replaced section opens its successor, and links clear the search', async () => {
  fakeService({ 'GET /api/rules/MTG': BOOK });
  await open('/rules?game=MTG&section=old-damage');
  await press('Expand menu');
  // Both versions have this title, but the old one isn't in force and has no entry, so the match
  // shows that the link was redirected.
  expect(activeEntry()).toBe('Damage');

  // "Hands" doesn't match this search. The link has to clear it, or the section it leads to would
  // stay hidden.
  await search('mull');
  await act(async () => navigate('/rules?game=MTG&section=hands'));
  expect(shownSections()).toHaveLength(3);
  expect(activeEntry()).toBe('Hands');
});

test('clicking on the heading of a section copies a link to it', async () => {
  fakeService({ 'GET /api/rules/MTG': BOOK });
  await open('/rules?game=MTG');
  const heading = document.querySelector<HTMLElement>('#mulligan a');
  await act(async () => heading?.click());
  // The copied text must be a full address, because `new URL` is called without a base. Its hash
  // has to equal the heading's own href.
  const { hash } = new URL(writeText.mock.lastCall?.[0] ?? '');
  expect(hash).toBe('#/rules?game=MTG&section=mulligan');
  expect(hash).toBe(heading?.getAttribute('href'));
});

// The last case loads successfully, but its one section begins in the distant future. It gets the
// same notice as a rulebook that doesn't exist.
test.each([
  [refusal(404), 'No rules document for Magic: The Gathering yet.'],
  [refusal(401), 'Sign in to read the rules.'],
  [{ ...BOOK, sections: [section('later', 'Later', { activeFrom: '9999-01-01' })] }, 'No rules document for'],
])('if there are no rules, the page says why', async (answer, text) => {
  fakeService({ 'GET /api/rules/MTG': answer });
  await open('/rules?game=MTG');
  expect(page()?.textContent).toContain(text);
});

test('rules that failed to load can be loaded again', async () => {
  // The service knows no answer for the request, so the load fails.
  fakeService({});
  await open('/rules?game=MTG');
  expect(page()?.textContent).toContain('Could not load the rules.');
  // The new answer has to be in place before the button is pressed. Reloading raises the counter
  // in `useRulebook`, so the key changes from "MTG 1" to "MTG 2" and the rules are requested
  // again.
  fakeService({ 'GET /api/rules/MTG': BOOK });
  await press('Try again');
  expect(shownSections()).toHaveLength(3);
});
