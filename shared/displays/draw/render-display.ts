import { normalizeDisplayModel } from '#shared/displays/model/display-model';
import { serviceNow } from '#shared/lib/now';
import { finiteOrNull } from '#shared/lib/numbers';
import { renderBlock } from './blocks';
import { AREA_KEYS, displayLayoutOf } from './display-layouts';
import { playlistSlides } from './playlist';
import { areaHtml, renderHead, renderStage } from './stage';
import { renderTakeover } from './takeover';
import { isCommonTemplate, renderTemplate } from './templates/render-template';

export interface DisplayOptions {
  /** Epoch milliseconds, for clocks and for the pages of long lists. */
  now?: number;
  /** The index of the current playlist slide. It may be larger than the number of slides. */
  adIndex?: number;
}

/** The markup of a complete TV screen. It has a fixed size in pixels and must be scaled to the available space. */
export function renderDisplay(model: unknown, options?: DisplayOptions): string {
  const display = normalizeDisplayModel(model);
  const now = finiteOrNull(options?.now);
  const adIndex = options?.adIndex;
  if (display.takeover) {
    return renderTakeover(display, display.takeover, { now: now ?? serviceNow(), adIndex });
  }

  const context = { now: now ?? 0, adIndex };
  const { template, areas } = displayLayoutOf(display.theme, display.layout);
  if (isCommonTemplate(template)) return renderTemplate(display, template, context);
  const drawn = AREA_KEYS.flatMap((key) => {
    const area = areas[key];
    return area ? [areaHtml(key, renderBlock(display, area, context))] : [];
  });
  return renderStage(display, { template, areas: [renderHead(display), ...drawn] });
}

/** The number of playlist slides on the screen; 0 if it has no playlist. */
export function adCount(model: unknown): number {
  const display = normalizeDisplayModel(model);
  const { takeover, blocks, theme, layout } = display;
  if (takeover) return takeover.mode === 'break' ? playlistSlides(display).length : 0;
  const areas = Object.values(displayLayoutOf(theme, layout).areas);
  const showsPlaylist = areas.some(([block]) => block === 'ad_playlist') && blocks.ad_playlist.enabled;
  return showsPlaylist ? playlistSlides(display).length : 0;
}
