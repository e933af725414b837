import { useEffect, useRef, useState } from 'react';
import { useLocation } from 'react-router';
import { type KeyInGroup, moveFocus } from '#shared/ui/dom/arrow-focus';
import { desktopBridge } from '../../../core/device/desktop-bridge';
import { useEscape } from '../../../core/dom/use-escape';
import { useOutside } from '../../../core/dom/use-outside';
import { ShellIcon } from '../../../core/kit/icons/shell-icon';
import { inPart } from '../../../core/parts/in-part';

const SearchResults = inPart(() => import('./search-results'), 'SearchResults');

const RESULTS = '.qlmr-search__result';

/** Leads to whatever in the client has the name that is typed. */
export function SearchBox() {
  const box = useRef<HTMLDivElement>(null);
  const input = useRef<HTMLInputElement>(null);
  const isMac = useIsMac();
  const [query, setQuery] = useState('');
  // Whatever leads to another screen closes the results.
  const { key: screen } = useLocation();
  const [openAt, setOpenAt] = useState<string | null>(null);
  const hasResults = openAt === screen && query.trim() !== '';
  const close = () => setOpenAt(null);
  useOutside('mousedown', [box], close);
  useOutside('focusin', [box], close);
  useEscape(hasResults, () => {
    close();
    input.current?.focus();
  });

  useEffect(() => {
    const focusOnShortcut = (event: KeyboardEvent) => {
      const hasModifier = event.ctrlKey || event.metaKey;
      if (!hasModifier || event.key.toLowerCase() !== 'k') return;
      event.preventDefault();
      // Behind a dialog the next keys would lead away from what is being written there.
      if (!document.querySelector('.qlmr-overlay:not([inert])')) input.current?.focus();
    };
    document.addEventListener('keydown', focusOnShortcut);
    return () => document.removeEventListener('keydown', focusOnShortcut);
  }, []);

  const onKeyDown = (event: KeyInGroup & { target: EventTarget }) => {
    if (event.key === 'ArrowDown' || event.key === 'ArrowUp') moveFocus(event, RESULTS);
    if (event.key === 'Enter' && event.target === input.current) {
      box.current?.querySelector<HTMLElement>(RESULTS)?.click();
    }
  };
  const leave = () => {
    close();
    setQuery('');
  };

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the arrows lead from the field into what it has found.
    <div ref={box} className="qlmr-search" onKeyDown={onKeyDown}>
      <ShellIcon name="search" />
      <input
        ref={input}
        type="text"
        placeholder="Search..."
        aria-label="Search"
        autoComplete="off"
        value={query}
        onChange={({ target }) => {
          setQuery(target.value);
          setOpenAt(screen);
        }}
        onFocus={() => setOpenAt(screen)}
      />
      <kbd>{isMac ? '⌘K' : 'Ctrl+K'}</kbd>
      {hasResults && <SearchResults query={query} onLeave={leave} />}
    </div>
  );
}

function useIsMac(): boolean {
  const [isMac, setMac] = useState(false);
  useEffect(() => {
    desktopBridge()
      ?.getPlatform()
      .then(
        (platform) => setMac(platform === 'darwin'),
        () => {},
      );
  }, []);
  return isMac;
}
