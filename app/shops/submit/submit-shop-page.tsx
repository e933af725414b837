/*
 * Collects the details of a new shop, posts them and then suggests the next steps. Values from the
 * history state become the form's initial texts; from there on `ShopForm` holds all input. On
 * submit the input is validated locally first, and only valid values are sent. The id in the
 * answer goes up to `SubmitShop`, which swaps the form for the links to the new shop. Labels,
 * limits and options come from `SHOP_FORM_FIELDS`, so fields are rendered from data, not written
 * out one by one.
 */
import { useState } from 'react';
import { useLocation } from 'react-router';
import { SubmitShopAnswer } from '#shared/api/shops';
import { toggleInList } from '#shared/lib/lists';
import { isRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { shopRoute } from '#shared/links/place-routes';
import { storeHubPath } from '#shared/links/store-hub-routes';
import { GLOSSARY } from '#shared/organizer/glossary';
import { hasAnyHours, type WeeklyHours } from '#shared/shops/opening-hours';
import {
  SHOP_FORM_FIELDS,
  SHOP_FORM_TEXT_KEYS,
  type ShopFormErrors,
  shopFormPayload,
  validateShopForm,
} from '#shared/shops/shop-form';
import { SHOP_SETUP_CHECKLIST } from '#shared/shops/shop-labels';
import { canonicalZone } from '#shared/times/zone-picker';
import { viewerTimeZone } from '#shared/times/zones';
import { callService } from '../../core/api/call-service';
import { jsonRequest } from '../../core/api/json-request';
import { useTask } from '../../core/async/use-task';
import { GoButton } from '../../core/kit/buttons/go-button';
import { CapitalsInput } from '../../core/kit/fields/capitals-input';
import { Field } from '../../core/kit/fields/field';
import { Form } from '../../core/kit/fields/form';
import { Panel } from '../../core/kit/layout/panel';
import { SectionHeading } from '../../core/kit/layout/section-heading';
import { FormMessage } from '../../core/kit/notices/form-message';
import { BackToShops } from '../back-to-shops';
import { NETWORK_ERROR } from '../network-error';
import { HoursFields } from './hours-fields';
import { TimeZonePicker } from './time-zone-picker';
import './submit-shop.css';

/**
 * The union of the field definitions. Not every definition has the same properties, which is why
 * the code below tests with `in` before it reads `hint` or `options`.
 */
type FormField = (typeof SHOP_FORM_FIELDS)[number];

/**
 * Having a `maxLength` is what marks a field as text. These fields are rendered in the order of
 * `SHOP_FORM_FIELDS`.
 */
const TEXT_FIELDS = SHOP_FORM_FIELDS.filter((field) => 'maxLength' in field);
/**
 * `as const` keeps the keys as literal types, so that they can index both `choices` and the form's
 * errors.
 */
const CHOICES = [
  { title: 'Store Type', key: 'categories' },
  { title: 'Games Carried', key: 'games' },
] as const;

/**
 * A required field labelled "City" is shown as "City *".
 */
const requiredLabel = ({ label, required }: FormField) => (required ? `${label} *` : label);

/** The default of the time zone field; "" if the browser's zone is unknown. */
function browserTimeZone(): string {
  const timeZone = viewerTimeZone();
  // Prefers the canonical name, so that the picker can match it with its options. A name that has
  // no canonical form is kept as it is.
  return canonicalZone(timeZone) ?? textOf(timeZone);
}

/** Values that the link to this page passed in the history state. */
function prefillOf(state: unknown): Record<string, string> {
  // History state can have any shape, so anything other than a record with a `prefill` record
  // counts as no prefill.
  const known = isRecord(state) && isRecord(state.prefill) ? state.prefill : {};
  // Copies a fixed set of keys, which drops unknown ones and passes each value through `textOf`.
  // `placeId` is added by hand: it has no visible field but travels with the texts into the
  // submitted values.
  return Object.fromEntries([...SHOP_FORM_TEXT_KEYS, 'placeId'].map((key) => [key, textOf(known[key])]));
}

/** Lets any player submit a shop to the directory. */
export function SubmitShopPage() {
  // The location's key changes with each navigation. Using it as the React key mounts a fresh form
  // when the player comes here again; otherwise the old input would stay and a new prefill would
  // be ignored.
  const { key, state } = useLocation();
  return <SubmitShop key={key} prefill={prefillOf(state)} />;
}

function SubmitShop({ prefill }: { prefill: Record<string, string> }) {
  /** Id of the new shop; null until it is submitted, "" if the service returned no id. */
  const [doneId, setDoneId] = useState<string | null>(null);
  // Compares with null rather than testing for truth, because "" also means that the shop was
  // submitted and must lead to the next steps.
  return (
    <div className="qlmr-page" data-pillar="colosseum">
      {doneId === null ? <ShopForm prefill={prefill} onDone={setDoneId} /> : <NextSteps shopId={doneId} />}
    </div>
  );
}

interface ShopFormProps {
  /**
   * Read only when the form mounts; later changes have no effect.
   */
  prefill: Record<string, string>;
  /**
   * Called once the service has accepted the shop, with "" if the answer had no id.
   */
  onDone: (shopId: string) => void;
}

/**
 * Keeps text fields, choices, hours and time zone as separate states and merges them in `submit`.
 * Messages about fields live in `errors`, while the failure of a whole submission comes from
 * `useTask`.
 */
function ShopForm({ prefill, onDone }: ShopFormProps) {
  // Includes `placeId`, which no control changes.
  const [texts, setTexts] = useState(prefill);
  const [choices, setChoices] = useState<Record<'categories' | 'games', string[]>>({
    categories: [],
    games: [],
  });
  const [hours, setHours] = useState<WeeklyHours>({});
  // Passes the function itself, so the browser's zone is looked up for the first render only.
  const [timezone, setTimezone] = useState(browserTimeZone);
  const [errors, setErrors] = useState<ShopFormErrors>({});
  const { isBusy, error, setError, run } = useTask('Failed to submit. Please try again.');

  function submit() {
    // Validation and payload both use this object, so what is checked is what gets sent. Hours
    // without any entry become null: an untouched form has `{}` and sends no hours.
    const values = { ...texts, ...choices, hours: hasAnyHours(hours) ? hours : null, timezone };
    const check = validateShopForm(values);
    // Set after a successful check too, which removes messages left from an earlier attempt.
    setErrors(check.errors);
    // Clears the failure of the previous submission, so that it doesn't stand beside the new
    // messages at the fields.
    if (!check.ok) return setError(null);
    // If the call fails, `onDone` is skipped. The form then stays mounted with its input, and the
    // player can submit again.
    void run(async () => {
      const { id = '' } = await callService('/api/shops', SubmitShopAnswer, {
        ...jsonRequest('POST', shopFormPayload(values)),
        failure: 'Failed to submit. Please try again.',
        noAnswer: NETWORK_ERROR,
        creates: true,
      });
      // Must come last, since it makes the parent replace this form.
      onDone(id);
    });
  }

  return (
    <Form className="qlmr-submit" isBusy={isBusy} errors={errors} onSubmit={submit}>
      <BackToShops />
      <SectionHeading
        eyebrow="The Colosseum"
        tone="magenta"
        subtitle="List your game store on Quillmoor. Submissions are reviewed before going live. Once approved, you can manage events and update your listing."
      >
        {GLOSSARY.submitYourShop}
      </SectionHeading>
      <FormMessage tone="error" isWaiting={isBusy}>
        {error}
      </FormMessage>
      <Panel title="Store Info" contentClassName="qlmr-submit__info">
        {TEXT_FIELDS.map((field) => {
          const { key, kind, maxLength } = field;
          // Builds on the latest texts instead of those of this render, so two changes in quick
          // succession don't undo each other.
          const set = (text: string) => setTexts((now) => ({ ...now, [key]: text }));
          // The props that each kind of control has in common. The fallback to "" keeps the input
          // controlled even if a key has no text.
          const shared = { name: key, maxLength, value: texts[key] ?? '' };
          // The function child picks the control: `country` gets the capitals input whatever its
          // `kind`, a `textarea` kind gets a text area, and for the others `kind` serves as the
          // input's type.
          return (
            <Field
              key={key}
              id={`submit-shop-${key}`}
              className={`qlmr-submit__${key}`}
              label={requiredLabel(field)}
              hint={'hint' in field && field.hint}
              error={errors[key] ?? null}
            >
              {(control) =>
                key === 'country' ? (
                  <CapitalsInput {...control} {...shared} placeholder="US" onChange={set} />
                ) : kind === 'textarea' ? (
                  <textarea
                    {...control}
                    {...shared}
                    rows={3}
                    placeholder="Tell players about your store..."
                    onChange={({ target }) => set(target.value)}
                  />
                ) : (
                  <input {...control} {...shared} type={kind} onChange={({ target }) => set(target.value)} />
                )
              }
            </Field>
          );
        })}
      </Panel>
      {CHOICES.map(({ title, key }) => {
        // `CHOICES` sets the title and order of the panels; label and options come from the
        // field's definition.
        const field = SHOP_FORM_FIELDS.find((one) => one.key === key);
        // The check also narrows the type, without which `field.options` couldn't be read.
        if (!field || !('options' in field)) return null;
        return (
          <Panel key={key} title={title}>
            <fieldset aria-label={field.label}>
              <h3 className="qlmr-submit__label">{requiredLabel(field)}</h3>
              <div className="qlmr-submit__chips">
                {field.options.map(({ value, label }) => (
                  <button
                    key={value}
                    type="button"
                    className="qlmr-btn qlmr-btn--sm"
                    aria-pressed={choices[key].includes(value)}
                    onClick={() => setChoices((now) => ({ ...now, [key]: toggleInList(now[key], value) }))}
                  >
                    {label}
                  </button>
                ))}
              </div>
              <FieldError message={errors[key]} />
            </fieldset>
          </Panel>
        );
      })}
      <Panel title="Hours" eyebrow="Optional">
        <h3 className="qlmr-submit__label">Opening hours</h3>
        <HoursFields hours={hours} onChange={setHours} />
        <FieldError message={errors.hours} />
        <TimeZonePicker
          id="submit-shop-timezone"
          value={timezone}
          onChange={setTimezone}
          error={errors.timezone}
        />
        <p className="qlmr-submit__note">
          Needed once you enter hours: it is what makes open now correct for every visitor.
        </p>
      </Panel>
      <div className="qlmr-actions">
        <button type="submit" className="qlmr-btn qlmr-btn--primary" disabled={isBusy}>
          {isBusy ? 'Submitting...' : 'Submit for Review'}
        </button>
      </div>
    </Form>
  );
}

/** The error of a group of controls. Single fields show their own. */
function FieldError({ message }: { message: string | undefined }) {
  // Without a message nothing is rendered. With one, `role="alert"` makes screen readers announce
  // it when it appears.
  return (
    message && (
      <p className="qlmr-field__error" role="alert">
        {message}
      </p>
    )
  );
}

/** Suggests what the owner can set up while the listing is under review. */
function NextSteps({ shopId }: { shopId: string }) {
  // An empty `shopId` leaves nothing to link to: the steps then appear as plain text, and of the
  // buttons below only the one back to the shops remains.
  const { title, steps } = SHOP_SETUP_CHECKLIST;
  return (
    <>
      <SectionHeading
        tone="magenta"
        subtitle="We review every listing before it goes public. You can open your pending listing now, and the Store Hub is ready for the steps below."
      >
        ✓ {title}
      </SectionHeading>
      <Panel>
        <ol className="qlmr-submit__steps">
          {steps.map(({ label, page }) => (
            <li key={label}>
              {shopId ? (
                <GoButton className="qlmr-btn qlmr-btn--sm" to={storeHubPath(shopId, page)}>
                  {label}
                </GoButton>
              ) : (
                label
              )}
            </li>
          ))}
        </ol>
      </Panel>
      <div className="qlmr-actions">
        {shopId && (
          <>
            <GoButton className="qlmr-btn" to={shopRoute(shopId)}>
              View your pending listing
            </GoButton>
            <GoButton className="qlmr-btn qlmr-btn--primary" to={`/store/${encodeURIComponent(shopId)}`}>
              Open your Store Hub
            </GoButton>
          </>
        )}
        <GoButton className="qlmr-btn" to="/local-shops">
          Back to Shops
        </GoButton>
      </div>
    </>
  );
}
