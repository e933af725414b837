/*
 * Draws the themes and the layouts of the draft's theme as tiles with previews. The tiles share
 * the draft's blocks, text size and model, so they differ just in the design that a click would
 * choose. The click goes to `editorEvents`, and the changed theme then decides which layouts are
 * listed.
 */
import { layoutsOf, screenThemes } from '#modules/store-hub/pages/screens/design-tables';
import { designTile } from '#modules/store-hub/pages/screens/design-tile';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { html, type Markup } from '#shared/lib/markup';
import type { ScreenEditorState } from './editor';
import { editorEvents } from './editor-events';

export function designStep(visit: StoreVisit, { draft, model }: ScreenEditorState): Markup {
  const { theme, layout, blocks, textSize } = draft;
  const layouts = layoutsOf(theme);
  // Tiles are drawn in landscape even if the draft is portrait. `as const` keeps the literal type,
  // which would otherwise widen to string. Theme tiles show layout A, whatever layout the draft
  // has.
  const shared = { blocks, textSize, orientation: 'landscape' } as const;
  return html`
    <section class="qlmr-sh-section">
      <h3>Theme</h3>
      <div class="qlmr-sh-designs">
        ${screenThemes().map(({ id, name, vibe }) =>
          designTile(visit, {
            model,
            design: { ...shared, theme: id, layout: 'A' },
            name,
            use: vibe,
            isChosen: id === theme,
            on: editorEvents.action('theme', { v: id }),
          }),
        )}
      </div>
    </section>
    <section class="qlmr-sh-section">
      <h3>Layout</h3>
      <div class="qlmr-sh-designs">
        ${layouts.length === 0 && html`<p class="qlmr-sh-mut">Layouts could not be loaded.</p>`}
        ${layouts.map((choice) =>
          designTile(visit, {
            model,
            design: { ...shared, theme, layout: choice.layout },
            name: `Layout ${choice.layout} · ${choice.name}`,
            use: choice.purpose,
            isChosen: choice.layout === layout,
            on: editorEvents.action('layout', { v: choice.layout }),
          }),
        )}
      </div>
    </section>`;
}
