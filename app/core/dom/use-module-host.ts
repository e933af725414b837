import { type RefCallback, useRef, useState } from 'react';

/**
 * Gives a page module an element to live in for as long as it is on screen. It is mounted once and never drawn
 * again, so `mount` has it call the hooks through `latest`.
 */
export function useModuleHost<Hooks>(
  hooks: Hooks,
  mount: (element: HTMLElement, latest: () => Hooks) => () => void,
): RefCallback<HTMLElement> {
  const latest = useRef(hooks);
  latest.current = hooks;
  const [host] = useState(() => (element: HTMLElement | null) => {
    if (element) return mount(element, () => latest.current);
  });
  return host;
}
