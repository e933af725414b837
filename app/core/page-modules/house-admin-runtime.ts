import { organizerHubRuntime } from './hub-runtime';
import { pageModule } from './page-module';

/** Installs the libraries of the House console and returns its module. */
export function houseAdminRuntime() {
  organizerHubRuntime();
  return pageModule(
    'houseAdmin',
    'houseAdminRuntime: @qlmr/shared/groups-ui/house-admin did not register window.QLMR.houseAdmin',
  );
}
