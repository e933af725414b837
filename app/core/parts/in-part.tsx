import { type ComponentType, Suspense, startTransition, use, useReducer } from 'react';
import { reportCrash } from '../crashes/crash-reports';
import { PartFailed } from './part-failed';

/** Imports the file that exports a component with this name. */
export type LoadPart<Name extends string, Props> = () => Promise<
  Readonly<Record<Name, ComponentType<Props>>>
>;

interface Part<Props> {
  /** Resolves to null if the component could not be loaded. */
  load(): Promise<ComponentType<Props> | null>;
  /** Allows `load` to try again after a failure. */
  forgetFailure(): void;
}

/** Component → the part that it loads. */
const PARTS = new Map<unknown, { loadAhead(): Promise<void> }>();

/**
 * Loads a component on demand that is smaller than a page, e.g. a dialog. It appears when it is loaded; the rest of the
 * page doesn't wait for it.
 */
export function inPart<Name extends string, Props extends object>(
  load: LoadPart<Name, Props>,
  name: Name,
): ComponentType<Props> {
  const part = createPart(load, name);
  return noted(part, (props) => (
    <Suspense>
      <Loaded part={part} props={props} look="card" />
    </Suspense>
  ));
}

/**
 * Loads a whole page on demand. If the navigation happens in a transition, the old page stays visible until the new one
 * is loaded.
 */
export function pageInPart<Name extends string, Props extends object>(
  load: LoadPart<Name, Props>,
  name: Name,
): ComponentType<Props> {
  const part = createPart(load, name);
  return noted(part, (props) => <Loaded part={part} props={props} look="page" />);
}

function noted<Props>(part: Part<Props>, component: ComponentType<Props>): ComponentType<Props> {
  PARTS.set(component, {
    async loadAhead() {
      await part.load();
      part.forgetFailure();
    },
  });
  return component;
}

/** Loads the part `first` immediately and then all others, waiting for `when` before each one. */
export async function loadPartsAhead(
  first?: unknown,
  when: () => Promise<unknown> = quietMoment,
): Promise<void> {
  await PARTS.get(first)?.loadAhead();
  // Loading a part can add new ones to `PARTS`. The loop includes them.
  for (const part of PARTS.values()) {
    await when();
    await part.loadAhead();
  }
}

/** Resolves when the browser is idle, but not before the next frame was painted. */
export function quietMoment(): Promise<unknown> {
  return new Promise((resolve) => requestAnimationFrame(() => requestIdleCallback(resolve)));
}

function createPart<Name extends string, Props>(load: LoadPart<Name, Props>, name: Name): Part<Props> {
  let loading: Promise<ComponentType<Props> | null> | null = null;
  let hasFailed = false;

  async function loadComponent(): Promise<ComponentType<Props> | null> {
    try {
      return (await load())[name];
    } catch (error) {
      reportCrash(error);
      hasFailed = true;
      return null;
    }
  }

  return {
    load() {
      if (loading) return loading;
      const begun = loadComponent();
      // With these properties on the promise, `use` returns the value synchronously and the component doesn't suspend.
      void begun.then((value) => Object.assign(begun, { status: 'fulfilled', value }));
      loading = begun;
      return begun;
    },
    forgetFailure() {
      if (hasFailed) loading = null;
      hasFailed = false;
    },
  };
}

interface LoadedProps<Props> {
  part: Part<Props>;
  props: Props;
  look: 'page' | 'card';
}

function Loaded<Props extends object>({ part, props, look }: LoadedProps<Props>) {
  const [, redraw] = useReducer((tries: number) => tries + 1, 0);
  const Content = use(part.load());
  if (Content) return <Content {...props} />;
  const tryAgain = () => {
    part.forgetFailure();
    startTransition(redraw);
  };
  return <PartFailed look={look} onRetry={tryAgain} onLeave={part.forgetFailure} />;
}
