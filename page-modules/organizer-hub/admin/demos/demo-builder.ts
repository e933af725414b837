/*
 * Lets an administrator pick a shop, choose size, format, game and name, and build a demo
 * tournament from them. Input handlers write to one state object per visit, and the draw functions
 * read everything back from it. The presets, sizes and validation come from `demoRules()`, which
 * may be absent, so each use has a fallback. A search or build can finish after the user has moved
 * on, which is why state is checked again after waiting. The section has to call `leaveBuilder`
 * when the user leaves.
 */
import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button, type Content } from '#modules/kit/pieces/button';
import { checkBox, field, searchField, selectField } from '#modules/kit/pieces/fields';
import { icon } from '#modules/kit/pieces/icon';
import { skeleton } from '#modules/kit/pieces/notices';
import { decision, forgetVerdict, isDeciding, verdict } from '#modules/organizer-hub/admin/decision';
import { denySection } from '#modules/organizer-hub/admin/loading';
import { adminField } from '#modules/organizer-hub/admin/pieces';
import type { Visit } from '#modules/organizer-hub/hub';
import { hubChip } from '#modules/organizer-hub/hub-pieces';
import { DemoBuiltAnswer, DemoShopHit } from '#shared/api/demo-tournaments';
import type { PlayableGameType } from '#shared/games/game-types';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { givenList } from '#shared/lib/reading';
import { hasOwnKey, isOneOf, recordOf } from '#shared/lib/records';
import { DEMO_NAME_MAX } from '#shared/tournament/setup/demo-tournaments';
import { demoErrorText } from './demo-errors';
import {
  type DemoPreset,
  type DemoSize,
  demoPresetsForGame,
  demoRules,
  isTeamPreset,
  presetDisplayName,
} from './demo-presets';
import { loadDemos } from './my-demos';

/**
 * The keys are the values sent as `gameType` and the only ones the game handler accepts. The
 * labels fill the select field in this order.
 */
const DEMO_GAMES = {
  DICE_THRONE: 'Dice Throne',
  POKEMON_TCG: 'Pokémon TCG',
  MTG: 'Magic: The Gathering',
  LORCANA: 'Lorcana',
  YU_GI_OH: 'Yu-Gi-Oh!',
  ONE_PIECE_TCG: 'One Piece TCG',
  STAR_WARS_UNLIMITED: 'Star Wars: Unlimited',
  RIFTBOUND: 'Riftbound',
} as const satisfies Partial<Record<PlayableGameType, string>>;
type DemoGame = keyof typeof DEMO_GAMES;

export const UNAVAILABLE = 'Demo builder unavailable.';

/**
 * Compared with the trimmed query, so spaces don't count towards it.
 */
const SEARCH_MIN = 2;
const SEARCH_MAX = 60;

/** The preselected options, if the host offers them. */
function usual() {
  // Without rules from the host both lists are empty, and the fixed fallbacks below apply.
  // Otherwise the preferred size is used if offered, else the first one: sizes 8 and 32 give 8.
  const { DEMO_SIZES: sizes = [], DEMO_BUILDER_PRESETS: presets = [] } = recordOf(demoRules());
  return {
    size: sizes.find((size) => size === 16) ?? sizes[0] ?? 16,
    preset: presets.find((id) => id === 'b3b1_ranked') ?? presets[0] ?? 'b3b1_ranked',
  };
}

const own = kept((_: Visit) => ({
  query: '',
  /** The search results. Null before a search and while `hint` is shown instead. */
  shops: null as DemoShopHit[] | null,
  isSearching: false,
  hint: '',
  shop: null as DemoShopHit | null,
  name: '',
  /** The user has typed a name, so choosing another shop must not replace it. */
  isOwnName: false,
  staffSeat: false,
  gameType: 'DICE_THRONE' as DemoGame,
  ...(usual() as { size: DemoSize; preset: DemoPreset }),
  /** The user has left this section. */
  hasLeft: false,
}));

/**
 * Searches for the query as it stands when the pause in typing ends. A query of one character only
 * sets the hint, and an empty one clears results and hint without a request.
 */
async function findShops(visit: Visit): Promise<void> {
  const builder = own(visit);
  if (builder.hasLeft) return;
  const wanted = builder.query.trim();
  forgetVerdict(visit);
  const isTooShort = wanted.length < SEARCH_MIN;
  // Old results go before the request starts, so none can be picked for a different query.
  // `isSearching` also marks the request as still wanted: picking a shop clears it, and the check
  // after the wait then drops the late answer.
  Object.assign(builder, {
    shops: null,
    isSearching: !isTooShort,
    hint: isTooShort && wanted ? `Type at least ${SEARCH_MIN} characters.` : '',
  });
  if (isTooShort) return;
  const path = `/tournament/demo/shops?q=${encodeURIComponent(wanted.slice(0, SEARCH_MAX))}`;
  const answer = await visit.frame.ask(visit.host.api('GET', path), 'demo shops');
  // Ignore the answer if the user has chosen a shop or typed something else meanwhile.
  if (!answer || !builder.isSearching || builder.query.trim() !== wanted) return;
  builder.isSearching = false;
  if (denySection(visit, answer)) return;
  builder.shops = broughtBy(answer, givenList(DemoShopHit));
  // An empty list is still an answer and gets its own text in `drawFound`. Only an answer that
  // yields no list leads to this error.
  if (!builder.shops) builder.hint = demoErrorText(answer, 'Could not search shops');
}

const on = pageEvents<Visit>()({
  inputs: {
    'ad-demo-q'({ value }, visit) {
      // Stored at once, because `findShops` reads the query from the state and not from this
      // event.
      own(visit).query = value;
      visit.frame.whenQuiet('demo shops', () => findShops(visit));
    },
    'ad-demo-name'({ value }, visit) {
      // Clearing the field counts as typing too, so an emptied name stays empty when a shop is
      // picked.
      Object.assign(own(visit), { name: value, isOwnName: true });
    },
  },
  forms: {
    // Search at once, instead of waiting for a pause in typing.
    'ad-demo-search'({ fields }, visit) {
      own(visit).query = fields.text('q');
      visit.frame.whenQuiet('demo shops', () => findShops(visit), 0);
    },
  },
  changes: {
    'ad-demo-preset'({ value }, visit) {
      const builder = own(visit);
      // Checked against the presets of the current game, so a format that belongs only to another
      // game can't be stored.
      if (!isOneOf(demoPresetsForGame(builder.gameType), value)) return;
      builder.preset = value;
      forgetVerdict(visit);
    },
    'ad-demo-game'({ value }, visit) {
      const builder = own(visit);
      if (!hasOwnKey(DEMO_GAMES, value)) return;
      builder.gameType = value;
      const offered = demoPresetsForGame(value);
      // The formats on offer depend on the game. The chosen one stays if the new game has it, else
      // the first offered one replaces it; with nothing on offer the old one remains.
      if (!offered.includes(builder.preset)) builder.preset = offered[0] ?? builder.preset;
      forgetVerdict(visit);
    },
    'ad-demo-seat'({ checked }, visit) {
      own(visit).staffSeat = checked;
    },
  },
  actions: {
    'ad-demo-size'({ size }: { size: string }, visit) {
      // The action delivers the size as text while the rules hold numbers, so "16" is matched to
      // 16 and the number is stored.
      const chosen = demoRules()?.DEMO_SIZES.find((one) => String(one) === size);
      if (!chosen) return;
      own(visit).size = chosen;
      forgetVerdict(visit);
    },
    'ad-demo-shop'({ id }: { id: string }, visit) {
      const builder = own(visit);
      // Looks only in the results on display. A pick clears them, so a second press on the same
      // button finds nothing and changes nothing.
      const shop = builder.shops?.find((one) => one.id === id);
      if (!shop) return;
      Object.assign(builder, { shop, shops: null, isSearching: false, hint: '', query: '' });
      if (!builder.isOwnName) builder.name = demoRules()?.defaultDemoName(shop.name) ?? '';
      forgetVerdict(visit);
    },
    'ad-demo-build': decision({
      send(_, visit) {
        const { shop, size, preset, gameType, name, staffSeat } = own(visit);
        const build = { shopId: shop?.id ?? '', size, preset, gameType, name: name.trim(), staffSeat };
        // The host's rules check the build before anything is sent. A refusal is wrapped like a
        // 400 answer, so `demoErrorText` words it as it would a server's. Both refusals return
        // plain text instead of a promise, which `decision` hands on without checking it against
        // the schema.
        const check = demoRules()?.validateDemoBuild(build);
        if (!check) return UNAVAILABLE;
        return check.ok
          ? visit.host.api('POST', '/tournament/demo/build', build)
          : demoErrorText({ ok: false, status: 400, data: { error: check.error } }, '');
      },
      brings: DemoBuiltAnswer,
      failure: 'Could not build the demo',
      explain: demoErrorText,
      done(answer, visit) {
        const id = broughtBy(answer, DemoBuiltAnswer)?.id;
        // Falsy if there is no id or the host gives no link. The message then points to the list
        // of demos instead of navigating.
        const address = id && visit.host.link('tournamentConsole', id);
        // Don't navigate if the user has left the section meanwhile.
        if (!address || own(visit).hasLeft) return 'Demo built. Open it from My live demos.';
        follow(address, visit);
        return 'Demo built. Opening the console...';
      },
      reload: loadDemos,
    }),
  },
});

export const builderEvents = on;

/** Clicks a link, so that the host can handle the navigation. */
function follow(address: string, { frame }: Visit): void {
  // The link must be inside the frame's root when clicked, so that the click bubbles through it to
  // listeners there. The click is dispatched synchronously, so the link can be removed right
  // after.
  const link = Object.assign(document.createElement('a'), { href: address });
  frame.root.append(link);
  link.click();
  link.remove();
}

/** Keeps a finished build from navigating to the demo's console. */
export function leaveBuilder(visit: Visit): void {
  // The build itself goes on. This also stops a search that is still waiting for its pause, but
  // not one already sent.
  own(visit).hasLeft = true;
}

export function drawBuilder(visit: Visit): Markup {
  return html`
    <div class="qlmr-oh-demo">
      <p class="qlmr-oh-note">A demo fills a tournament with bots so you can show a shop the console and its TVs. It is removed after 24 hours.</p>
      ${verdict(visit)}
      ${drawShop(visit)}
      ${drawChoices(visit)}
    </div>`;
}

/**
 * The chosen shop is drawn apart from the results, because it stays chosen while the user searches
 * again, until another is picked.
 */
function drawShop(visit: Visit): Markup {
  const { query, shop } = own(visit);
  return html`
    <form class="qlmr-oh-demo__search"${on.form('ad-demo-search')}>
      ${searchField({
        name: 'q',
        label: 'Search approved shops',
        value: query,
        on: on.input('ad-demo-q'),
        control: { maxlength: SEARCH_MAX, placeholder: 'Search approved shops...' },
      })}
      ${button('Search', { submits: true })}
    </form>
    <div>${drawFound(visit)}</div>
    <p>${
      shop
        ? html`${hubChip('Shop', 'cat')} <b>${shop.name}</b> ${shop.city}`
        : 'Search for the shop you are visiting, then pick it.'
    }</p>`;
}

function drawFound(visit: Visit): Content {
  // The order matters: `shops` is also null while searching or when there is a hint, so testing it
  // first would draw nothing in both cases.
  const { shops, isSearching, hint } = own(visit);
  if (isSearching) return skeleton();
  if (hint) return hint;
  if (!shops) return null;
  if (shops.length === 0) return 'No approved shops match that search.';
  return shops.map(
    ({ id, name, city }) => html`
      <div class="qlmr-oh-chips" data-key="${id}">${icon('store')} <b>${name}</b> ${city}
        ${button('Pick', { size: 'sm', on: on.action('ad-demo-shop', { id }) })}
      </div>`,
  );
}

/**
 * Building needs a shop and no other running decision of the section, since `isDeciding` looks at
 * the place they share. Without rules from the host there are no size buttons.
 */
function drawChoices(visit: Visit): Markup {
  const { shop, size, preset, gameType, name, staffSeat } = own(visit);
  // For a team format, 16 reads "16 players · 8 teams"; an odd number is rounded down to whole
  // teams.
  const sizeText = (seats: number) =>
    isTeamPreset(preset) ? `${seats} players · ${Math.floor(seats / 2)} teams` : String(seats);
  return html`
    ${field(
      { name: 'size', label: 'Size' },
      (control) => html`
        <div class="qlmr-oh-chips" role="group"${control}>
          ${demoRules()?.DEMO_SIZES.map((one) =>
            button(sizeText(one), {
              size: 'sm',
              on: html`${on.action('ad-demo-size', { size: one })}${attributes({ 'aria-pressed': String(one === size) })}`,
            }),
          )}
        </div>`,
    )}
    ${selectField({
      name: 'preset',
      label: 'Format',
      value: preset,
      options: demoPresetsForGame(gameType).map((value) => ({ value, label: presetDisplayName(value) })),
      on: on.change('ad-demo-preset'),
    })}
    ${selectField({
      name: 'game',
      label: 'Game',
      value: gameType,
      options: Object.entries(DEMO_GAMES).map(([value, label]) => ({ value, label })),
      on: on.change('ad-demo-game'),
    })}
    ${adminField({
      name: 'name',
      label: 'Name',
      value: name,
      on: on.input('ad-demo-name'),
      control: { maxlength: DEMO_NAME_MAX, placeholder: 'DEMO — Shop Showcase' },
    })}
    ${checkBox({ name: 'staffSeat', label: 'Take seat 1', checked: staffSeat, on: on.change('ad-demo-seat') })}
    <div class="qlmr-actions">${button(isDeciding(visit) ? 'Building...' : 'Build demo', {
      look: 'primary',
      disabled: !shop || isDeciding(visit),
      on: on.action('ad-demo-build'),
    })}</div>`;
}
