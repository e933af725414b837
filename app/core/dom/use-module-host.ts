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

/**
 * For a page module that changes the address itself, and tells by `expect` what it changes it to. The key is another
 * one whenever the address changed without that, as by going back: the module is then to be opened anew.
 */
export function useModuleAddress<Address extends string | null>(address: Address) {
  const expected = useRef(address);
  const [shown, setShown] = useState({ address, key: 0 });
  if (shown.address !== address) {
    const isOwnMove = expected.current === address;
    expected.current = address;
    setShown({ address, key: isOwnMove ? shown.key : shown.key + 1 });
  }
  return {
    key: shown.key,
    expect(next: Address) {
      expected.current = next;
    },
  };
}
