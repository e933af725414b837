/*
 * Measures the trigger and the menu, lets `menuPosition` work out the place and keeps it as state.
 * The menu has to be rendered while the place is still null, because its size is part of the
 * calculation. The first measurement runs in a layout effect, so the menu is placed before the
 * browser paints.
 */
import { type RefObject, useLayoutEffect, useState } from 'react';
import { type MenuAlign, menuPosition } from '#modules/kit/dom/menu-position';

interface Place {
  top: number;
  left: number;
}

/**
 * The menu's position in the viewport, or null before it was measured. It is updated when the trigger moves or the menu
 * changes its size.
 */
export function useMenuPlace(
  trigger: RefObject<HTMLElement | null>,
  menu: RefObject<HTMLElement | null>,
  align: MenuAlign,
  gap?: number,
): Place | null {
  const [place, setPlace] = useState<Place | null>(null);
  useLayoutEffect(() => {
    const measure = () => {
      if (!trigger.current || !menu.current) return;
      // These sizes ignore CSS transforms, so a scaled menu is measured at its full size.
      const size = { width: menu.current.offsetWidth, height: menu.current.offsetHeight };
      const viewport = { width: window.innerWidth, height: window.innerHeight };
      setPlace(menuPosition(trigger.current.getBoundingClientRect(), size, viewport, align, gap));
    };
    measure();
    const sizes = new ResizeObserver(measure);
    if (menu.current) sizes.observe(menu.current);
    // Scroll events of inner elements don't bubble. The capture phase lets the window notice them
    // too.
    window.addEventListener('scroll', measure, true);
    window.addEventListener('resize', measure);
    return () => {
      sizes.disconnect();
      window.removeEventListener('scroll', measure, true);
      window.removeEventListener('resize', measure);
    };
  }, [trigger, menu, align, gap]);
  return place;
}
