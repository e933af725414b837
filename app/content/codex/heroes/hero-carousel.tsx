/*
 * Shows one page of heroes at a time and lets the player turn pages with buttons, dots or the left
 * and right arrow keys. The parent owns the page number, so each way of turning ends in
 * `onPageChange`, and the new page arrives as a prop. After a turn by key, an effect moves the
 * focus to the first tile of the new page; a ref carries that request from the key handler to the
 * effect.
 */
import { type KeyboardEvent, useEffect, useRef } from 'react';
import type { HeroPage } from '#shared/codex/hero-pages';
import { HERO_SET_ACCENTS } from '#shared/codex/hero-traits';
import { wrapIndex } from '#shared/lib/lists';
import { clamp } from '#shared/lib/numbers';
import { ownValue } from '#shared/lib/records';
import { styleVariables } from '../../../core/kit/style-variables';
import type { CarouselHero } from './carousel-heroes';
import { HeroCarouselTile } from './hero-carousel-tile';
import './hero-carousel.css';

interface HeroCarouselProps {
  pages: readonly HeroPage<CarouselHero>[];
  selectedSlug: string | null;
  onSelect: (slug: string) => void;
  page: number;
  onPageChange: (page: number) => void;
}

/**
 * Other keys give undefined. Neither step is 0, so a falsy result means that the key isn't a
 * shortcut.
 */
const STEPS: Readonly<Record<string, number>> = { ArrowLeft: -1, ArrowRight: 1 };

/** Shows the heroes in pages. Each page contains heroes of one set. */
export function HeroCarousel({ pages, selectedSlug, onSelect, page, onPageChange }: HeroCarouselProps) {
  const heroes = useRef<HTMLDivElement>(null);
  // A ref and not state, because setting it needs no render of its own.
  const isTurnedByKey = useRef(false);
  // The filters can leave fewer pages than `page` expects: with page 4 and two pages left, the
  // index is 1. Without pages, `shown` is undefined and nothing is rendered.
  const index = clamp(page, 0, pages.length - 1);
  const shown = pages[index];

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs after the heroes of a new page are rendered.
  useEffect(() => {
    // The focused tile is gone once its page is replaced, so the first button in the list takes
    // the focus. After a click on an arrow or a dot, the focus stays where it is.
    if (isTurnedByKey.current) heroes.current?.querySelector('button')?.focus();
    // Cleared on each run, so that a later turn by click doesn't move the focus.
    isTurnedByKey.current = false;
  }, [index]);

  // Must stay below the hooks, which have to run in the same order on every render.
  if (!shown) return null;
  // Starts from the clamped index, not from `page`, so a step is counted from the page that the
  // player sees.
  const step = (by: number) => onPageChange(wrapIndex(index, pages.length, by));
  function turnByKey(event: KeyboardEvent) {
    const by = STEPS[event.key];
    if (!by) return;
    // Keeps the browser from also scrolling with the arrow key.
    event.preventDefault();
    // With a single page the index can't change and the effect wouldn't run. The flag would then
    // stay set and move the focus at some later page change.
    isTurnedByKey.current = pages.length > 1;
    step(by);
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the keys are shortcuts for its buttons.
    <section
      className="qlmr-carousel"
      style={styleVariables({ '--set': ownValue(HERO_SET_ACCENTS, shown.set) ?? 'var(--muted)' })}
      onKeyDown={turnByKey}
    >
      <header className="qlmr-carousel__head">
        <h2>{shown.label}</h2>
        <button
          type="button"
          className="qlmr-btn qlmr-btn--icon"
          aria-label="Previous page of heroes"
          disabled={pages.length === 1}
          onClick={() => step(-1)}
        >
          ‹
        </button>
        <span>
          Page {index + 1} of {pages.length}
        </span>
        <button
          type="button"
          className="qlmr-btn qlmr-btn--icon"
          aria-label="Next page of heroes"
          disabled={pages.length === 1}
          onClick={() => step(1)}
        >
          ›
        </button>
      </header>
      <div ref={heroes} className="qlmr-carousel__heroes" role="listbox" aria-label="Heroes">
        {shown.heroes.map((hero) => (
          <HeroCarouselTile
            key={hero.slug}
            hero={hero}
            isSelected={hero.slug === selectedSlug}
            onSelect={() => onSelect(hero.slug)}
          />
        ))}
      </div>
      {pages.length > 1 && (
        <div className="qlmr-carousel__dots">
          {pages.map(({ label }, dot) => (
            <button
              key={label}
              type="button"
              aria-label={`Page ${dot + 1}: ${label}`}
              title={label}
              aria-current={dot === index}
              onClick={() => onPageChange(dot)}
            />
          ))}
        </div>
      )}
    </section>
  );
}
