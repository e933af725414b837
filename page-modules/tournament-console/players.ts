import { hostRules } from '#modules/kit/frame/host-rules';
import { avatar } from '#modules/kit/pieces/avatar';
import type { TournamentPlayer, TournamentRecord } from '#shared/api/tournaments';
import { html, type Markup } from '#shared/lib/markup';
import type { ConsoleHost } from './console-host';
import { consoleMediaUrl } from './console-links';

const AVATAR_COLOURS = 7;

/** Matches and teams refer to players by id only. */
export function nameOfPlayer({ players }: TournamentRecord, id: string | null): string {
  const player = players.find((one) => one.id === id);
  return player ? hostRules.displayPlayerName(player.name) : 'Player';
}

/** A player's picture, or their initial on a colour derived from their id. */
export function playerAvatar(host: ConsoleHost, { id, name, avatarUrl }: TournamentPlayer): Markup {
  const colour = colourOf(id);
  return html`
    <span class="qlmr-tn-player" data-player="${id}" data-c="${colour}" style="--turn: ${colour}">
      ${avatar({ name: hostRules.displayPlayerName(name), url: consoleMediaUrl(host, avatarUrl) })}
    </span>`;
}

/** Hashes the id, so that a player always has the same colour. */
function colourOf(id: string): number {
  let hash = 0;
  for (let at = 0; at < id.length; at += 1) hash = (hash * 31 + id.charCodeAt(at)) % AVATAR_COLOURS;
  return hash + 1;
}

/** The player's values of the tournament's custom fields, e.g. "Club: Otters · Table: 4". */
export function customValuesText({ customFields }: TournamentRecord, player: TournamentPlayer): string {
  return customFields
    .map(({ id, name }) => [name, String(player.customValues[id] ?? '')])
    .filter(([, value]) => value !== '')
    .map((entry) => entry.join(': '))
    .join(' · ');
}
