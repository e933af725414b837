import { DemoBuiltAnswer, DemoShopHit, DemoTournamentRow } from '#shared/api/demo-tournaments';
import type { PlayableGameType } from '#shared/games/game-types';
import { decision, forgetVerdict, isDeciding, verdict } from '#shared/hub-ui/admin/decision';
import { denySection, failureOf, loadSection } from '#shared/hub-ui/admin/loading';
import type { Section, Visit } from '#shared/hub-ui/hub';
import { hubChip, TOURNAMENT_STATUS_LABELS } from '#shared/hub-ui/hub-pieces';
import { epochMsOrNull, HOUR_MS } from '#shared/lib/dates';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { givenList } from '#shared/lib/reading';
import { hasOwnKey, isOneOf, ownValue } from '#shared/lib/records';
import { FORMAT_PRESETS_V2 } from '#shared/tournament/formats/format-presets';
import {
  DEMO_BUILDER_PRESETS,
  DEMO_NAME_MAX,
  DEMO_SIZES,
  defaultDemoName,
  validateDemoBuild,
} from '#shared/tournament/setup/demo-tournaments';
import { button, type Content } from '#shared/ui/kit/button';
import { checkBox, field, searchField, selectField, textField } from '#shared/ui/kit/fields';
import { icon } from '#shared/ui/kit/icon';
import { empty, failed, skeleton } from '#shared/ui/kit/notices';
import { panel } from '#shared/ui/kit/panel';
import { broughtBy } from '#shared/ui/page-module/host-api';
import { kept } from '#shared/ui/page-module/kept';
import { pageEvents } from '#shared/ui/page-module/page-events';
import { demoErrorText } from './demo-errors';
import './demos.css';

type Preset = (typeof DEMO_BUILDER_PRESETS)[number];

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

const SEARCH_MIN = 2;
const SEARCH_MAX = 60;

const own = kept((_: Visit) => ({
  demos: null as DemoTournamentRow[] | null,
  query: '',
  /** What was found, or what there is to say in its place. Null before a search. */
  shops: null as DemoShopHit[] | null,
  isSearching: false,
  hint: '',
  shop: null as DemoShopHit | null,
  name: '',
  /** Typed by hand, so that another shop doesn't change it. */
  isOwnName: false,
  staffSeat: false,
  gameType: 'DICE_THRONE' as DemoGame,
  size: 16 as (typeof DEMO_SIZES)[number],
  preset: 'b3b1_ranked' as Preset,
  /** Another section is shown. */
  hasLeft: false,
}));

const isTeamPreset = (id: string) => ownValue(FORMAT_PRESETS_V2, id)?.config.teamSize === 2;
const presetDisplayName = (id: string) => ownValue(FORMAT_PRESETS_V2, id)?.displayName ?? (id || 'Custom');
const demoPresetsForGame = (game: DemoGame) =>
  DEMO_BUILDER_PRESETS.filter((id) => game === 'DICE_THRONE' || !isTeamPreset(id));

async function loadDemos(visit: Visit): Promise<void> {
  const demos = await loadSection(visit, '/tournament/demo/mine', {
    schema: givenList(DemoTournamentRow),
    failure: 'Could not load your demos',
  });
  if (demos) own(visit).demos = demos;
}

async function findShops(visit: Visit): Promise<void> {
  const builder = own(visit);
  if (builder.hasLeft) return;
  const wanted = builder.query.trim();
  forgetVerdict(visit);
  const isTooShort = wanted.length < SEARCH_MIN;
  Object.assign(builder, {
    shops: null,
    isSearching: !isTooShort,
    hint: isTooShort && wanted ? `Type at least ${SEARCH_MIN} characters.` : '',
  });
  if (isTooShort) return;
  const path = `/tournament/demo/shops?q=${encodeURIComponent(wanted.slice(0, SEARCH_MAX))}`;
  const answer = await visit.frame.ask(visit.host.api('GET', path), 'demo shops');
  // Somebody has picked one meanwhile, or asks for another.
  if (!answer || !builder.isSearching || builder.query.trim() !== wanted) return;
  builder.isSearching = false;
  if (denySection(visit, answer)) return;
  builder.shops = broughtBy(answer, givenList(DemoShopHit));
  if (!builder.shops) builder.hint = demoErrorText(answer, 'Could not search shops');
}

const on = pageEvents<Visit>()({
  inputs: {
    query({ value }, visit) {
      own(visit).query = value;
      visit.frame.whenQuiet('demo shops', () => findShops(visit));
    },
    name({ value }, visit) {
      Object.assign(own(visit), { name: value, isOwnName: true });
    },
  },
  forms: {
    // At once, in place of what typing has begun.
    search: (_, visit) => visit.frame.whenQuiet('demo shops', () => findShops(visit), 0),
  },
  changes: {
    preset({ value }, visit) {
      const builder = own(visit);
      if (isOneOf(demoPresetsForGame(builder.gameType), value)) builder.preset = value;
    },
    game({ value }, visit) {
      const builder = own(visit);
      if (!hasOwnKey(DEMO_GAMES, value)) return;
      builder.gameType = value;
      const offered = demoPresetsForGame(value);
      if (!offered.includes(builder.preset)) builder.preset = offered[0] ?? builder.preset;
    },
    seat({ checked }, visit) {
      own(visit).staffSeat = checked;
    },
  },
  actions: {
    size({ size }: { size: string }, visit) {
      const chosen = DEMO_SIZES.find((one) => String(one) === size);
      if (chosen) own(visit).size = chosen;
    },
    pick({ id }: { id: string }, visit) {
      const builder = own(visit);
      const shop = builder.shops?.find((one) => one.id === id);
      if (!shop) return;
      Object.assign(builder, { shop, shops: null, isSearching: false, hint: '', query: '' });
      if (!builder.isOwnName) builder.name = defaultDemoName(shop.name);
      forgetVerdict(visit);
    },
    reload: (_, visit) => loadDemos(visit),
    build: decision({
      send(_, visit) {
        const { shop, size, preset, gameType, name, staffSeat } = own(visit);
        const build = { shopId: shop?.id ?? '', size, preset, gameType, name: name.trim(), staffSeat };
        const check = validateDemoBuild(build);
        return check.ok
          ? visit.host.api('POST', '/tournament/demo/build', build)
          : demoErrorText({ ok: false, status: 400, data: { error: check.error } }, '');
      },
      brings: DemoBuiltAnswer,
      failure: 'Could not build the demo',
      explain: demoErrorText,
      async done(answer, visit) {
        const id = broughtBy(answer, DemoBuiltAnswer)?.id;
        void loadDemos(visit);
        const address = id && visit.host.link('tournamentConsole', id);
        // Whoever went elsewhere meanwhile stays there.
        if (!address || own(visit).hasLeft) return 'Demo built. Open it from My live demos.';
        follow(address, visit);
        return 'Demo built. Opening the console...';
      },
    }),
    end: decision<{ id: string; name: string }>({
      ask: ({ name }) => ({
        message: `End the demo "${name}"? It is removed now, and any TV it took over goes back to its schedule.`,
        yes: 'End demo',
      }),
      async send({ id }, { host }) {
        const answer = await host.api('DELETE', `/tournament/tournaments/${encodeURIComponent(id)}`);
        // It is gone already, as it was meant to be.
        return answer.status === 404 ? { ...answer, ok: true } : answer;
      },
      failure: 'Could not end the demo',
      // It is about this one demo, not about the console.
      refused: () => false,
      async done(_, visit) {
        await loadDemos(visit);
        return 'Demo ended.';
      },
    }),
  },
});

/** As a press on a link would, so that the host leads there in its own way. */
function follow(address: string, { frame }: Visit): void {
  const link = Object.assign(document.createElement('a'), { href: address });
  frame.root.append(link);
  link.click();
  link.remove();
}

/** Tournaments of bots, to show a shop what one is like. */
export const demos: Section<Visit> = {
  draw: (visit) => html`
    ${panel(
      { title: 'Build a demo' },
      html`<div class="qlmr-oh-demo">
        <p class="qlmr-oh-note">A demo fills a tournament with bots so you can show a shop the console and its TVs. It is removed after 24 hours.</p>
        ${verdict(visit)}
        ${drawShop(visit)}
        ${drawChoices(visit)}</div>`,
    )}
    ${panel(
      { title: 'My live demos', padding: 'none' },
      html`
        <p class="qlmr-oh-hint">Only demos you built show here. You can have 5 at a time.</p>
        ${drawDemos(visit)}`,
    )}`,
  on: [on],
  enter: loadDemos,
  leave(visit) {
    own(visit).hasLeft = true;
  },
};

function drawShop(visit: Visit): Markup {
  const { query, shop } = own(visit);
  return html`
    <form class="qlmr-oh-demo__search"${on.form('search')}>
      ${searchField({
        name: 'q',
        label: 'Search approved shops',
        value: query,
        on: on.input('query'),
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
  const { shops, isSearching, hint } = own(visit);
  if (isSearching) return skeleton();
  if (hint) return hint;
  if (!shops) return null;
  if (shops.length === 0) return 'No approved shops match that search.';
  return shops.map(
    ({ id, name, city }) => html`
      <div class="qlmr-oh-chips" data-key="${id}">${icon('store')} <b>${name}</b> ${city}
        ${button('Pick', { size: 'sm', on: on.action('pick', { id }) })}
      </div>`,
  );
}

function drawChoices(visit: Visit): Markup {
  const { shop, size, preset, gameType, name, staffSeat } = own(visit);
  const sizeText = (seats: number) =>
    isTeamPreset(preset) ? `${seats} players · ${Math.floor(seats / 2)} teams` : String(seats);
  return html`
    ${field(
      { name: 'size', label: 'Size' },
      (control) => html`
        <div class="qlmr-oh-chips" role="group"${control}>
          ${DEMO_SIZES.map((one) =>
            button(sizeText(one), {
              size: 'sm',
              on: html`${on.action('size', { size: one })}${attributes({ 'aria-pressed': String(one === size) })}`,
            }),
          )}
        </div>`,
    )}
    ${selectField({
      name: 'preset',
      label: 'Format',
      value: preset,
      options: demoPresetsForGame(gameType).map((value) => ({ value, label: presetDisplayName(value) })),
      on: on.change('preset'),
    })}
    ${selectField({
      name: 'game',
      label: 'Game',
      value: gameType,
      options: Object.entries(DEMO_GAMES).map(([value, label]) => ({ value, label })),
      on: on.change('game'),
    })}
    ${textField({
      name: 'name',
      label: 'Name',
      value: name,
      on: on.input('name'),
      control: { maxlength: DEMO_NAME_MAX, placeholder: 'DEMO — Shop Showcase' },
    })}
    ${checkBox({ name: 'seat', label: 'Take seat 1', checked: staffSeat, on: on.change('seat') })}
    <div class="qlmr-actions">${button(isDeciding(visit) ? 'Building...' : 'Build demo', {
      look: 'primary',
      disabled: !shop,
      on: on.action('build'),
    })}</div>`;
}

function endText(expiresAt: string): string {
  const left = (epochMsOrNull(expiresAt || null) ?? Number.NaN) - Date.now();
  if (Number.isNaN(left)) return '';
  return left <= 0 ? 'Expired' : `Ends in ${Math.ceil(left / HOUR_MS)} h`;
}

/** When they don't come, what is chosen above stays. */
function drawDemos(visit: Visit): Content {
  const { demos } = own(visit);
  const failure = failureOf(visit);
  if (!demos) return failure ? failed(failure, on.action('reload'), 'Try Again') : skeleton();
  if (demos.length === 0) return empty('No live demos. Build one above.');
  return demos.map((row) => drawDemo(row, visit));
}

function drawDemo(demo: DemoTournamentRow, visit: Visit): Markup {
  const { id, name, shopName, preset, status, size, round, expiresAt, autoplay } = demo;
  const teams = isTeamPreset(preset) ? ` · ${Math.floor(size / 2)} teams` : '';
  const console = visit.host.link('tournamentConsole', id);
  return html`
    <article class="qlmr-oh-player" data-key="${id}">
      <div class="qlmr-oh-player__about">
        <b>${icon('trophy')} ${name || 'Demo'}</b>
        <p class="qlmr-oh-note">${[shopName, size > 0 && `${size} players${teams}`, presetDisplayName(preset)].filter(Boolean).join(' · ')}</p>
        <div class="qlmr-oh-chips">
          ${hubChip(ownValue<string>(TOURNAMENT_STATUS_LABELS, status) ?? '', 'cat')}
          ${round > 0 && hubChip(`Round ${round}`, 'count')}
          ${hubChip(endText(expiresAt), 'warn')}
          ${autoplay && hubChip(`Auto-play ${autoplay.seconds} s`, 'count')}
        </div>
      </div>
      <div class="qlmr-oh-player__controls">
        ${console && html`<a class="qlmr-btn qlmr-btn--sm" href="${console}">Open Console</a>`}
        ${button('End', { size: 'sm', accent: 'red', on: on.action('end', { id, name: name || 'Demo' }) })}
      </div>
    </article>`;
}
