/*
 * Edits which heroes, cards and card rules are banned from a tournament, for both the wizard and
 * the Format tab. The owner supplies a `BanEditor`; the handlers write the search texts straight
 * into its `search` object but change the ban list only through its `change` function. Drawing
 * reads both and shows search results next to removable chips of what is banned. Heroes are
 * filtered from the console's roster, while cards are looked up by the service once typing pauses.
 * The two places share handlers and differ only in the names of their controls, taken from
 * `NAMES`.
 */
import { attempt, broughtBy } from '#modules/kit/frame/host-api';
import { library } from '#modules/kit/frame/libraries';
import { pageEvents } from '#modules/kit/frame/page-events';
import type { PageFrame } from '#modules/kit/frame/page-frame';
import { button } from '#modules/kit/pieces/button';
import { searchField } from '#modules/kit/pieces/fields';
import { removableChips } from '#modules/tournament-console/chips';
import { choices } from '#modules/tournament-console/choice';
import type { Console } from '#modules/tournament-console/console';
import { heroName, loadHeroRoster } from '#modules/tournament-console/heroes';
import { FoundBanCards } from '#shared/api/encyclopedia';
import type { BanList } from '#shared/api/tournaments';
import type { GameType } from '#shared/games/game-types';
import { differenceLists, unionLists } from '#shared/lib/lists';
import { html, type Markup } from '#shared/lib/markup';
import { ownValue } from '#shared/lib/records';
import { matchesQuery } from '#shared/lib/search';
import { cutText } from '#shared/lib/texts';
import type { CardRule } from '#shared/tournament/formats/card-rules';
import './ban-list.css';
import { cardRuleNames } from '#modules/tournament-console/host-choices';

/** The ban list editor, shared by the wizard ('builder') and the Format tab ('format'). */
export interface BanEditor {
  readonly console: Console;
  readonly frame: PageFrame;
  /** Where the editor is shown. Part of the names of its controls, which scripts of the host use. */
  readonly place: 'builder' | 'format';
  gameType: GameType;
  banList: BanList;
  /**
   * Changed in place by the handlers, so the owner must keep the same object for as long as the
   * editor is shown.
   */
  search: BanSearch;
  /** Applies `edit` to the latest list. */
  change(edit: (banList: BanList) => BanList): void;
}

/** State of the searches for heroes and cards to ban. */
export interface BanSearch {
  heroQuery: string;
  cardQuery: string;
  /**
   * Results of the last card search; they stay while the next one is awaited.
   */
  cardResults: FoundBanCards['cards'];
}

/**
 * Makes a new object each time, because the handlers modify it and two editors must not share one.
 */
export const newBanSearch = (): BanSearch => ({ heroQuery: '', cardQuery: '', cardResults: [] });

/**
 * Applied after filtering, so heroes that are already banned don't take up places.
 */
const HEROES_SHOWN = 8;
const CARD_NAME_MAX = 60;

/**
 * A rule of the host that is missing here is shown by its raw name.
 */
export const BAN_RULE_LABELS: Readonly<Record<CardRule, string>> = {
  no_promo: 'No Promo cards',
  no_mythic: 'No Mythic cards',
  no_buh_bye: '“Buh, Bye!” removed',
  no_duplicates: 'No duplicate cards',
  standard_only: 'Standard cards only',
};

const banHero = ({ slug }: { slug: string }, { change, search }: BanEditor) => {
  // An empty query closes the list of found heroes.
  search.heroQuery = '';
  change((list) => withBans(list, 'characters', [slug]));
};
const allowHero = ({ slug }: { slug: string }, { change }: BanEditor) =>
  change((list) => withoutBan(list, 'characters', slug));
/**
 * A found card and typed text take the same path through `banCard`, so both are trimmed, shortened
 * and checked for emptiness.
 */
const banFound = ({ name }: { name: string }, editor: BanEditor) => banCard(editor, name);
const banTyped = (_: object, editor: BanEditor) => banCard(editor, editor.search.cardQuery);
const allowCard = ({ name }: { name: string }, { change }: BanEditor) =>
  change((list) => withoutBan(list, 'cards', name));
/**
 * Turning a rule on also bans the cards it covers, in one edit. Turning it off removes only the
 * rule: its cards stay in the list as ordinary bans, each with a chip to remove it. Whether the
 * rule is on is read inside the edit, so it is judged by the latest list.
 */
const toggleRule = ({ rule }: { rule: string }, { change }: BanEditor) =>
  change((list) =>
    list.rules.includes(rule)
      ? withoutBan(list, 'rules', rule)
      : withBans(withBans(list, 'rules', [rule]), 'cards', cardsBannedBy(rule)),
  );

/**
 * Each handler is registered under two names, one for each place. The names must match what the
 * drawing builds from `NAMES`, such as "format-ban" + "-hero-add".
 */
const on = pageEvents<BanEditor>()({
  actions: {
    'builder-hero-add': banHero,
    'builder-hero-remove': allowHero,
    'builder-card-add': banFound,
    'builder-card-add-custom': banTyped,
    'builder-card-remove': allowCard,
    'builder-rule-toggle': toggleRule,
    'format-ban-hero-add': banHero,
    'format-ban-hero-remove': allowHero,
    'format-ban-card-add': banFound,
    'format-ban-card-add-custom': banTyped,
    'format-ban-card-remove': allowCard,
    'format-ban-rule-toggle': toggleRule,
  },
  inputs: {
    'hero-search'({ value }, editor) {
      editor.search.heroQuery = value;
      // The roster is requested only when someone searches. The query is already stored, so it
      // filters whatever the roster holds when the editor is drawn.
      void loadHeroRoster(editor);
    },
    'card-search'({ value }, editor) {
      editor.search.cardQuery = value;
      // The text is stored at once but the search waits for a pause in typing. `findCards` reads
      // the query when it runs, so it searches for the latest text.
      editor.frame.whenQuiet('cards', () => findCards(editor));
    },
  },
});

/**
 * Prefix of the controls' names, prefix of the fields' ids, and names of the search fields, by `place`. Scripts of the
 * host use them.
 */
const NAMES = {
  builder: { control: 'builder', id: 'tn-b', heroSearch: 'heroSearch', cardSearch: 'cardSearch' },
  format: {
    control: 'format-ban',
    id: 'tn-f',
    heroSearch: 'formatHeroSearch',
    cardSearch: 'formatCardSearch',
  },
} as const;

export const banListEvents = on;

function withBans(list: BanList, kind: keyof BanList, added: readonly string[]): BanList {
  // Returns a new list and leaves the old one untouched. The union keeps a hero, card or rule that
  // is already banned from appearing twice.
  return { ...list, [kind]: unionLists(list[kind], added) };
}

function withoutBan(list: BanList, kind: keyof BanList, removed: string): BanList {
  // Removing something that isn't in the list changes nothing.
  return { ...list, [kind]: differenceLists(list[kind], [removed]) };
}

/** The cards banned by a card rule; empty if the host doesn't provide that. */
export function cardsBannedBy(rule: string): readonly string[] {
  return attempt(library('tournamentFormats').cardsBannedByRule, rule) ?? [];
}

function banCard({ change, search }: BanEditor, name: string): void {
  // Trimmed before it is cut, so that leading spaces don't use up the 60 characters.
  const card = cutText(name.trim(), CARD_NAME_MAX);
  // Text made only of spaces bans nothing and leaves the search as it is.
  if (card === '') return;
  // Writes into the shared search object, which empties the field and closes the results;
  // assigning to a local variable would not reach the editor.
  Object.assign(search, { cardQuery: '', cardResults: [] });
  change((list) => withBans(list, 'cards', [card]));
}

async function findCards({ console, frame, gameType, search }: BanEditor): Promise<void> {
  const words = search.cardQuery.trim();
  // Cards are searched only for DICE_THRONE. In other cases the old results are cleared without a
  // request.
  if (words === '' || gameType !== 'DICE_THRONE') {
    search.cardResults = [];
    return;
  }
  // The words are encoded because a "&" or "#" in them would otherwise end the query early.
  const path = `/encyclopedia/cards/search?q=${encodeURIComponent(words)}&limit=20`;
  const answer = await frame.ask(console.host.api('GET', path), 'cards');
  // Without an answer the earlier results stay; an answer that doesn't have the expected form
  // empties them.
  if (answer) search.cardResults = broughtBy(answer, FoundBanCards)?.cards ?? [];
}

export function drawBanList(editor: BanEditor): Markup {
  const { console, place, gameType, banList, search } = editor;
  const { control, id, heroSearch, cardSearch } = NAMES[place];
  // Each id is used twice, by the label's `for` and by the field, and the two must be equal for
  // the label to work.
  const [heroId, cardId] = [`${id}-herosearch`, `${id}-cardsearch`];
  return html`
    <div class="qlmr-tn-bans">
      <div class="qlmr-field">
        <label class="qlmr-field__label" for="${heroId}">Ban a hero</label>
        ${searchField({
          name: 'ban-hero',
          id: heroId,
          label: 'Ban a hero',
          value: search.heroQuery,
          on: on.input('hero-search'),
          control: { placeholder: 'Search heroes…', 'data-field': heroSearch },
        })}
        ${search.heroQuery !== '' && drawHeroes(editor)}
        ${removableChips(
          banList.characters.map((slug) => ({
            key: slug,
            name: heroName(console, gameType, slug),
            on: on.action(`${control}-hero-remove`, { slug }),
          })),
        )}
      </div>
      <div class="qlmr-field">
        <label class="qlmr-field__label" for="${cardId}">Ban a card</label>
        ${searchField({
          name: 'ban-card',
          id: cardId,
          label: 'Ban a card',
          value: search.cardQuery,
          on: on.input('card-search'),
          control: { placeholder: 'Search cards…', 'data-field': cardSearch },
        })}
        ${search.cardQuery !== '' && drawCards(editor)}
        ${removableChips(
          banList.cards.map((name) => ({
            key: name,
            name,
            on: on.action(`${control}-card-remove`, { name }),
          })),
        )}
      </div>
      ${choices({
        name: 'ban-rules',
        label: 'Rules',
        className: 'qlmr-tn-bans__rules',
        options: cardRuleNames().map((value) => ({
          value,
          label: ownValue<string>(BAN_RULE_LABELS, value) ?? value,
        })),
        values: banList.rules,
        on: (rule) => on.action(`${control}-rule-toggle`, { rule }),
      })}
    </div>`;
}

function drawHeroes({ console, place, banList, search }: BanEditor): Markup {
  // Leaves out heroes that are already banned, so each hero appears either as a result or as a
  // chip.
  const found = console.heroRoster.filter(
    ({ slug, name }) => matchesQuery(name, search.heroQuery) && !banList.characters.includes(slug),
  );
  return html`
    <div class="qlmr-tn-bans__found">
      ${found
        .slice(0, HEROES_SHOWN)
        .map(({ slug, name }) =>
          button(name, { size: 'sm', on: on.action(`${NAMES[place].control}-hero-add`, { slug }) }),
        )}
    </div>`;
}

function drawCards({ place, gameType, search }: BanEditor): Markup {
  const { control } = NAMES[place];
  const { cardQuery, cardResults } = search;
  // Results left over from before a change of game are not shown. The button below remains, so for
  // any game a card can be banned by its typed name.
  const found = gameType === 'DICE_THRONE' ? cardResults : [];
  return html`
    <div class="qlmr-tn-bans__found">
      ${found.map(
        ({ name, heroName, description }) => html`
          <button type="button" class="qlmr-tn-bans__card" data-key="${name}"${on.action(`${control}-card-add`, { name })}>
            <strong>${name} (${heroName || 'General'})</strong>
            ${description && html`<span>${description}</span>`}
          </button>`,
      )}
      ${button(`Add “${cardQuery}” as a custom card`, { size: 'sm', on: on.action(`${control}-card-add-custom`) })}
    </div>`;
}
