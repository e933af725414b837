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
  /** Epoch milliseconds, which turn the clock and the pages of long lists. */
  now?: number;
  /** Which slide of the playlist is on. It may count on for ever. */
  adIndex?: number;
}

/** The markup of a whole TV screen, as a stage of fixed size that whoever shows it scales to the room there is. */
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

/** How many slides the screen goes through; 0 when it shows no playlist. */
export function adCount(model: unknown): number {
  const display = normalizeDisplayModel(model);
  const { takeover, blocks, theme, layout } = display;
  if (takeover) return takeover.mode === 'break' ? playlistSlides(display).length : 0;
  const areas = Object.values(displayLayoutOf(theme, layout).areas);
  const showsPlaylist = areas.some(([block]) => block === 'ad_playlist') && blocks.ad_playlist.enabled;
  return showsPlaylist ? playlistSlides(display).length : 0;
}
