import { organizerHubRuntime } from './hub-runtime';
import { pageModule } from './page-module';

/** Installs what the console of a House reads, and answers the console. */
export function houseAdminRuntime() {
  organizerHubRuntime();
  return pageModule(
    'houseAdmin',
    'houseAdminRuntime: @qlmr/shared/groups-ui/house-admin did not register window.QLMR.houseAdmin',
  );
}
