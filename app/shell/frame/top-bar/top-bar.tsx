import { useIsHubPath } from '../../../core/paths';
import { PackDownloads } from '../right-rail/pack-downloads';
import { AccountChip } from './account-chip';
import { NotificationMenu } from './notification-menu';
import { SearchBox } from './search-box';
import './top-bar.css';

export function TopBar() {
  return (
    <header className="qlmr-top-bar">
      <SearchBox />
      <HubDownloads />
      <NotificationMenu />
      <AccountChip />
    </header>
  );
}

/** Downloads show in the right rail, except where there is none. */
function HubDownloads() {
  return useIsHubPath() && <PackDownloads />;
}
