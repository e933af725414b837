import { button } from '#modules/kit/pieces/button';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { stepEvents } from './step-events';

/** Selects an option of a step. It is sent only when the step is submitted. */
export function optionButton(
  label: string,
  isChosen: boolean,
  choice: Parameters<typeof stepEvents.action<'step-set'>>[1],
): Markup {
  const pressed = attributes({ 'aria-pressed': String(isChosen) });
  return button(label, {
    className: `qlmr-tn-tabs__tab${isChosen ? ' on' : ''}`,
    on: html`${stepEvents.action('step-set', choice)}${pressed}`,
  });
}
