import { esc } from '#shared/lib/markup';
import { installedModule } from '#shared/lib/qlmr';
import { adLayerState, type RotationPhase, renderAdSlide } from './draw/ad-slide';
import { DISPLAY_LAYOUTS } from './draw/display-layouts';
import { pageRows, rowsPerPage } from './draw/page-rows';
import { adCount, renderDisplay } from './draw/render-display';
import { timerText } from './draw/timer-text';
import { safeMediaUrl, safeShopImageUrl } from './model/media-paths';
import { textWithin } from './model/reading';
import { SCREEN_BLOCK_KEYS, SCREEN_THEMES } from './screen-choices';

/** The function that places full-screen ads in time, if the host of the TV has installed one. */
function installedPhase(): RotationPhase | undefined {
  const { rotationPhase } = installedModule<{ rotationPhase: RotationPhase }>('screens');
  return typeof rotationPhase === 'function' ? rotationPhase : undefined;
}

/** The functions that draw TV screens. Installed as `storeDisplays` on the `QLMR` namespace. */
export const storeDisplaysModule = {
  renderDisplay,
  adCount,
  renderAdSlide,
  adLayerState: (model: unknown, now: number, height?: number) =>
    adLayerState(model, now, height, installedPhase()),
  timerText,
  pageRows,
  rowsPerPage,
  /** Returns "" for everything but texts and numbers. */
  esc: (value: unknown) => esc(textWithin(value, Number.POSITIVE_INFINITY)),
  safeMediaUrl,
  safeShopImageUrl,
  THEMES: SCREEN_THEMES,
  LAYOUTS: DISPLAY_LAYOUTS,
  BLOCK_KEYS: SCREEN_BLOCK_KEYS,
};
