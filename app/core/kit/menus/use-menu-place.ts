import { type RefObject, useLayoutEffect, useState } from 'react';
import { type MenuAlign, menuPosition } from './menu-position';

interface Place {
  top: number;
  left: number;
}

/** Where the menu stands in the viewport; null until it has been measured. It stays with its trigger. */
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
      const size = { width: menu.current.offsetWidth, height: menu.current.offsetHeight };
      const viewport = { width: window.innerWidth, height: window.innerHeight };
      setPlace(menuPosition(trigger.current.getBoundingClientRect(), size, viewport, align, gap));
    };
    measure();
    window.addEventListener('scroll', measure, true);
    window.addEventListener('resize', measure);
    return () => {
      window.removeEventListener('scroll', measure, true);
      window.removeEventListener('resize', measure);
    };
  }, [trigger, menu, align, gap]);
  return place;
}
