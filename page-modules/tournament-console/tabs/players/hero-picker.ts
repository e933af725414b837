import type { Content } from '#modules/kit/pieces/button';
import { removableChips } from '#modules/tournament-console/chips';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { heroChips, heroName, pickLabel } from '#modules/tournament-console/heroes';
import { html, type Markup } from '#shared/lib/markup';

type Choose = (hero: string) => Markup;

interface Picker {
  chosen: readonly string[];
  count: number;
  /** Return the attributes of the buttons that add and remove a hero. */
  add: Choose;
  remove: Choose;
}

/** Selects a player's heroes. The choices disappear once there are enough. */
export function heroPicker(desk: Desk, { chosen, count, add, remove }: Picker): Markup {
  const { console, tournament } = desk;
  const { gameType } = tournament;
  const chips = chosen.map((hero) => ({
    key: hero,
    name: heroName(console, gameType, hero),
    on: remove(hero),
  }));
  return group(
    `${pickLabel(gameType)} (${chosen.length} / ${count})`,
    html`${removableChips(chips)}${chosen.length < count && choices(desk, chosen, add)}`,
  );
}

/** Selects a single hero. Choosing another one replaces it. */
export function oneHeroPicker(desk: Desk, label: string, chosen: string, choose: Choose): Markup {
  const name = heroName(desk.console, desk.tournament.gameType, chosen);
  return group(
    label,
    html`
      ${chosen && html`<p>Selected: ${name}</p>`}
      ${choices(desk, [chosen], choose)}`,
  );
}

function group(label: string, content: Content): Markup {
  return html`
    <fieldset class="qlmr-field qlmr-tn-picker">
      <legend class="qlmr-field__label">${label}</legend>
      ${content}
    </fieldset>`;
}

function choices({ console, tournament }: Desk, chosen: readonly string[], on: Choose): Markup {
  const { gameType, banList } = tournament;
  const heroes = console.heroRoster.map(({ slug }) => slug);
  return heroChips(console, { gameType, heroes, banned: banList.characters, chosen, on });
}

/** Adds a hero, unless it is already selected or there are enough. */
export function withHero(chosen: readonly string[], hero: string, count: number): string[] {
  return chosen.length < count && !chosen.includes(hero) ? [...chosen, hero] : [...chosen];
}
