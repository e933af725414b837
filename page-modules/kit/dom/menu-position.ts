const MARGIN = 8;

type Edges = Pick<DOMRectReadOnly, 'left' | 'right' | 'top' | 'bottom'>;

interface Size {
  width: number;
  height: number;
}

export type MenuAlign = 'left' | 'right';

/** Places a menu below its trigger, or on another side if the viewport has more room there. */
export function menuPosition(trigger: Edges, menu: Size, viewport: Size, align: MenuAlign, gap = 4) {
  const alignedRight = trigger.right - menu.width;
  const wanted = align === 'right' ? alignedRight : trigger.left;
  const overflows = wanted + menu.width > viewport.width - MARGIN;

  const below = trigger.bottom + gap;
  const above = trigger.top - gap - menu.height;
  const fitsBelow = below + menu.height <= viewport.height - MARGIN;

  return {
    left: Math.max(overflows ? alignedRight : wanted, MARGIN),
    top: fitsBelow || above < MARGIN ? below : above,
  };
}
