import { type RefCallback, useRef, useState } from 'react';
import { type NavigateOptions, type To, useHref, useLocation, useNavigate } from 'react-router';

/**
 * Returns the `ref` of the element in which a page module is mounted. The module is mounted once and doesn't see new
 * props, so it must call the hooks through `latest`.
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
 * For a page module that changes the address itself, with `move`. The `key` changes when the address changed in another
 * way, e.g. by going back: mount the module again then.
 */
export function useModuleAddress<Address extends string | null>(address: Address) {
  const navigate = useNavigate();
  const hash = new URL(useHref(useLocation()), window.location.href).hash;
  const ownHash = useRef(hash);
  const expected = useRef(address);
  const [shown, setShown] = useState({ address, key: 0 });
  if (shown.address !== address) {
    const isOwnMove = expected.current === address;
    expected.current = address;
    setShown({ address, key: isOwnMove ? shown.key : shown.key + 1 });
  }
  return {
    key: shown.key,
    /**
     * After the user has left for another screen, the module stays mounted until that screen is loaded. It must not
     * navigate back meanwhile.
     */
    move(next: Address, to: To, options?: NavigateOptions) {
      if (![hash, ownHash.current].includes(window.location.hash)) return;
      expected.current = next;
      navigate(to, options);
      ownHash.current = window.location.hash;
    },
  };
}
