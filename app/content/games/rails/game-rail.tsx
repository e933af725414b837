import { Children, type HTMLAttributes, type ReactNode, useEffect } from 'react';
import { classNames } from '#shared/lib/class-names';
import { useScrollArrows } from './use-scroll-arrows';
import './game-rail.css';

interface GameRailProps {
  /** The `data-game` or `data-value` of the tile to keep in view. */
  chosen?: string | null;
  /** What the track is to assistive technology, and its keys. */
  track?: Pick<HTMLAttributes<HTMLDivElement>, 'role' | 'aria-label' | 'tabIndex' | 'onKeyDown'> | undefined;
  /** Stands behind the rail. */
  after?: ReactNode;
  className?: string;
  children: ReactNode;
}

/** Keeps a tile clear of the arrows. */
const ROOM = 48;

/** Moves the rail alone, as little as needed. The page stays where it is, also when it opens with a rail further down. */
function bringIntoView(track: HTMLElement, { offsetLeft, offsetWidth }: HTMLElement): void {
  const furthest = offsetLeft - ROOM;
  const nearest = offsetLeft + offsetWidth + ROOM - track.clientWidth;
  track.scrollLeft = Math.min(Math.max(track.scrollLeft, nearest), furthest);
}

/** A row of game tiles that scrolls sideways. */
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
