/*
 * Draws the last step of the wizard, where the user names the screen and picks a theme and layout.
 * The field and tiles show the wizard's values and report changes through `pairingEvents`. The
 * button submits the form that the pairing card puts around this step, so it does nothing useful
 * outside of one.
 */
import { button } from '#modules/kit/pieces/button';
import { textField } from '#modules/kit/pieces/fields';
import { layoutsOf, screenThemes } from '#modules/store-hub/pages/screens/design-tables';
import { designTile } from '#modules/store-hub/pages/screens/design-tile';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { SCREEN_NAME_MAX } from '#shared/displays/screen-limits';
import { html } from '#shared/lib/markup';
import { pairingEvents } from './pairing-events';
import { sampleModel } from './sample';
import type { DrawnStep, PairWizardState } from './wizard';

/**
 * The parts of a design that the wizard doesn't ask for. They are the same for all tiles, so that
 * the previews differ only in theme or layout.
 */
const PLAIN = { blocks: {}, orientation: 'landscape', textSize: 'm' } as const;

/**
 * The theme tiles are all drawn with layout A, whichever layout is chosen, to keep them
 * comparable. The layout tiles use the chosen theme instead, because the layouts on offer depend
 * on it.
 */
export function lookStep(visit: StoreVisit, { name, theme, layout, isSending }: PairWizardState): DrawnStep {
  // `finishCode` starts loading the sample when it moves on to this step, so the first drawing may
  // come before that has finished.
  const model = sampleModel(visit);
  return {
    title: 'Name it and pick a look',
    sub: 'Name the TV so you can tell your screens apart.',
    next: button('Pair Screen', {
      look: 'primary',
      submits: true,
      disabled: isSending,
      on: html` data-sc="pairgo"`,
    }),
    content: html`
      ${textField({
        name: 'pname',
        label: 'Screen name',
        value: name,
        on: pairingEvents.input('pname'),
        control: {
          maxlength: SCREEN_NAME_MAX,
          placeholder: 'Front window',
          autocomplete: 'off',
          autofocus: true,
        },
      })}
      <h4>Look</h4>
      <div class="qlmr-sh-designs">
        ${screenThemes().map((choice) =>
          designTile(visit, {
            model,
            design: { ...PLAIN, theme: choice.id, layout: 'A' },
            name: choice.name,
            isChosen: choice.id === theme,
            on: pairingEvents.action('wz-theme', { v: choice.id }),
          }),
        )}
      </div>
      <h4>Layout</h4>
      <div class="qlmr-sh-designs">
        ${layoutsOf(theme).map((choice) =>
          designTile(visit, {
            model,
            design: { ...PLAIN, theme, layout: choice.layout },
            name: `Layout ${choice.layout} · ${choice.name}`,
            isChosen: choice.layout === layout,
            on: pairingEvents.action('wz-layout', { v: choice.layout }),
          }),
        )}
      </div>`,
  };
}
