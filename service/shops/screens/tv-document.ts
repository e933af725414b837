import { html, type Markup, trustedMarkup } from '#shared/lib/markup';
import { colorStyleSheet } from '#shared/tokens/style-sheet';
import styles from './tv.css?inline';

/**
 * Polls the service every few seconds, or every second while a round's clock runs, and replaces the picture only when
 * all images of the new one are loaded. While the service can't be reached the last picture stays. An image that fails
 * to load is replaced by its `data-fb-text` and tried again with each request. The position in the ads depends on the
 * clock, so that a new picture continues where the last one was.
 */
const SCRIPT = trustedMarkup(`
  let shown = '';
  let missing = [];
  function doWithout(image) {
    missing.push(image.src);
    const { fbClosest, fbAddClass, fbText } = image.dataset;
    const place = fbClosest && image.closest(fbClosest);
    image.hidden = true;
    if (!place) return;
    place.classList.add(fbAddClass);
    place.append(fbText);
  }
  function allImages(picture) {
    const images = [...picture.querySelectorAll('img')];
    missing = [];
    return Promise.all(images.map((image) => image.decode().catch(() => doWithout(image))));
  }
  /** True if at least one of the missing images can be loaded now. */
  function canMend() {
    return Promise.any(missing.map((src) => Object.assign(new Image(), { src }).decode())).then(() => true, () => false);
  }
  function showOnly(items, index, mark) {
    items.forEach((item, at) => item.classList.toggle(mark, at === index));
  }
  function takeTurns(picture) {
    const seconds = Date.now() / 1000;
    const screen = picture.querySelector('.tv-screen');
    const slides = screen ? [...screen.querySelectorAll('.sd-slide')] : [];
    if (slides.length > 1) {
      const index = Math.floor(seconds / screen.dataset.each) % slides.length;
      showOnly(slides, index, 'sd-on');
      showOnly([...screen.querySelectorAll('.sd-dots > i')], index, 'sd-on');
    }
    const ads = picture.querySelector('.tv-ads');
    if (ads) {
      const { every, each } = ads.dataset;
      const sinceLastRun = seconds % (Number(every) + each * ads.children.length);
      showOnly([...ads.children], Math.floor((sinceLastRun - every) / each), 'tv-ad--on');
    }
  }
  function pause() {
    const clock = document.querySelector('.sd-tstat .sd-tm');
    return /^[0-9]/.test(clock?.textContent ?? '') ? 1000 : 5000;
  }
  async function refresh() {
    try {
      const answer = await fetch(location.href, { signal: AbortSignal.timeout(20_000) });
      if (answer.redirected) location.replace(answer.url);
      const text = await answer.text();
      if (!answer.ok || answer.redirected || (text === shown && !(await canMend()))) return;
      const next = new DOMParser().parseFromString(text, 'text/html');
      const picture = document.importNode(next.querySelector('main'), true);
      await allImages(picture);
      takeTurns(picture);
      document.querySelector('main').replaceWith(picture);
      document.title = next.title;
      shown = text;
    } catch {
    } finally {
      setTimeout(refresh, pause());
    }
  }
  allImages(document);
  takeTurns(document);
  setInterval(() => takeTurns(document), 500);
  setTimeout(refresh, pause());
`);

export function tvDocument(title: string, content: Markup): string {
  return html`<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width" />
    <title>${title}</title>
    <style>${trustedMarkup(colorStyleSheet())}${trustedMarkup(styles)}</style>
  </head>
  <body>
    <main class="tv">${content}</main>
    <script>${SCRIPT}</script>
  </body>
</html>`.toString();
}
