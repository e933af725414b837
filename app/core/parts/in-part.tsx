import { type ComponentType, Suspense, startTransition, use, useReducer } from 'react';
import { reportCrash } from '../crashes/crash-reports';
import { PartFailed } from './part-failed';

/** Imports the file that exports a component of this name. */
export type LoadPart<Name extends string, Props> = () => Promise<
  Readonly<Record<Name, ComponentType<Props>>>
>;

const LOADS_AHEAD: (() => Promise<void>)[] = [];

/**
 * A component whose code stays out of the page's first script, and is loaded when it is first drawn, or ahead in a
 * quiet moment. It comes up once it is there, without disturbing what is on screen.
 */
export function inPart<Name extends string, Props extends object>(
  load: LoadPart<Name, Props>,
  name: Name,
): ComponentType<Props> {
  const Part = suspendingPart(load, name);
  // biome-ignore lint/correctness/noComponentHookFactories: called once for each part, while the page's code is loaded.
  return function PartInPlace(props: Props) {
    return (
      <Suspense>
        <Part {...props} />
      </Suspense>
    );
  };
}

/** The same for what fills the page: until it is there, the closest `Suspense` decides what is seen. */
export function suspendingPart<Name extends string, Props extends object>(
  load: LoadPart<Name, Props>,
  name: Name,
): ComponentType<Props> {
  let loading: Promise<ComponentType<Props> | null> | null = null;
  let hasFailed = false;

  async function loadContent(): Promise<ComponentType<Props> | null> {
    try {
      return (await load())[name];
    } catch (error) {
      reportCrash(error);
      hasFailed = true;
      return null;
    }
  }

  function loadOnce(): Promise<ComponentType<Props> | null> {
    if (loading) return loading;
    const begun = loadContent();
    // By these React knows that it needn't wait even for a moment.
    void begun.then((value) => Object.assign(begun, { status: 'fulfilled', value }));
    loading = begun;
    return begun;
  }

  function forgetFailure(): void {
    if (!hasFailed) return;
    hasFailed = false;
    loading = null;
  }

  LOADS_AHEAD.push(() => loadOnce().then(forgetFailure));

  // biome-ignore lint/correctness/noComponentHookFactories: called once for each part, while the page's code is loaded.
  return function Part(props: Props) {
    const [, redraw] = useReducer((tries: number) => tries + 1, 0);
    const Content = use(loadOnce());
    if (Content) return <Content {...props} />;
    const tryAgain = () => {
      forgetFailure();
      startTransition(redraw);
    };
    return <PartFailed onRetry={tryAgain} onLeave={forgetFailure} />;
  };
}

/** Loads all parts one after the other, whenever the page has nothing else to do. */
export async function loadPartsAhead(): Promise<void> {
  // The development server would have to build every screen for it.
  if (import.meta.env.DEV) return;
  for (const loadAhead of LOADS_AHEAD) {
    await new Promise((resolve) => requestIdleCallback(resolve));
    await loadAhead();
  }
}
