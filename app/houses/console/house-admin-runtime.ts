import { deleteAccountCoreModule } from '#shared/account/page-modules';
import { houseAdmin } from '#shared/house-ui/mount-house-admin';
import { installModule } from '#shared/lib/qlmr';
import { permissionsModule } from '#shared/permissions/page-module';

/** Installs what the console of houses looks up on the page, and answers the console. */
export function houseAdminRuntime(): typeof houseAdmin {
  installModule('deleteAccountCore', deleteAccountCoreModule, { whenPresent: 'add' });
  installModule('permissions', permissionsModule, { whenPresent: 'replace' });
  return houseAdmin;
}
