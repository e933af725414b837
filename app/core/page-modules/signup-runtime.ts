import { PHYSICAL_GAME_NOTICE } from '#shared/account/legal';
import { postalCodeModule, signupCoreModule } from '#shared/account/page-modules';
import { gameModule } from '#shared/games/page-module';
import { installModule } from '#shared/lib/qlmr';
import { pageModule } from './page-module';

/** Installs the rules and texts of the sign-up screens and returns the module that renders them. */
export function installSignupRuntime() {
  installModule('signupCore', signupCoreModule, 'merge');
  installModule('postalCode', postalCodeModule, 'merge');
  installModule('copy', { PHYSICAL_GAME_NOTICE }, 'merge');
  // "add" keeps the games that other hosts have defined.
  installModule('game', gameModule, 'add');
  return pageModule('signup', 'Sign-up runtime: the shared sign-up module did not register QLMR.signup.');
}
