import { announce, listenToPage } from '#modules/kit/dom/announce';
import { refuseField } from '#modules/kit/pieces/field-care';
import { type Message, message } from '#modules/kit/pieces/notices';
import { toast } from '#modules/kit/pieces/toast';
import { errorText } from '#shared/api/refusal';
import type { Markup } from '#shared/lib/markup';
import type { ApiResult } from './host-api';
import { kept } from './kept';
import { ownElements } from './page-root';
import { Problem } from './problem';
import { type Asking, askFirst, type Question } from './questions';

/** What handlers that change something on the service are given. */
interface Ground extends Asking {
  /** Loads anew what the page is about. */
  refresh(): Promise<unknown>;
}

/** Something that changes what the service keeps. `Data` is what its control or form tells. */
export interface Change<Data, Context> {
  /** While one change of a place runs, others of it are ignored. `outcome` says there what came of the last. */
  place: string | ((data: Data) => string);
  /** Goes out whatever else of its place runs. */
  overlaps?: boolean;
  /** Where it is said instead, as when the place goes away with what is done. */
  saidIn?: string | ((data: Data) => string);
  /** What is asked first, or null when there is nothing to ask. */
  ask?(data: Data, context: Context): Question | null;
  /** Sends the request. Answers in its place what has to be mended first. */
  send(data: Data, context: Context): Promise<ApiResult | Problem> | Problem | string;
  /** Said when the service itself doesn't say what went wrong. A function's text is said in any case. */
  failure: string | ((answer: ApiResult, data: Data) => string);
  /** For refusals that need more than a text. Answers whether this was one. */
  refused?(answer: ApiResult, context: Context, data: Data): boolean;
  /** Called with the answer. The text that it returns is said at once, whatever is loaded behind it. */
  done?(answer: ApiResult, context: Context, data: Data): string | false | null | undefined | void;
  /** What is loaded anew after that: false for nothing. Without this it is all that the page is about. */
  reloads?: false | ((context: Context, data: Data) => unknown);
  /** Called once that was loaded: for forms that would show the old values until then. */
  loaded?(answer: ApiResult, context: Context, data: Data): void;
}

interface Place {
  /** Its latest change. */
  latest: object | null;
  /** How many of its changes wait for their answer. */
  running: number;
  message: Message | null;
}

const places = kept(() => new Map<string, Place>());

function placeOf(context: object, name: string): Place {
  const place = places(context).get(name) ?? { latest: null, running: 0, message: null };
  places(context).set(name, place);
  return place;
}

/** What came of the last change of a place. */
export function outcome(context: object, place: string): Markup | null {
  return message(placeOf(context, place).message, { 'data-outcome': place });
}

/** The same for pages that draw it in a way of their own, with `data-outcome`. */
export function said(context: object, place: string): Message | null {
  return placeOf(context, place).message;
}

export function isBusy(context: object, place: string): boolean {
  return placeOf(context, place).running > 0;
}

/** Takes back all that was said. */
export function forgetSaid(context: object): void {
  for (const place of places(context).values()) place.message = null;
}

/**
 * Says something in a place, or takes back what was said there. The place is brought into view, since it may be far from
 * what was pressed; a toast says it where the place isn't drawn any more. A problem is said at its field instead, if
 * that is to be seen.
 */
export function say(context: Pick<Ground, 'frame'>, place: string, given: Message | null): void {
  const { frame } = context;
  const field = given instanceof Problem ? fieldOf(frame.root, given) : undefined;
  placeOf(context, place).message = field ? null : given;
  if (!given) return;
  if (field) {
    // The form rests until this change is over, and what rests can't have the focus.
    setTimeout(() => refuseField(field, given.text), 0);
    return;
  }
  frame.redraw();
  const said = ownElements(frame.root, '[data-outcome]').find(({ dataset }) => dataset.outcome === place);
  if (said) said.scrollIntoView({ block: 'nearest' });
  else toast(given);
}

function fieldOf(root: HTMLElement, { field }: Problem): HTMLElement | undefined {
  return ownElements(root, 'input, select, textarea').find(
    (one) => field !== '' && (one.id === field || one.getAttribute('name') === field),
  );
}

/** Makes the handler of a change. */
export function changeHandler<Data, Context extends Ground>(given: Change<Data, Context>) {
  return (data: Data, context: Context, control?: HTMLElement): Promise<void> | undefined => {
    const nameOf = (place: typeof given.place) => (typeof place === 'string' ? place : place(data));
    const place = placeOf(context, nameOf(given.place));
    const saidIn = nameOf(given.saidIn ?? given.place);
    const isHeldUp = () => place.running > 0 && !given.overlaps;
    const run = async () => {
      if (isHeldUp()) return;
      const mine = {};
      place.latest = mine;
      say(context, saidIn, null);
      await carryOut(given, data, context, place, (message) => {
        // A newer change of this place has the last word, but a failure is never kept back.
        if (place.latest === mine || message.tone === 'error') say(context, saidIn, message);
      });
    };
    if (isHeldUp()) return undefined;
    const question = given.ask?.(data, context);
    if (!question) return run();
    // The control is free while the question stands there: a host needn't say that nobody has confirmed.
    askFirst(context, question, () => context.frame.goOn(control, run));
    return undefined;
  };
}

async function carryOut<Data, Context extends Ground>(
  given: Change<Data, Context>,
  data: Data,
  context: Context,
  place: Place,
  tell: (message: Message) => void,
): Promise<void> {
  const request = given.send(data, context);
  if (request instanceof Problem) return tell(request);
  if (typeof request === 'string') return tell({ tone: 'error', text: request });

  const { frame } = context;
  place.running += 1;
  // Whoever has left the page has still to know that it failed.
  const answer = await frame
    .ask(request)
    .then((heard) => heard ?? request)
    .finally(() => {
      place.running -= 1;
    });
  if (answer instanceof Problem) return tell(answer);
  if (!answer.ok) {
    if (given.refused?.(answer, context, data)) return;
    const { failure } = given;
    const text = typeof failure === 'string' ? errorText(answer.data, failure) : failure(answer, data);
    return tell({ tone: 'error', text });
  }
  if (!frame.isOpen) return;
  const hasTold = listenToPage();
  const text = given.done?.(answer, context, data);
  if (typeof text === 'string') tell({ tone: 'neutral', text });
  const { reloads = (given: Context) => given.refresh() } = given;
  if (reloads) await reloads(context, data);
  if (!frame.isOpen) return;
  given.loaded?.(answer, context, data);
  if (typeof text !== 'string' && !hasTold()) announce('Done.');
}
