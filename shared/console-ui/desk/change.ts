import { errorText } from '#shared/api/refusal';
import type { Markup } from '#shared/lib/markup';
import { confirmDialog } from '#shared/ui/kit/confirm-dialog';
import { type Message, message } from '#shared/ui/kit/notices';
import type { ApiResult } from '#shared/ui/page-module/host-api';
import { type Desk, kept } from './desk';

export interface Question {
  message: string;
  yes: string;
  /** "Back" unless told otherwise. */
  no?: string;
  /** What is done can't be taken back. */
  danger?: boolean;
}

/** Something that changes the tournament. `Data` is what its control or form tells. */
export interface Change<Data> {
  /** Requests of one place never run together, and `outcome` says there what came of the last. */
  place: string | ((data: Data) => string);
  /** What is asked first, or null when there is nothing to ask. */
  ask?(data: Data, desk: Desk): Question | null;
  /** Sends the request. Answers a text in its place when something has to be mended first. */
  send(data: Data, desk: Desk): Promise<ApiResult> | string;
  /** Said when the service itself doesn't say what went wrong. A function's text is said in any case. */
  failure: string | ((answer: ApiResult) => string);
  /** For refusals that need more than a text. Answers whether this was one. */
  refused?(answer: ApiResult, desk: Desk, data: Data): boolean;
  /** Once it is done and the tournament was loaded anew. The text that it answers is said. */
  done?(answer: ApiResult, desk: Desk, data: Data): unknown;
  /** False when the tournament's record stays as it was. */
  reloads?: boolean;
}

interface Place {
  isBusy: boolean;
  message: Message | null;
}

const places = kept(() => new Map<string, Place>());

function placeOf(desk: Desk, name: string): Place {
  const place = places(desk).get(name) ?? { isBusy: false, message: null };
  places(desk).set(name, place);
  return place;
}

/** What came of the last change of a place. */
export function outcome(desk: Desk, place: string): Markup | null {
  return message(placeOf(desk, place).message);
}

export function isBusy(desk: Desk, place: string): boolean {
  return placeOf(desk, place).isBusy;
}

/** Says something in a place without a request, or takes back what was said. */
export function say(desk: Desk, place: string, given: Message | null): void {
  placeOf(desk, place).message = given;
}

/** The handler of a change: `actions: { 'player-drop': change<{ id: string }>({ … }) }`. */
export function change<Data extends object = object>(given: Change<Data>) {
  return async (data: Data, desk: Desk): Promise<void> => {
    const place = placeOf(desk, typeof given.place === 'string' ? given.place : given.place(data));
    const question = place.isBusy ? null : given.ask?.(data, desk);
    if (question && !(await confirmed(desk, question))) return;
    if (place.isBusy) return;
    Object.assign(place, { isBusy: true, message: null });
    try {
      place.message = await carryOut(given, data, desk);
    } finally {
      place.isBusy = false;
    }
  };
}

async function carryOut<Data>(given: Change<Data>, data: Data, desk: Desk): Promise<Message | null> {
  const request = given.send(data, desk);
  if (typeof request === 'string') return { tone: 'error', text: request };

  const answer = await desk.frame.ask(request);
  if (!answer) return null;
  if (!answer.ok) {
    if (given.refused?.(answer, desk, data)) return null;
    const { failure } = given;
    const text = typeof failure === 'string' ? errorText(answer.data, failure) : failure(answer);
    return { tone: 'error', text };
  }
  if (given.reloads !== false) await desk.refresh();
  const said = desk.frame.isOpen && (await given.done?.(answer, desk, data));
  return typeof said === 'string' ? { tone: 'neutral', text: said } : null;
}

/** Asks before something is done. */
export function confirmed(desk: Desk, question: Question): Promise<boolean> {
  const { message, yes, no = 'Back', danger } = question;
  const { root, listeners } = desk.frame;
  return new Promise((resolve) => {
    const dialog = confirmDialog(
      root,
      message,
      // It closes before it says that it was confirmed.
      { confirmLabel: yes, cancelLabel: no, danger, onClose: () => queueMicrotask(() => resolve(false)) },
      () => resolve(true),
    );
    listeners.add(() => dialog.close());
  });
}
