import { TERMS_VERSION } from '#shared/account/legal';

/** The terms that players must have accepted. */
export function termsVersion() {
  let version: string = TERMS_VERSION;
  return {
    current: () => version,
    /** From now on everybody has to agree anew. */
    change(to: string): void {
      version = to;
    },
  };
}
