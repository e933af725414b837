import { refuseUnread } from '#modules/kit/dom/refuse-unread';
import { careForFields } from '#modules/kit/pieces/field-care';
import type { Markup } from '#shared/lib/markup';
import { askBeforeLeaving, LOSES_TEXT } from './ask-before-leaving';
import { keepAtRest } from './at-rest';
import { Drafts, holdsText } from './drafts';
import { followDialogs } from './drawn-dialogs';
import { fieldValues, isCheckable } from './field-values';
import { focusLeader } from './lead-focus';
import { ListenerBag } from './listener-bag';
import { leadMenus } from './menus';
import { followOwnControls } from './own-controls';
import { type EventKind, handlerIn, type PageEvents } from './page-events';
import { claimRoot, delegateOwn, ownElements } from './page-root';
import { showDrawnChoices } from './patch-field';
import { erase, redraw, restoreAttribute } from './redraw';
import { focusKeeper, placeKeeper } from './regain-focus';
import { followTabRows } from './tab-rows';

export interface PageView<Context> {
  draw(): Markup;
  /** The tables of all that is drawn. */
  events: readonly PageEvents<Context>[];
  /** For what only scripts can do to the page, as to draw on a canvas. */
  afterDraw?(): void;
}

/**
 * What every page module stands in: it draws the module into its element, calls the handlers of its controls, and
 * ends with it whatever is still to come. The page is drawn again by itself after every handler and every answer.
 */
export class PageFrame {
  readonly root: HTMLElement;
  readonly listeners = new ListenerBag();
  /** Of all that may hold something unsaved, the latest first. `askBeforeLeaving` adds to them. */
  readonly questions: (() => string | null)[] = [];
  readonly #newest = new Map<string, object>();
  readonly #waiting = new Map<string, ReturnType<typeof setTimeout>>();
  readonly #running = new Set<string>();
  readonly #drafts = new Drafts();
  #draw: (() => void) | undefined;
  #isOpen = true;
  #soon: ReturnType<typeof setTimeout> | undefined;
  #pressed: Element | null = null;

  constructor(root: HTMLElement) {
    this.root = root;
  }

  /** False from the moment on that the module goes. */
  get isOpen(): boolean {
    return this.#isOpen;
  }

  /** Shows the module. Its handlers are given the context. */
  show<Context>(context: Context, { draw, events, afterDraw }: PageView<Context>): void {
    careForFields();
    this.listeners.add(claimRoot(this.root));
    leadMenus(this.root, this.listeners);
    const syncTabRows = followTabRows(this.root, this.listeners);
    const leadFocus = focusLeader(this.root);
    askBeforeLeaving(this, () => (holdsText(this.root) ? LOSES_TEXT : null));
    const syncDialogs = followDialogs(this);
    this.#draw = () => {
      const keepPlace = placeKeeper(this.root);
      this.#drafts.keep(this.root);
      leadFocus(() => redraw(this.root, draw()));
      this.#drafts.bringBack(this.root);
      this.#restForms();
      showDrawnChoices(this.root);
      syncTabRows();
      syncDialogs();
      keepPlace();
      afterDraw?.();
    };
    this.#listen((kind, control, told) => {
      const handler = handlerIn(events, kind, control);
      const given = { ...control.dataset, ...told };
      return handler && (() => handler(given as never, context, control));
    });
    this.redraw();
  }

  redraw(): void {
    this.#draw?.();
  }

  /**
   * Waits for an answer, and has the page drawn once it was dealt with. Answers null when nobody waits for it any
   * more: the module has gone, or asked anew for the same `kind` of thing.
   */
  async ask<Answer extends object>(request: Promise<Answer>, kind?: string): Promise<Answer | null> {
    const mine = {};
    if (kind) this.#newest.set(kind, mine);
    this.#redrawSoon();
    try {
      const answer = await request;
      return this.isOpen && (!kind || this.#newest.get(kind) === mine) ? answer : null;
    } finally {
      this.#redrawSoon();
    }
  }

  /** Does a task when nothing more of its kind has come for a while, as when somebody has stopped typing. */
  whenQuiet(kind: string, task: () => unknown, quietMs = 300): void {
    clearTimeout(this.#waiting.get(kind));
    this.#waiting.set(
      kind,
      setTimeout(() => {
        task();
        this.#redrawSoon();
      }, quietMs),
    );
  }

  /** Repeats a task while the page is seen. One that takes longer is not begun again before it has ended. */
  every(ms: number, task: () => unknown): () => void {
    let isRunning = false;
    const timer = setInterval(async () => {
      if (isRunning || document.visibilityState !== 'visible') return;
      isRunning = true;
      try {
        await task();
      } finally {
        isRunning = false;
      }
    }, ms);
    const stop = () => clearInterval(timer);
    this.listeners.add(stop);
    return stop;
  }

  /** Ends the module and empties its element. */
  close(): void {
    if (!this.isOpen) return;
    this.#isOpen = false;
    this.#draw = undefined;
    this.#newest.clear();
    clearTimeout(this.#soon);
    for (const timer of this.#waiting.values()) clearTimeout(timer);
    this.listeners.clear();
    erase(this.root);
  }

  #redrawSoon(): void {
    // Whatever is drawn meanwhile may be too early for what is done with an answer.
    this.#soon ??= setTimeout(() => {
      this.#soon = undefined;
      this.redraw();
    }, 0);
  }

  #listen(find: (kind: EventKind, control: HTMLElement, told?: object) => (() => unknown) | undefined): void {
    const { listeners } = this;
    const root = this.root;

    keepAtRest(root, listeners);
    followOwnControls(root, listeners);
    delegateOwn(root, listeners, 'click', '[data-action]', (control, event) => {
      const isLink = control instanceof HTMLAnchorElement;
      if (isLink && (event.ctrlKey || event.metaKey || event.shiftKey || event.altKey)) return;
      // The second click of a double click may land on what came in the place of the first one's button.
      if (event.detail > 1 && control !== this.#pressed) return;
      this.#pressed = control;
      const handle = find('action', control);
      if (handle && isLink) event.preventDefault();
      this.#run('action', control, handle);
    });
    delegateOwn(root, listeners, 'submit', '[data-form]', (form, event) => {
      event.preventDefault();
      if (!(form instanceof HTMLFormElement) || refuseUnread(form)) return;
      const handle = find('form', form, { fields: fieldValues(form), empty: () => this.#drafts.empty(form) });
      this.#run('form', form, handle, event.submitter);
    });
    for (const type of ['input', 'change'] as const) {
      delegateOwn(root, listeners, type, `[data-${type}]`, (field) => {
        this.#run(type, field, find(type, field, enteredIn(field)));
      });
    }
  }

  /** However often a control is pressed, its handler runs once at a time. */
  #run(
    kind: EventKind,
    control: HTMLElement,
    handle: (() => unknown) | undefined,
    button: HTMLElement | null = control,
  ): void {
    const id = idOf(kind, control);
    if (!handle || this.#running.has(id)) return;
    const keepFocus = focusKeeper(this.root, button);
    try {
      const outcome = handle();
      // Whoever types goes on typing.
      if (outcome instanceof Promise && kind !== 'input') {
        void this.#rest(outcome, id, button).finally(() => this.isOpen && keepFocus());
      } else if (outcome instanceof Promise) void outcome.finally(() => this.redraw());
    } finally {
      this.redraw();
    }
  }

  /** Goes on with what a control has begun, once a question was answered. */
  goOn(control: HTMLElement | undefined, task: () => Promise<unknown>): void {
    if (control) this.#run(control instanceof HTMLFormElement ? 'form' : 'action', control, task);
    else void task();
  }

  async #rest(outcome: Promise<unknown>, id: string, button: HTMLElement | null): Promise<void> {
    this.#running.add(id);
    button?.setAttribute('aria-disabled', 'true');
    try {
      await outcome;
    } finally {
      this.#running.delete(id);
      if (button) restoreAttribute(button, 'aria-disabled');
      this.redraw();
    }
  }

  /** What to ask before the module goes, or null when nothing unsaved would be lost. */
  unsaved(): string | null {
    return this.questions.map((question) => question()).find(Boolean) ?? null;
  }

  /** Whether something that was pressed or sent is still being done. */
  get isRunning(): boolean {
    return this.#running.size > 0;
  }

  /** Whether a form is on its way, be it one of a module within. */
  get isSending(): boolean {
    return this.root.querySelector('form[aria-disabled="true"]') !== null;
  }

  /** What is changed in a form while it is being sent would neither be sent nor stay. */
  #restForms(): void {
    for (const form of ownElements(this.root, 'form[data-form]')) {
      if (this.#running.has(idOf('form', form))) form.setAttribute('aria-disabled', 'true');
      else form.removeAttribute('aria-disabled');
    }
  }
}

/** Tells from all others what a control does. */
function idOf(kind: EventKind, control: HTMLElement): string {
  // The options of a list share their data.
  const option = isCheckable(control) ? control.value : '';
  return `${kind} ${option} ${JSON.stringify(control.dataset)}`;
}

function enteredIn(field: HTMLElement) {
  const { value = '', checked = false, files: chosen = null } = field as Partial<HTMLInputElement>;
  const files = [...(chosen ?? [])];
  // Otherwise the same one couldn't be chosen again.
  if (files.length > 0 && field instanceof HTMLInputElement) field.value = '';
  return { value, checked, files };
}
