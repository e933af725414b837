import { TERMS_VERSION } from '#shared/account/legal';

/** The version of the terms that players must have accepted. */
export function termsVersion() {
  let version: string = TERMS_VERSION;
  return {
    current: () => version,
    /** Requires everybody to accept the terms again. */
    change(to: string): void {
      version = to;
    },
  };
}
