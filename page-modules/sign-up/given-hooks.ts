/** The hooks of a host's object, which may be methods of its class. Those that can't be called count as missing. */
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
