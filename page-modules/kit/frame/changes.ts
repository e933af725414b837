import { announce, listenToPage } from '#modules/kit/dom/announce';
import { refuseField } from '#modules/kit/pieces/field-care';
import { type Message, message } from '#modules/kit/pieces/notices';
import { toast } from '#modules/kit/pieces/toast';
import { errorText, lostAnswerText } from '#shared/api/refusal';
import type { Markup } from '#shared/lib/markup';
import type { ApiResult } from './host-api';
import { kept } from './kept';
import { ownElements } from './page-root';
import { Problem } from './problem';
import { type Asking, askFirst, type Question } from './questions';

/** The context that handlers of changes need. */
interface Ground extends Asking {
  /** Reloads the data of the page. */
  refresh(): Promise<unknown>;
}

/** A request that changes something on the service. `Data` comes from the control or form that triggers it. */
export interface Change<Data, Context> {
  /**
   * Names the place in the page that shows the result (`outcome`). While one change of a place runs, others of it are
   * ignored.
   */
  place: string | ((data: Data) => string);
  /** Send it even while another change of the same place runs. */
  overlaps?: boolean;
  /** Show the result in this place instead, for example because the change removes its own place. */
  saidIn?: string | ((data: Data) => string);
  /** The question to confirm first, or null for none. */
  ask?(data: Data, context: Context): Question | null;
  /** Sends the request. Returns a `Problem` or an error text instead if the input is invalid. */
  send(data: Data, context: Context): Promise<ApiResult | Problem> | Problem | string;
  /** Error text for answers without a message of their own. A function's text replaces the service's message, too. */
  failure: string | ((answer: ApiResult, data: Data) => string);
  /** Handles errors that need more than a text. Returns whether it handled this one. */
  refused?(answer: ApiResult, context: Context, data: Data): boolean;
  /** Called after success. A returned text is shown at once, before anything is reloaded. */
  done?(answer: ApiResult, context: Context, data: Data): string | false | null | undefined | void;
  /** Reloads data after success, by default with `refresh`; false reloads nothing. */
  reloads?: false | ((context: Context, data: Data) => unknown);
  /** Called after reloading, for example to close a form that would otherwise show the old values until then. */
  loaded?(answer: ApiResult, context: Context, data: Data): void;
}

interface Place {
  /** Identifies the latest change of this place. */
  latest: object | null;
  /** The number of requests without an answer yet. */
  running: number;
  message: Message | null;
}

const places = kept(() => new Map<string, Place>());

function placeOf(context: object, name: string): Place {
  const place = places(context).get(name) ?? { latest: null, running: 0, message: null };
  places(context).set(name, place);
  return place;
}

/** Draws the result of the latest change of a place. */
export function outcome(context: object, place: string): Markup | null {
  return message(placeOf(context, place).message, { 'data-outcome': place });
}

/** Like `outcome`, for pages that draw the message themselves. Their element needs `data-outcome` with the place. */
export function said(context: object, place: string): Message | null {
  return placeOf(context, place).message;
}

export function isBusy(context: object, place: string): boolean {
  return placeOf(context, place).running > 0;
}

/** Clears the messages of all places. */
export function forgetSaid(context: object): void {
  for (const place of places(context).values()) place.message = null;
}

/**
 * Shows a message in a place and scrolls to it, or clears the place if `given` is null. If the place isn't in the page
 * any more, a toast shows the message. A `Problem` is shown at its field instead, if the field is in the page.
 */
export function say(context: Pick<Ground, 'frame'>, place: string, given: Message | null): void {
  const { frame } = context;
  const field = given instanceof Problem ? fieldOf(frame.root, given) : undefined;
  placeOf(context, place).message = field ? null : given;
  if (!given) return;
  if (field) {
    // Wait until this change has ended: until then its form is blocked, and its fields can't be focused.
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
        // Ignore the success of an outdated change, but always show errors.
        if (place.latest === mine || message.tone === 'error') say(context, saidIn, message);
      });
    };
    if (isHeldUp()) return undefined;
    const question = given.ask?.(data, context);
    if (!question) return run();
    // Don't return a promise for the question: a host's `confirm` may never report a "no", and the control would stay
    // blocked.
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
  // `ask` resolves to null once the page is closed, but an error must still be shown.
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
    return tell({ tone: 'error', text: answer.isLost ? lostAnswerText(text) : text });
  }
  if (!frame.isOpen) return;
  const hasTold = listenToPage();
  const text = given.done?.(answer, context, data);
  if (text) tell({ tone: 'neutral', text });
  const { reloads = (given: Context) => given.refresh() } = given;
  if (reloads) await reloads(context, data);
  if (!frame.isOpen) return;
  given.loaded?.(answer, context, data);
  if (!text && !hasTold()) announce('Done.');
}
