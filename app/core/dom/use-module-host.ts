import { type RefCallback, useRef, useState } from 'react';
import { type NavigateOptions, type To, useHref, useLocation, useNavigate } from 'react-router';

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
 * For a page module that changes the address itself, by `move`. The key is another one whenever the address changed
 * without that, as by going back: the module is then to be opened anew.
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
    /** The module stays until the next screen has come, and must not take back a player who is on the way there. */
    move(next: Address, to: To, options?: NavigateOptions) {
      if (![hash, ownHash.current].includes(window.location.hash)) return;
      expected.current = next;
      navigate(to, options);
      ownHash.current = window.location.hash;
    },
  };
}
