import { ShellIcon } from '../../../core/kit/icons/shell-icon';
import { useIsHubPath } from '../../../core/paths';
import { useToastStore } from '../../../core/toasts/toast-store';
import { PackDownloads } from '../right-rail/pack-downloads';
import { AccountChip } from './account-chip';
import { SearchBox } from './search-box';
import './top-bar.css';

const NO_NOTIFICATIONS = 'Notifications are not available yet';

export function TopBar() {
  return (
    <header className="qlmr-top-bar">
      <SearchBox />
      <HubDownloads />
      <button
        type="button"
        className="qlmr-btn qlmr-btn--ghost qlmr-btn--icon"
        aria-label="Notifications"
        title={NO_NOTIFICATIONS}
        onClick={() => useToastStore.getState().push({ title: NO_NOTIFICATIONS })}
      >
        <ShellIcon name="bell" />
      </button>
      <AccountChip />
    </header>
  );
}

/** Downloads show in the right rail, except where there is none. */
function HubDownloads() {
  return useIsHubPath() && <PackDownloads />;
}
