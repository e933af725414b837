/*
 * Draws the wizard step where an organizer chooses between free and paid entry, and handles its
 * controls. Loading the step asks the service whether the shop can take entry fees; until that is
 * known the step shows a loading notice, and if the answer isn't 'ready' it shows only an
 * explanation. The choice and the typed amount live in `wizard.plan`, which the event handlers
 * change and the drawing reads. Amounts are read through `entryFeeCents` throughout, so the check,
 * the hint and the rewritten text agree on what counts as an amount.
 */
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { textField } from '#modules/kit/pieces/fields';
import { loading } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { choice } from '#modules/tournament-console/choice';
import type { Console } from '#modules/tournament-console/console';
import { entryFeeBounds, formatCents, platformFeeCents } from '#modules/tournament-console/tournament-texts';
import type { Wizard, WizardStep } from '#modules/tournament-console/wizard/wizard';
import { html, type Markup } from '#shared/lib/markup';
import { typedDollars } from '#shared/lib/money';
import { entryFeeCents, entryFeeReadiness, feeOptions, loadFeeReadiness, paidEntryOpen } from './entry-fee';
import './fee-step.css';

/**
 * Limits both the field's `maxlength` and the text stored while typing.
 */
const DOLLARS_MAX = 12;

const on = pageEvents<Wizard>()({
  actions: {
    'builder-fee-mode'({ value }: { value: 'free' | 'paid' }, wizard) {
      // 'paid' takes effect only while paid entry is open, whatever the control sent; otherwise
      // the plan becomes free.
      wizard.plan.isPaid = value === 'paid' && paidEntryOpen(feeOptions(wizard));
    },
  },
  changes: {
    /** Replaces the typed text with the amount as it was understood. */
    feeDollars({ value }, { plan }, control) {
      // "$12.50" gives 1250 cents, and an amount outside the bounds becomes the nearest bound.
      // Text that isn't a number stays as typed, so that the user can correct it and `problems`
      // can report it.
      const cents = entryFeeCents(value);
      if (cents === null || !(control instanceof HTMLInputElement)) return;
      plan.dollars = typedDollars(cents);
      control.value = plan.dollars;
    },
  },
  inputs: {
    feeDollars({ value }, { plan }) {
      // Keeps the raw text during typing. It is rewritten only on change, because replacing a
      // half-typed "12." would disturb the user.
      plan.dollars = value.slice(0, DOLLARS_MAX);
    },
  },
});

function problems({ plan }: Wizard): string[] {
  // `entryFeeCents` clamps, so an amount outside the bounds is not a problem here; text that
  // yields no number, such as an empty field, is.
  if (!plan.isPaid || entryFeeCents(plan.dollars) !== null) return [];
  const { min, max } = entryFeeBounds();
  return [`Enter an entry fee between ${formatCents(min)} and ${formatCents(max)}, or choose free entry.`];
}

function draw(wizard: Wizard): Markup {
  return panel({ title: 'Entry fee', key: 'fee', className: 'qlmr-tn-section' }, drawOptions(wizard));
}

const NO_OPTIONS = {
  none: 'Free entry. A shop owner or manager can add an entry fee later.',
  error:
    'Could not check entry fee options. This tournament will start with free entry; a shop owner or manager can add an entry fee later.',
};

/** Link to the shop's billing page. Only links within the client are accepted, not other sites. */
function storeHubBillingHref({ host }: Console): string {
  // An empty result means there is no link, and `drawOptions` then leaves out the button.
  const href = host.shop ? host.link('storeHubBilling', host.shop.id) : '';
  return /^#?\/\S*$/.test(href) ? href : '';
}

function drawOptions(wizard: Wizard): Markup {
  const { console, plan } = wizard;
  const known = feeOptions(wizard);
  if (known.status === 'loading') return loading('Checking entry fee options…');
  // Leaves 'none' or 'error', the keys of `NO_OPTIONS`. Past this line `known.ready` exists.
  if (known.status !== 'ready') return html`<p>${NO_OPTIONS[known.status]}</p>`;
  const isOpen = paidEntryOpen(known);
  const billing = storeHubBillingHref(console);
  return html`
    <ul class="qlmr-tn-ready">
      ${entryFeeReadiness(known.ready).map(
        ({ label, isReady }) => html`
          <li data-key="${label}">
            ${isReady ? '✓' : '✕'} ${label}
            ${!isReady && billing && button('Fix in Store Hub', { size: 'sm', href: billing })}
          </li>`,
      )}
    </ul>
    ${!isOpen && html`<p>Paid entry opens once every row above is ready.</p>`}
    ${choice({
      name: 'entry',
      label: 'Entry',
      options: [
        { value: 'free', label: 'Free entry' },
        { value: 'paid', label: 'Paid entry', disabled: !isOpen },
      ],
      value: plan.isPaid ? 'paid' : 'free',
      on: (value) => on.action('builder-fee-mode', { value }),
    })}
    ${plan.isPaid && drawAmount(plan.dollars)}`;
}

function drawAmount(dollars: string): Markup {
  const { min, max } = entryFeeBounds();
  const range = `${formatCents(min)} to ${formatCents(max)} per player`;
  // The range appears once: as a hint while the amount can be read, as the error otherwise.
  const isAmount = entryFeeCents(dollars) !== null;
  const kept = platformFeeCents();
  return html`
    ${textField({
      name: 'entry-fee',
      id: 'tn-b-fee',
      label: 'Entry fee (USD)',
      value: dollars,
      on: html`${on.input('feeDollars')}${on.change('feeDollars')}`,
      control: {
        autofocus: true,
        inputmode: 'decimal',
        maxlength: DOLLARS_MAX,
        placeholder: typedDollars(min),
        autocomplete: 'off',
        'data-field': 'feeDollars',
      },
      hint: isAmount && range,
      error: isAmount ? null : range,
    })}
    ${
      kept !== null &&
      html`
        <p class="qlmr-field__hint">
          We keep ${formatCents(kept)} per paying player. Players paid at the store are added to your monthly bill.
        </p>`
    }`;
}

export const feeStep: WizardStep = {
  label: 'Entry fee',
  // Without a shop `loadFeeReadiness` returns at once, and the step would show its loading notice
  // forever.
  isPart: ({ console }) => console.host.shop !== null,
  problems,
  draw,
  on: [on],
  load: loadFeeReadiness,
};
