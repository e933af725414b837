import { PHYSICAL_GAME_NOTICE } from '#shared/account/legal';
import { postalCodeModule, signupCoreModule } from '#shared/account/page-modules';
import { gameModule } from '#shared/games/page-module';
import { installModule } from '#shared/lib/qlmr';
import { pageModule } from './page-module';

/** Installs the rules and texts that the sign-up screens read, and answers the module that draws them. */
export function installSignupRuntime() {
  installModule('signupCore', signupCoreModule, 'merge');
  installModule('postalCode', postalCodeModule, 'merge');
  installModule('copy', { PHYSICAL_GAME_NOTICE }, 'merge');
  // Other hosts' games count more than ours.
  installModule('game', gameModule, 'add');
  return pageModule('signup', 'Sign-up runtime: the shared sign-up module did not register QLMR.signup.');
}
