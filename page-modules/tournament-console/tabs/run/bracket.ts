/*
 * Draws the console panel with the elimination bracket, the groups or both, using renderers that a
 * host library provides. It first settles from the tournament's views what exists, then calls only
 * the renderers needed and wraps their string results as markup.
 */
import { library } from '#modules/kit/frame/libraries';
import { panel } from '#modules/kit/pieces/panel';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { html, type Markup, trustedMarkup } from '#shared/lib/markup';
import '#shared/displays/bracket/bracket.css';
import '#shared/displays/bracket/groups.css';

const CONSOLE = { variant: 'console' } as const;

/** The elimination bracket and the groups, as far as they exist; null without either. */
export function bracketPanel({ tournament }: Desk): Markup | null {
  const { bracketView, groupsView, bracket, groups } = tournament;
  const hasColumns = Boolean(bracketView?.columns.length);
  // Raw rounds count only while there are no group views. With two group views, three rounds and
  // no columns this is false, so the panel is titled "Groups".
  const hasBracket = hasColumns || (groupsView.length === 0 && Boolean(bracket?.rounds.length));
  if (!hasBracket && groupsView.length === 0 && !groups?.length) return null;
  const { renderBracket, renderGroups } = library('bracketRender');
  // A skipped part leaves false here and an absent renderer undefined; the string filter below
  // drops both.
  const drawn = [
    hasBracket && renderBracket?.(bracketView, CONSOLE),
    (groupsView.length > 0 || !hasBracket) && renderGroups?.(groupsView, CONSOLE),
  ];
  return panel(
    { title: hasBracket ? 'Bracket' : 'Groups', key: 'bracket' },
    renderBracket
      ? html`<div class="qlmr-tn-bracket">${drawn.filter((part) => typeof part === 'string').map(trustedMarkup)}</div>`
      : 'No bracket yet',
  );
}
