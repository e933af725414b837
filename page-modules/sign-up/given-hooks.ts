/** Wraps the host's hooks, keeping their `this`. Properties that aren't functions count as missing. */
export function givenHooks<Hooks extends object>(hooks: Hooks | null | undefined): Partial<Hooks> {
  return new Proxy<Partial<Hooks>>(
    {},
    {
      get(_, name) {
        const hook: unknown = Reflect.get(Object(hooks), name);
        return typeof hook === 'function' ? hook.bind(hooks) : undefined;
      },
    },
  );
}
