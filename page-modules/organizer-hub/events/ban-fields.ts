/*
 * Lets the organizer ban heroes and cards in the event form. The bans are part of the draft, while
 * the search texts and the loaded lists belong to the editor state, where null means not loaded
 * and "failed" means no usable answer. The hero list has its own loader; the card list is fetched
 * from the search field's handler. Each action first goes through `draftAt`, which takes the
 * form's current values into the draft before the ban is changed.
 */
import { broughtBy } from '#modules/kit/frame/host-api';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { searchField } from '#modules/kit/pieces/fields';
import { panel } from '#modules/kit/pieces/panel';
import type { ShopVisit } from '#modules/organizer-hub/hub';
import { CardList, HeroNames } from '#shared/api/encyclopedia';
import { toggleInList } from '#shared/lib/lists';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { matchesQuery } from '#shared/lib/search';
import { draftAt } from './draft-fields';
import { editor } from './edited-event';
import type { EventDraft } from './event-draft';
import { isDiceThroneGame } from './event-games';

/**
 * Limits the results drawn for one search; a longer list has to be narrowed by typing more.
 */
const CARDS_SHOWN = 12;

const on = pageEvents<ShopVisit>()({
  actions: {
    'ev-hero'({ slug }: { slug: string }, visit, control) {
      const draft = draftAt(visit, control);
      if (draft) draft.bannedHeroes = toggleInList(draft.bannedHeroes, slug);
    },
    'ev-card-add'({ id, name }: { id: string; name: string }, visit, control) {
      const draft = draftAt(visit, control);
      // A card that is already banned isn't added again. Without a draft the test passes as well,
      // but the push is then skipped by its own `?.`.
      if (!draft?.bannedCards.some((card) => card.id === id)) draft?.bannedCards.push({ id, name });
    },
    'ev-card-remove'({ id }: { id: string }, visit, control) {
      const draft = draftAt(visit, control);
      if (draft) draft.bannedCards = draft.bannedCards.filter((card) => card.id !== id);
    },
  },
  inputs: {
    'hero-q'({ value }, visit) {
      editor(visit).heroSearch = value;
    },
    'card-q'({ value }, visit) {
      // Stored first, because `loadCards` reads the text from the editor to decide whether to
      // fetch.
      editor(visit).cardSearch = value;
      void loadCards(visit);
    },
  },
});

export const banFieldEvents = on;

export async function loadHeroes(visit: ShopVisit): Promise<void> {
  const answer = await visit.frame.ask(visit.host.api('GET', '/encyclopedia/names'), 'heroes');
  // An answer without usable names becomes "failed", which `drawHeroes` tells apart from null.
  // With no answer at all the earlier value stays.
  if (answer) editor(visit).heroes = broughtBy(answer, HeroNames)?.names ?? 'failed';
}

/** Loads the list of cards when the user first searches it, because it is long. It only has cards of Dice Throne. */
async function loadCards(visit: ShopVisit): Promise<void> {
  const own = editor(visit);
  if (own.hasAskedForCards || own.cardSearch.trim() === '' || !isDiceThroneGame(own.draft?.game ?? ''))
    return;
  // Set before the wait, so that further keystrokes don't send a second request while the first is
  // running. It isn't cleared after a failure here, so typing on doesn't try again.
  own.hasAskedForCards = true;
  const answer = await visit.frame.ask(visit.host.api('GET', '/encyclopedia/cards'), 'cards');
  if (answer) own.cards = broughtBy(answer, CardList)?.cards ?? 'failed';
}

export function drawBans(visit: ShopVisit, draft: EventDraft): Markup {
  return panel(
    { title: 'Bans', key: 'bans' },
    html`
      <div class="qlmr-oh-bans">
        ${isDiceThroneGame(draft.game) && drawHeroes(visit, draft)}
        <div class="qlmr-oh-stack" data-key="cards">
          <h3>Banned cards</h3>
          ${searchField({
            name: 'cardSearch',
            label: 'Search all cards',
            value: editor(visit).cardSearch,
            control: { placeholder: 'Search all cards' },
            on: on.input('card-q'),
          })}
          <div data-role="card-results">${drawFoundCards(visit, draft)}</div>
          <div class="qlmr-oh-chips" data-role="card-chips">${drawBannedCards(draft)}</div>
        </div>
      </div>`,
  );
}

function drawHeroes(visit: ShopVisit, { bannedHeroes }: EventDraft): Markup {
  const { heroes, heroSearch } = editor(visit);
  // While the list is loading or has failed, no hero counts as known, so banned heroes are still
  // listed below by their slug.
  const known = Array.isArray(heroes) ? heroes : [];
  // Name and slug are searched as one text, so either can match.
  const found = known.filter(({ slug, name }) => matchesQuery(`${name} ${slug}`, heroSearch));
  // Also list banned heroes that are missing in `heroes`, so that the ban can be lifted.
  const others = bannedHeroes.filter((slug) => !known.some((hero) => hero.slug === slug));
  // The added heroes ignore the search: if "monk" is known and "old-hero" is a banned slug missing
  // from the list, a search that matches nothing still shows "old-hero". A known banned hero can
  // be hidden by the search, but the count above the chips includes it.
  const chips = [...found, ...others.map((slug) => ({ slug, name: slug }))];
  // Appears only when there are no chips, so banned heroes shown by slug take its place during
  // loading.
  const nothing =
    heroes === null
      ? 'Loading heroes…'
      : heroes === 'failed'
        ? 'The hero list is unavailable.'
        : 'No heroes found.';
  return html`
    <div class="qlmr-oh-stack" data-key="heroes">
      <h3>Banned heroes</h3>
      ${searchField({ name: 'heroSearch', label: 'Search heroes', value: heroSearch, control: { placeholder: 'Search heroes' }, on: on.input('hero-q') })}
      <p class="qlmr-oh-note">Banned: ${bannedHeroes.length}</p>
      <div class="qlmr-oh-chips qlmr-oh-bans__heroes" data-role="heroes">
        ${chips.map(({ slug, name }) => {
          const isBanned = attributes({
            'aria-pressed': String(bannedHeroes.includes(slug)),
            'data-key': slug,
          });
          return button(name || slug, {
            size: 'sm',
            on: html`${on.action('ev-hero', { slug })}${isBanned}`,
          });
        })}
        ${chips.length === 0 && html`<p class="qlmr-oh-note">${nothing}</p>`}
      </div>
    </div>`;
}

function drawFoundCards(visit: ShopVisit, { game, bannedCards }: EventDraft): Markup {
  const { cardSearch, ...own } = editor(visit);
  // Other games get an empty list instead of null, as `loadCards` fetches nothing for them and
  // "Loading cards…" would stay for good.
  const cards = isDiceThroneGame(game) ? own.cards : [];
  const say = (text: string) => html`<p class="qlmr-oh-note" data-key="note">${text}</p>`;
  // Has to come before the null check: the cards are null until the first search, and an untouched
  // field would otherwise claim to be loading.
  if (cardSearch.trim() === '') return say('Type to search cards.');
  if (cards === null) return say('Loading cards…');
  if (cards === 'failed') return say('The card list is unavailable.');
  const found = cards.filter(({ name, characterName }) =>
    matchesQuery(`${name} ${characterName}`, cardSearch),
  );
  if (found.length === 0) return say('No cards found.');
  // Banned cards stay in the results, disabled and marked "banned", and count towards the limit:
  // with 30 matches the first 12 are drawn, banned or not.
  return html`
    <div class="qlmr-oh-bans__cards" data-key="found">
      ${found.slice(0, CARDS_SHOWN).map(({ id, name, characterName, description }) => {
        const isBanned = bannedCards.some((card) => card.id === id);
        const details = [characterName, isBanned && 'banned', description].filter(Boolean).join(' · ');
        return html`
          <button type="button" class="qlmr-oh-bans__card"${attributes({ 'data-key': id, disabled: isBanned })}${on.action('ev-card-add', { id, name })}>
            <b>${name}</b> <span>${details}</span>
          </button>`;
      })}
    </div>`;
}

function drawBannedCards({ bannedCards }: EventDraft): Markup | Markup[] {
  if (bannedCards.length === 0) return html`<p class="qlmr-oh-note">No cards banned yet.</p>`;
  // The id is sent with the action, since names needn't be unique; the name serves as text and
  // tooltip.
  return bannedCards.map(({ id, name }) =>
    button(`${name} ×`, {
      size: 'sm',
      title: `Allow ${name}`,
      on: html`${on.action('ev-card-remove', { id })}${attributes({ 'data-key': id })}`,
    }),
  );
}
