/*
 * Renders the step in which a new user picks games, and binds its tiles and buttons. The starting
 * selection travels through the markup: `gamesStepHtml` writes it as `aria-pressed`, and
 * `bindGames` reads it back from there. After that the closure holds the picks, each click on a
 * tile replaces them, and the tiles are redrawn from them. Being only a shop owner and playing
 * games exclude each other in what the tiles show.
 */
import { library } from '#modules/kit/frame/libraries';
import { type Binding, ListenerBag } from '#modules/kit/frame/listener-bag';
import { button } from '#modules/kit/pieces/button';
import { type GamePickState, SHOP_OWNER_PICK, toggleGamePick } from '#shared/account/signup-choices';
import type { GameCatalogEntry } from '#shared/games/catalog';
import type { GameType } from '#shared/games/game-types';
import { listOf } from '#shared/lib/lists';
import { html, type Markup, trustedMarkup } from '#shared/lib/markup';
import { recordOf } from '#shared/lib/records';
import { givenHooks } from './given-hooks';
import { STOREFRONT } from './icons';
import './games-step.css';

interface GamesStepOptions {
  selected?: readonly GameType[];
  shopOwnerOnly?: boolean;
}

/** The games are strings, because other hosts may offer ones that this version doesn't know. */
type GamePicks = GamePickState<string>;

interface GamesStepHooks {
  onContinue?(picks: GamePicks): void;
  /** By default, skipping calls `onContinue` without any game. */
  onSkip?(): void;
}

/**
 * Only a real `true` selects the shop owner; other truthy values from a host are ignored. Without
 * a game table in the library, the shop owner tile is the only one.
 */
export function gamesStepHtml(options?: GamesStepOptions | null): string {
  const { selected, shopOwnerOnly } = recordOf(options);
  const picks = { games: listOf(selected), shopOwnerOnly: shopOwnerOnly === true };
  return html`
    <div class="qlmr-signup qlmr-signup--games" data-su-games>
      <h2 class="su-title">What do you play?</h2>
      <p class="su-sub">Pick the games you play. You can change this later in your account.</p>
      <div class="su-tiles">
        ${Object.entries(library('game').TABLE ?? {}).map(([game, entry]) => gameTile(game, entry, picks))}
      </div>
      ${shopOwnerTile(picks)}
      ${button('Continue', { look: 'primary', size: 'lg', className: 'su-btn su-btn--primary', on: html` data-su-continue` })}
      <button type="button" class="su-link" data-su-skip>Skip</button>
    </div>`.toString();
}

const CHECK_MARK = html`<span class="su-tile__check" aria-hidden="true">✓</span>`;

/**
 * The entry may be incomplete: the caption falls back from the short label to the label and then
 * to the game's key.
 */
function gameTile(
  game: string,
  { label = '', shortLabel }: Partial<GameCatalogEntry>,
  picks: GamePicks,
): Markup {
  return tile(
    game,
    'su-tile',
    picks,
    html`
      ${CHECK_MARK}
      <span class="su-tile__logo">${gameLogo(game, label)}</span>
      <span class="su-tile__cap">${shortLabel || label || game}</span>`,
  );
}

/**
 * The host's SVG is inserted as markup, not as escaped text. Without a glyph function the tile
 * shows two letters: "Dice Throne" gives "DI", and a label without any letters from A to Z gives
 * "??".
 */
function gameLogo(game: string, label: string): Markup {
  const { glyphSvg } = library('game');
  if (glyphSvg) return trustedMarkup(glyphSvg(game));
  const initials = label
    .replace(/[^a-z]/gi, '')
    .slice(0, 2)
    .toUpperCase();
  return html`<span class="su-tile__fb">${initials || '??'}</span>`;
}

/**
 * Goes through the same `tile` as the games, with a reserved pick in place of a game's key, so one
 * click listener serves both.
 */
function shopOwnerTile(picks: GamePickState): Markup {
  const { SHOP_OWNER_TILE_TITLE: title, SHOP_OWNER_TILE_SUB: sub } = library('signupCore');
  return tile(
    SHOP_OWNER_PICK,
    'su-tile su-tile--shop',
    picks,
    html`
      ${STOREFRONT}
      <span class="su-shop__title">${title}</span>
      <span class="su-shop__sub">${sub}</span>
      ${CHECK_MARK}`,
  );
}

function tile(pick: string, className: string, picks: GamePicks, content: Markup): Markup {
  // The state is written twice, as a class for the styles and as `aria-pressed`, from which
  // `bindGames` later takes the starting picks.
  const on = isPicked(picks, pick);
  return html`
    <button type="button" class="${className}${on && ' is-on'}" data-su-pick="${pick}" aria-pressed="${String(on)}">
      ${content}
    </button>`;
}

/**
 * While the shop owner is picked, no game tile counts as on, even if `games` still has entries.
 */
function isPicked({ games, shopOwnerOnly }: GamePicks, pick: string): boolean {
  return pick === SHOP_OWNER_PICK ? shopOwnerOnly : !shopOwnerOnly && games.includes(pick);
}

const pickOf = (tile: HTMLElement) => tile.dataset.suPick ?? '';

export function bindGames(host: HTMLElement, given?: GamesStepHooks | null): Binding {
  const hooks = givenHooks(given);
  const step = host.querySelector<HTMLElement>('[data-su-games]') ?? host;
  const tiles = [...step.querySelectorAll<HTMLElement>('[data-su-pick]')];
  const listeners = new ListenerBag();

  // The starting order is that of the tiles on the page, not of the `selected` option. A selected
  // game without a tile is not carried over.
  const pressed = tiles.filter((tile) => tile.getAttribute('aria-pressed') === 'true').map(pickOf);
  let picks: GamePicks = {
    games: pressed.filter((pick) => pick !== SHOP_OWNER_PICK),
    shopOwnerOnly: pressed.includes(SHOP_OWNER_PICK),
  };

  listeners.delegate(step, 'click', '[data-su-pick]', (chosen) => {
    // The host's rule takes precedence over the bundled one and is looked up at each click. The
    // result replaces `picks` as a whole.
    picks = (library('signupCore').toggleGamePick ?? toggleGamePick)(picks, pickOf(chosen));
    // One click can change several tiles, as choosing the shop owner turns off all games, so every
    // tile is redrawn.
    for (const tile of tiles) {
      const on = isPicked(picks, pickOf(tile));
      tile.classList.toggle('is-on', on);
      tile.setAttribute('aria-pressed', String(on));
    }
  });
  // Passes a copy of the list, so that a host that changes it doesn't alter the picks held here.
  listeners.delegate(step, 'click', '[data-su-continue]', () =>
    hooks.onContinue?.({ ...picks, games: [...picks.games] }),
  );
  // Ignores the current picks but keeps them, so a later Continue still reports them.
  listeners.delegate(step, 'click', '[data-su-skip]', () => {
    if (hooks.onSkip) hooks.onSkip();
    else hooks.onContinue?.({ games: [], shopOwnerOnly: false });
  });
  // Removes the listeners; the markup stays in place with its last state.
  return { destroy: () => listeners.clear() };
}
