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
  /** The handler tables of everything that `draw` draws. */
  events: readonly PageEvents<Context>[];
  /** Called after each redraw, for work that markup can't do, such as drawing on a canvas. */
  afterDraw?(): void;
}

/**
 * Runs a page module: draws it into its element, calls the handlers of its controls, redraws after every handler and
 * every answer, and cleans up when the module closes.
 */
export class PageFrame {
  readonly root: HTMLElement;
  readonly listeners = new ListenerBag();
  /**
   * Each returns the question to ask before unsaved input is discarded, or null. Latest first; `askBeforeLeaving` adds
   * them.
   */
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

  /** False once the module is closed. */
  get isOpen(): boolean {
    return this.#isOpen;
  }

  /** Starts the module. Its handlers get the context. */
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
   * Waits for an answer and schedules a redraw. Resolves to null if the answer is outdated: the module was closed, or a
   * newer request of the same `kind` was started.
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

  /**
   * Runs a task once no other of the same kind was requested for a while, for example after the user has stopped
   * typing.
   */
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

  /** Repeats a task while the page is visible, never two at a time. Returns a function that stops it. */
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

  /** Closes the module and empties its element. */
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
    // Redraw in a task of its own: the caller has yet to process the answer, and does so before that.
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
      // After the first click of a double click, a redraw may have put another button under the pointer.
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

  /** Runs a handler, unless the same control's handler is still running. */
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
      // Don't disable a text field while its handler runs: the user is still typing in it.
      if (outcome instanceof Promise && kind !== 'input') {
        void this.#rest(outcome, id, button).finally(() => this.isOpen && keepFocus());
      } else if (outcome instanceof Promise) void outcome.finally(() => this.redraw());
    } finally {
      this.redraw();
    }
  }

  /** Runs the rest of a control's handler after the user has confirmed a question. */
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

  /** The question to ask before the module is closed, or null if there is no unsaved input. */
  unsaved(): string | null {
    return this.questions.map((question) => question()).find(Boolean) ?? null;
  }

  /** Whether the handler of a button or form is still running. */
  get isRunning(): boolean {
    return this.#running.size > 0;
  }

  /** Whether a form is being sent, including those of modules inside this one. */
  get isSending(): boolean {
    return this.root.querySelector('form[aria-disabled="true"]') !== null;
  }

  /** Blocks the forms that are being sent: input made meanwhile would be lost. */
  #restForms(): void {
    for (const form of ownElements(this.root, 'form[data-form]')) {
      if (this.#running.has(idOf('form', form))) form.setAttribute('aria-disabled', 'true');
      else form.removeAttribute('aria-disabled');
    }
  }
}

/** Identifies a control across redraws, by its handler and data. */
function idOf(kind: EventKind, control: HTMLElement): string {
  // The options of a list have the same data, so add the value.
  const option = isCheckable(control) ? control.value : '';
  return `${kind} ${option} ${JSON.stringify(control.dataset)}`;
}

function enteredIn(field: HTMLElement) {
  const { value = '', checked = false, files: chosen = null } = field as Partial<HTMLInputElement>;
  const files = [...(chosen ?? [])];
  // Without this, choosing the same file again fires no event.
  if (files.length > 0 && field instanceof HTMLInputElement) field.value = '';
  return { value, checked, files };
}
