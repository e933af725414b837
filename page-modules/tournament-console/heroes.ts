import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { library } from '#modules/kit/frame/libraries';
import type { PageFrame } from '#modules/kit/frame/page-frame';
import { HeroNames } from '#shared/api/encyclopedia';
import type { GameType } from '#shared/games/game-types';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { heroDisplayName } from '#shared/tournament/matches/hero-names';
import type { Console } from './console';
import { consoleMediaUrl } from './console-links';

/** The part of a page's context that hero pickers need: `Desk` and `Wizard` both have it. */
interface Page {
  readonly console: Console;
  readonly frame: PageFrame;
}

const rosters = kept((_: Console) => ({ isAsked: false }));

/** Loads the names of all heroes into `console.heroRoster`, once per console. */
export async function loadHeroRoster({ console, frame }: Page): Promise<void> {
  const state = rosters(console);
  if (state.isAsked) return;
  state.isAsked = true;
  const answer = await console.host.api('GET', '/encyclopedia/names');
  console.heroRoster = broughtBy(answer, HeroNames)?.names ?? [];
  frame.redraw();
}

/** "Heroes", or the word for factions in games that have those instead. */
export function pickLabel(gameType: GameType): string {
  const { factionsFor, pickLabelFor } = library('minisFactions');
  return factionsFor?.(gameType).length ? pickLabelFor?.(gameType) || 'Faction' : 'Heroes';
}

const namesOf = kept((heroes: Console['heroRoster']) =>
  Object.fromEntries(heroes.map(({ slug, name }) => [slug, name])),
);

export function heroName({ heroRoster }: Console, gameType: GameType, slug: string): string {
  return library('minisFactions').factionName?.(gameType, slug) ?? heroDisplayName(slug, namesOf(heroRoster));
}

export function heroPortraitUrl({ host }: Console, slug: string): string {
  return consoleMediaUrl(host, `/assets/extracted/characters/${encodeURIComponent(slug)}/portrait.jpg`);
}

export interface HeroChoice {
  gameType: GameType;
  heroes: readonly string[];
  /** Shown, but disabled. */
  banned?: readonly string[];
  chosen?: readonly string[];
  /** Returns the attributes that make a hero's button select it. */
  on: (hero: string) => Markup;
}

/** Buttons for the given heroes or, in games with factions, for all factions of the game. */
export function heroChips(console: Console, choice: HeroChoice): Markup {
  const { gameType, heroes, banned = [], chosen = [], on } = choice;
  const factions = library('minisFactions').factionsFor?.(gameType) ?? [];
  const slugs = factions.length > 0 ? factions.map(({ slug }) => slug) : heroes;
  return html`
    <div class="qlmr-tn-heroes"${attributes({ 'data-role': factions.length > 0 && 'faction-picker' })}>
      ${slugs.map((slug) => {
        const isBanned = factions.length === 0 && banned.includes(slug);
        const state = { disabled: isBanned, 'aria-pressed': chosen.includes(slug) && 'true' };
        return html`
          <button type="button" class="qlmr-tn-hero" data-key="${slug}"${attributes(state)}${!isBanned && on(slug)}>
            ${factions.length === 0 && html`<img src="${heroPortraitUrl(console, slug)}" alt="" loading="lazy">`}
            <span>${heroName(console, gameType, slug)}</span>
            ${isBanned && html`<span class="qlmr-tn-hero__ban">⊘ Banned</span>`}
          </button>`;
      })}
    </div>`;
}
