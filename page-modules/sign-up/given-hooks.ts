import { recordOf } from '#shared/lib/records';

/** The hooks that a host gave and that can be called. */
export function givenHooks<Hooks extends object>(hooks: Hooks | null | undefined): Partial<Hooks> {
  const callable = Object.entries(recordOf(hooks)).filter(([, hook]) => typeof hook === 'function');
  return Object.fromEntries(callable) as Partial<Hooks>;
}
