/*
 * Lays out the top bar: search, downloads, the bell and the account chip. `TopBar` holds no state.
 * Whether downloads belong here is decided in `HubDownloads`, which asks for the path itself and
 * draws nothing outside the hubs.
 */
import { ShellIcon } from '../../../core/kit/icons/shell-icon';
import { useIsHubPath } from '../../../core/paths';
import { PackDownloads } from '../right-rail/pack-downloads';
import { AccountChip } from './account-chip';
import { SearchBox } from './search-box';
import './top-bar.css';

export function TopBar() {
  return (
    <header className="qlmr-top-bar">
      <SearchBox />
      <HubDownloads />
      <button type="button" className="qlmr-btn qlmr-btn--ghost qlmr-btn--icon" aria-label="Notifications">
        <ShellIcon name="bell" />
      </button>
      <AccountChip />
    </header>
  );
}

/** Downloads are shown in the right rail. Hubs don't have one. */
function HubDownloads() {
  return useIsHubPath() && <PackDownloads />;
}
