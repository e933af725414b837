import { Children, type HTMLAttributes, type ReactNode, useEffect } from 'react';
import { classNames } from '#shared/lib/class-names';
import { useScrollArrows } from './use-scroll-arrows';
import './game-rail.css';

interface GameRailProps {
  /** The `data-game` or `data-value` of the tile that must be visible. */
  chosen?: string | null;
  /** Accessibility attributes and key handlers for the scrolling element. */
  track?: Pick<HTMLAttributes<HTMLDivElement>, 'role' | 'aria-label' | 'tabIndex' | 'onKeyDown'> | undefined;
  /** Rendered after the rail. */
  after?: ReactNode;
  className?: string;
  children: ReactNode;
}

/** The distance between the tile and the edge of the rail, where the arrows are. */
const ROOM = 48;

/** Scrolls only the rail and not the page, and no further than necessary. */
function bringIntoView(track: HTMLElement, { offsetLeft, offsetWidth }: HTMLElement): void {
  const furthest = offsetLeft - ROOM;
  const nearest = offsetLeft + offsetWidth + ROOM - track.clientWidth;
  track.scrollLeft = Math.min(Math.max(track.scrollLeft, nearest), furthest);
}

/** A row of game tiles that scrolls horizontally. */
export function GameRail({ chosen, track: trackProps, after, className, children }: GameRailProps) {
  const { track, arrows, scroll } = useScrollArrows(Children.count(children));

  useEffect(() => {
    const tile = track.current?.querySelector<HTMLElement>(
      `[data-game="${chosen}"], [data-value="${chosen}"]`,
    );
    if (track.current && tile) bringIntoView(track.current, tile);
  }, [chosen, track]);

  return (
    <div className={classNames('qlmr-gamerail', className)}>
      <button
        type="button"
        className="qlmr-gamerail__arrow"
        aria-label="Scroll games left"
        hidden={!arrows.left}
        onClick={() => scroll(-1)}
      >
        ‹
      </button>
      <div ref={track} className="qlmr-gamerail__track" {...trackProps}>
        {children}
      </div>
      <button
        type="button"
        className="qlmr-gamerail__arrow"
        aria-label="Scroll games right"
        hidden={!arrows.right}
        onClick={() => scroll(1)}
      >
        ›
      </button>
      {after}
    </div>
  );
}
