/*
 * Draws the advertising playlist of a display with all its slides in the markup at once and marks
 * the one to show. `playlistSlides` supplies at least one slide, falling back from ads to the next
 * event, then to a release, then to the shop itself. `playlistHtml` turns the caller's ad index
 * into a position in that list and adds the dots and the decorations of two themes.
 */
import type { Display } from '#shared/displays/model/display-model';
import { classNames } from '#shared/lib/class-names';
import { wrapIndex } from '#shared/lib/lists';
import { html, type Markup } from '#shared/lib/markup';
import { numberOr } from '#shared/lib/numbers';
import { dotted } from './parts';

/**
 * A slide is either a picture or three lines of text; the presence of `url` tells them apart here
 * and when drawing.
 */
type PlaylistSlide = { url: string; alt: string } | { kicker: string; headline: string; line: string };

/**
 * The slides of the playlist. Without ads they are made from the shop's events and releases, so that the playlist is
 * never empty.
 */
export function playlistSlides({ ads, shop, events, releases }: Display): PlaylistSlide[] {
  // An ad with only a title becomes a text slide under the shop's name, and one with neither
  // picture nor title is left out. If that removes all ads, the fallbacks below apply.
  const slides = ads.flatMap(({ url, title }): PlaylistSlide[] => {
    if (url) return [{ url, alt: title }];
    return title ? [{ kicker: shop.name, headline: title, line: '' }] : [];
  });
  if (slides.length > 0) return slides;

  const [event] = events;
  if (event) {
    const { dw, d, time, title } = event;
    return [{ kicker: 'Up next', headline: title, line: dotted(`${dw} ${d}`, time) }];
  }
  const [release] = releases;
  if (release) return [{ kicker: 'New release', headline: release.name, line: release.date }];
  return [{ kicker: '', headline: shop.name, line: shop.tagline }];
}

export function playlistHtml(display: Display, adIndex: unknown): Markup {
  const slides = playlistSlides(display);
  // The index comes unchecked, so a value that isn't a number counts as 0 and fractions are
  // rounded down. It is wrapped by the number of slides drawn, which can be smaller than the
  // number of ads.
  const current = wrapIndex(0, slides.length, Math.floor(numberOr(adIndex, 0)));
  // Slides and dots use the same index, so the marked dot belongs to the visible slide.
  const mark = (index: number) => index === current && 'sd-on';
  const drawn = slides.map((slide, index) => {
    const classes = classNames('sd-slide', 'url' in slide && 'sd-slide-img', mark(index));
    return html`<div class="${classes}">${slideHtml(slide)}</div>`;
  });
  const dots = slides.map((_, index) => html`<i class="${mark(index)}"></i>`);
  return html`${display.theme === 'tavern' && html`<div class="sd-wanted">WANTED</div>`}<div class="sd-ad">${drawn}${
    slides.length > 1 && html`<div class="sd-dots">${dots}</div>`
  }</div>${display.theme === 'cork' && html`<div class="sd-cap">On the counter now</div>`}`;
}

function slideHtml(slide: PlaylistSlide): Markup {
  if ('url' in slide) return html`<img class="sd-ad-img" src="${slide.url}" alt="${slide.alt}">`;
  const { kicker, headline, line } = slide;
  return html`<span class="sd-k">${kicker}</span><span class="sd-h">${headline}</span><span class="sd-s">${line}</span>`;
}
