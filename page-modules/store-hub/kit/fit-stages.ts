import { roundTo } from '#shared/lib/numbers';
import { displayImageUrl } from './asset-urls';

/** How long the longer side of a TV's canvas is, in pixels. */
const CANVAS = 1600;
const CANVAS_SHORT = 900;

/**
 * Fits every drawn TV in the element to the room that it has. Style sheets do the same, but pages may bring stages
 * that theirs don't reach.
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
