/*
 * Draws a radio group of theme cards into the form's `[data-su-look]` element and keeps the choice
 * in a closure. Clicks and arrow keys both go through `choose`, which stores the value, marks the
 * cards and then tells the host or the theme library. A card's position in `cards` is also its
 * option's position in `options`, so both lists must keep the same order.
 */
import { library } from '#modules/kit/frame/libraries';
import type { ListenerBag } from '#modules/kit/frame/listener-bag';
import { DEFAULT_LOOK, LOOK_HELP, LOOK_LABEL, LOOK_OPTIONS, LOOKS, type Look } from '#shared/account/look';
import { wrapIndex } from '#shared/lib/lists';
import { html, type Markup } from '#shared/lib/markup';
import { isOneOf } from '#shared/lib/records';
import './look-choice.css';

const CARD = '[data-su-look-opt]';

const STEPS: Readonly<Record<string, number>> = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 };

/**
 * Lets the player choose between the light and the dark theme. Returns a function that reads the choice. New accounts
 * start with the light theme, whatever theme the page has.
 */
export function lookChoice(
  form: HTMLElement,
  listeners: ListenerBag,
  onPreview: ((look: Look) => void) | undefined,
): () => Look {
  let chosen = DEFAULT_LOOK;
  const container = form.querySelector<HTMLElement>('[data-su-look]');
  if (!container) return () => chosen;

  const options = lookOptions();
  // Borrows the prefix from the username input's id: one that contains `su3` gives the label the
  // id `su3-look-label`. Without such an id the prefix is `su0`.
  const prefix = /su\d+/.exec(form.querySelector('[data-su-input="username"]')?.id ?? '')?.[0] ?? 'su0';
  container.innerHTML = lookMarkup(prefix, options).toString();
  const cards = [...container.querySelectorAll<HTMLElement>(CARD)];

  const mark = () => {
    cards.forEach((card, index) => {
      const on = options[index]?.value === chosen;
      card.classList.toggle('is-on', on);
      card.setAttribute('aria-checked', String(on));
      // Only the chosen card can be reached with Tab; the arrow keys lead to the others.
      card.tabIndex = on ? 0 : -1;
    });
  };
  const choose = (index: number) => {
    const look = options[index]?.value;
    // Installed options may hold values that `LOOKS` doesn't know, and these can't be chosen.
    // Choosing the current look again doesn't repeat the preview.
    if (!isOneOf(LOOKS, look) || look === chosen) return;
    chosen = look;
    mark();
    // A host with `onPreview` shows the look itself, so the page's theme is set only without that
    // hook.
    if (onPreview) onPreview(look);
    else library('theme').set?.(look);
  };

  mark();
  listeners.delegate(container, 'click', CARD, (card) => choose(cards.indexOf(card)));
  listeners.delegate(container, 'keydown', CARD, (card, event) => {
    const step = STEPS[event.key];
    // Other keys, such as Tab, keep their normal effect.
    if (!step) return;
    event.preventDefault();
    const next = wrapIndex(cards.indexOf(card), cards.length, step);
    choose(next);
    cards[next]?.focus();
  });
  return () => chosen;
}

type LookOptions = readonly { value: Look; label: string }[];

function lookOptions(): LookOptions {
  const installed: LookOptions = library('signupCore').LOOK_OPTIONS ?? [];
  // An empty installed list falls back too, which `??` alone would let through.
  return installed.length > 0 ? installed : LOOK_OPTIONS;
}

function lookMarkup(prefix: string, options: LookOptions): Markup {
  const { LOOK_LABEL: label = LOOK_LABEL, LOOK_HELP: help = LOOK_HELP } = library('signupCore');
  return html`
    <p class="su-label qlmr-field__label" id="${prefix}-look-label">${label}</p>
    <div class="su-look__group" role="radiogroup" aria-labelledby="${prefix}-look-label">
      ${options.map(
        (option) => html`
          <button type="button" class="su-look__card su-look__card--${option.value}" role="radio"
            data-su-look-opt="${option.value}">
            <span class="su-look__swatch su-look__swatch--${option.value}" data-theme="${option.value}"
              aria-hidden="true">
              <span class="su-look__bar"></span>
              <span class="su-look__bar su-look__bar--short"></span>
              <span class="su-look__dot"></span>
            </span>
            <span class="su-look__name">${option.label}</span>
          </button>`,
      )}
    </div>
    <p class="su-help qlmr-field__hint">${help}</p>`;
}
