import { postalCodeModule, signupCoreModule } from '#shared/account/page-modules';
import type { SignupModule } from '#shared/account-ui/signup/signup';
import '#shared/account-ui/signup/signup';
import { PHYSICAL_GAME_NOTICE } from '#shared/account/legal';
import { gameModule } from '#shared/games/page-module';
import { installModule, qlmrNamespace } from '#shared/lib/qlmr';
import { isRecord } from '#shared/lib/records';

const OVERWRITE = { whenPresent: 'merge' } as const;

/** Installs the rules and texts that the sign-up screens read, and answers the module that draws them. */
export function installSignupRuntime(): SignupModule {
  installModule('signupCore', signupCoreModule, OVERWRITE);
  installModule('postalCode', postalCodeModule, OVERWRITE);
  installModule('copy', { PHYSICAL_GAME_NOTICE }, OVERWRITE);
  // Other hosts install more of the games than is needed here.
  installModule('game', gameModule, { whenPresent: 'add' });
  const { signup } = qlmrNamespace();

  if (!isSignupModule(signup)) {
    throw new Error('Sign-up runtime: the shared sign-up module did not register QLMR.signup.');
  }
  return signup;
}

function isSignupModule(value: unknown): value is SignupModule {
  return isRecord(value) && 'bindForm' in value;
}
