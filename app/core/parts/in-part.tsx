import { type ComponentType, Suspense, startTransition, use, useReducer } from 'react';
import { reportCrash } from '../crashes/crash-reports';
import { PartFailed } from './part-failed';

/** Imports the file that exports a component of this name. */
export type LoadPart<Name extends string, Props> = () => Promise<
  Readonly<Record<Name, ComponentType<Props>>>
>;

interface Part<Props> {
  /** The component, or null when it could not be loaded. */
  load(): Promise<ComponentType<Props> | null>;
  /** After this, what could not be loaded is tried again. */
  forgetFailure(): void;
}

/** By the component that each of them brings. */
const PARTS = new Map<unknown, { loadAhead(): Promise<void> }>();

/** Something smaller than a page, such as a dialog. It comes up once it is there, and nothing else waits for it. */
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

/** Something that fills the page. Whoever leads there in a transition keeps what is on screen until it has come. */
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

/** Loads at once what this component brings, then all other parts, each `when` the page has nothing else to do. */
export async function loadPartsAhead(
  first?: unknown,
  when: () => Promise<unknown> = quietMoment,
): Promise<void> {
  await PARTS.get(first)?.loadAhead();
  // Parts that come with these are among them too.
  for (const part of PARTS.values()) {
    await when();
    await part.loadAhead();
  }
}

/** Never before the first paint. */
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
      // By these React knows that it needn't wait even for a moment.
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
