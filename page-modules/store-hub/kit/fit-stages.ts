import { roundTo } from '#shared/lib/numbers';
import { displayImageUrl } from './asset-urls';

/** The longer side of a TV screen, in the pixels of its drawing. */
const CANVAS = 1600;
const CANVAS_SHORT = 900;

/**
 * Scales all TV screens in the element to the available width. display-thumb.css does the same, but registered pages of
 * other hosts may be drawn without that style sheet.
 */
export function fitStages(element: ParentNode | null | undefined): void {
  if (typeof element?.querySelectorAll !== 'function') return;
  for (const stage of element.querySelectorAll<HTMLElement>('[data-sh-stage]')) {
    scaleStage(stage);
    for (const image of stage.querySelectorAll('img[src]')) {
      const source = image.getAttribute('src') ?? '';
      const address = displayImageUrl(source);
      if (!address) image.removeAttribute('src');
      else if (address !== source) image.setAttribute('src', address);
    }
  }
}

function scaleStage(stage: HTMLElement): void {
  const inner = stage.firstElementChild;
  const { clientWidth: width, clientHeight: height } = stage;
  const isPortrait = stage.dataset.shStage === 'p';
  if (!(inner instanceof HTMLElement) || !width || (isPortrait && !height)) return;
  const scale = roundTo((isPortrait ? height : width) / CANVAS, 4);
  inner.style.transform = `scale(${scale})`;
  inner.style.left = isPortrait ? `${roundTo((width - CANVAS_SHORT * scale) / 2, 2)}px` : '0px';
}
