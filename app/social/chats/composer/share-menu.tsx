/*
 * Offers things to share and reports the chosen one by kind, id and title. The menu has two
 * levels: first the user's own lobby and the searchable kinds, then a search within one kind. The
 * open menu is mounted only while it is shown, so it starts at the first level each time. A choice
 * on either level passes through the same function, which closes the menu before it reports. While
 * the maximum number of shares is reached, the menu can still be opened and searched, but its
 * entries are disabled.
 */
import { type KeyboardEvent, type RefObject, useEffect, useRef, useState } from 'react';
import { moveFocus } from '#modules/kit/dom/arrow-focus';
import { MESSAGE_SHARES_MAX } from '#shared/chat/message-limits';
import type { ShareKind } from '#shared/chat/shares';
import { useEscape } from '../../../core/dom/use-escape';
import { useOutside } from '../../../core/dom/use-outside';
import { Icon } from '../../../core/kit/icons/icon';
import { useLobbyStore } from '../../../play/lobby/lobby-store';
import { useKeptLobby } from '../../../play/lobby/use-kept-lobby';
import { SHARE_KIND_LABELS } from './composer-spans';
import {
  PLAYER_QUERY_MIN,
  SHARE_SEARCH_KINDS,
  type ShareSearchKind,
  type ShareTarget,
  searchShareTargets,
} from './share-search';
import { useTypedSearch } from './use-typed-search';
import './composer-popover.css';

interface ShareMenuProps {
  /** The maximum number of shares is reached. */
  full: boolean;
  disabled?: boolean;
  /**
   * Gets the title unshortened. It is cut when the text for the message field is made.
   */
  onPick: (kind: ShareKind, id: string, title: string) => void;
  /**
   * Replaces the search through the service if given.
   */
  search?: typeof searchShareTargets;
}

/** A button that opens a menu to share events, shops and the like in a message. */
export function ShareMenu({ disabled = false, ...menu }: ShareMenuProps) {
  const [isOpen, setOpen] = useState(false);
  const button = useRef<HTMLButtonElement>(null);
  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    // The keys are handled around both button and menu, so the first arrow key can lead from the
    // button into the entries. While the menu is closed, they keep their usual effect.
    if (isOpen && (event.key === 'ArrowDown' || event.key === 'ArrowUp')) {
      moveFocus(event, '.qlmr-composer-popover__entry');
    }
  };
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: arrow keys move from the button into its menu.
    <div onKeyDown={onKeyDown}>
      <button
        ref={button}
        type="button"
        className="qlmr-btn qlmr-btn--icon"
        title="Share something"
        aria-label="Share"
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        disabled={disabled}
        onClick={() => setOpen(!isOpen)}
      >
        <Icon name="plus" />
      </button>
      {isOpen && !disabled && <OpenMenu {...menu} button={button} onClose={() => setOpen(false)} />}
    </div>
  );
}

interface OpenMenuProps extends Omit<ShareMenuProps, 'disabled'> {
  button: RefObject<HTMLButtonElement | null>;
  onClose: () => void;
}

/**
 * Holds the chosen kind, where null stands for the first level.
 */
function OpenMenu({ full, onPick, search = searchShareTargets, button, onClose }: OpenMenuProps) {
  const menu = useRef<HTMLDivElement>(null);
  const [kind, setKind] = useState<ShareSearchKind | null>(null);
  const returnFocus = () => button.current?.focus();
  // The button counts as inside. Otherwise pressing it would close the menu, and the click that
  // follows would open it again.
  useOutside('mousedown', [button, menu], onClose);
  // Covers leaving the menu by keyboard, where no mouse button is pressed.
  useOutside('focusin', [button, menu], onClose);
  // Closes the menu from both levels. The focused element disappears with it, so the focus goes to
  // the button.
  useEscape(true, () => {
    onClose();
    returnFocus();
  });

  // Unlike Escape, this doesn't give the focus to the button, so `onPick` can decide where it
  // goes.
  const pick = (shared: ShareKind, id: string, title: string) => {
    onClose();
    onPick(shared, id, title);
  };
  // The search disappears together with its focused control. From the button, the arrow keys reach
  // the kinds again.
  const goBack = () => {
    setKind(null);
    returnFocus();
  };
  return (
    <div ref={menu} className="qlmr-composer-popover" role="dialog" aria-label="Share">
      {full && (
        <p className="qlmr-composer-popover__hint">{`Max ${MESSAGE_SHARES_MAX} shares per message.`}</p>
      )}
      {kind ? (
        <TargetSearch
          kind={kind}
          full={full}
          search={search}
          onPick={({ id, label }) => pick(kind, id, label)}
          onBack={goBack}
        />
      ) : (
        <>
          <MyLobby full={full} onPick={({ id, label }) => pick('lobby', id, label)} />
          {SHARE_SEARCH_KINDS.map((searched) => (
            <button
              key={searched}
              type="button"
              className="qlmr-composer-popover__entry"
              disabled={full}
              onClick={() => setKind(searched)}
            >
              {SHARE_KIND_LABELS[searched]}
            </button>
          ))}
        </>
      )}
    </div>
  );
}

interface PickProps {
  full: boolean;
  onPick: (target: ShareTarget) => void;
}

/**
 * Lobbies can't be searched, so the user's own one is offered directly, and nothing is shown
 * without one.
 */
function MyLobby({ full, onPick }: PickProps) {
  const current = useLobbyStore((store) => store.lobby);
  const kept = useKeptLobby();
  // The lobby in the store takes precedence, and the kept one only fills in when there is none.
  const lobby = current ?? kept;
  if (!lobby) return null;
  // An empty title is replaced as well, which `??` would not do. The message then shows "[Lobby:
  // My lobby]".
  const target = { id: lobby.code, label: lobby.title || 'My lobby' };
  return (
    <button
      type="button"
      className="qlmr-composer-popover__entry"
      disabled={full}
      onClick={() => onPick(target)}
    >
      My lobby
    </button>
  );
}

interface TargetSearchProps extends PickProps {
  kind: ShareSearchKind;
  search: typeof searchShareTargets;
  onBack: () => void;
}

/**
 * Going back unmounts the search, so every kind starts with an empty query.
 */
function TargetSearch({ kind, full, search, onPick, onBack }: TargetSearchProps) {
  const [query, setQuery] = useState('');
  const { results, isSearching } = useTypedSearch(kind, query, (wanted) => search(kind, wanted));
  const field = useRef<HTMLInputElement>(null);
  // Lets the user type at once after choosing a kind. The focus also stays inside the menu this
  // way, although the pressed entry is gone.
  useEffect(() => field.current?.focus(), []);
  // Trimmed like the query in `searchPlayers`, so that the hint agrees with it: " a " counts as
  // one letter and finds nobody. The hint appears only if there are no results and no search is
  // running.
  const needsMore = kind === 'player' && query.trim().length < PLAYER_QUERY_MIN;
  return (
    <>
      <div className="qlmr-composer-popover__search">
        <button
          type="button"
          className="qlmr-btn qlmr-btn--ghost qlmr-btn--icon"
          aria-label="Back"
          onClick={onBack}
        >
          ←
        </button>
        <input
          ref={field}
          type="search"
          name="share-query"
          aria-label="Search to share"
          placeholder={`Search ${SHARE_KIND_LABELS[kind].toLowerCase()}…`}
          value={query}
          onChange={({ target }) => setQuery(target.value)}
        />
      </div>
      {results.map((target) => (
        <button
          key={target.id}
          type="button"
          className="qlmr-composer-popover__entry"
          disabled={full}
          onClick={() => onPick(target)}
        >
          <span>{target.label}</span>
          {target.hint && <small>{target.hint}</small>}
        </button>
      ))}
      {results.length === 0 && (
        <p className="qlmr-composer-popover__hint" role="status">
          {isSearching ? 'Searching…' : needsMore ? 'Type 2+ letters.' : 'No results.'}
        </p>
      )}
    </>
  );
}
