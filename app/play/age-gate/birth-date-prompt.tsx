/*
 * Asks for a date of birth in three selects and saves it through the session store. The parts are
 * kept as strings and joined into one date as soon as all are chosen; validation of that date
 * decides whether the form can be sent. The caller learns through onDone whether a date was saved.
 */
import { useState } from 'react';
import { BIRTH_YEAR_MIN, validateBirthDate } from '#shared/account/birth-date';
import { MONTH_NAMES } from '#shared/lib/dates';
import { serviceNow } from '#shared/lib/now';
import { twoDigits } from '#shared/lib/numbers';
import { useTask } from '../../core/async/use-task';
import { SectionHeading } from '../../core/kit/layout/section-heading';
import { FormDialog } from '../../core/kit/overlays/form-dialog';
import { useAuthStore } from '../../core/session/auth-store';
import './birth-date-prompt.css';

const BIRTH_DATE_CONTEXT_TEXTS = {
  webcam: 'Webcam Play is for players 18 and older.',
  message: 'Add your date of birth to send message requests.',
} as const;

interface Choice {
  value: string;
  label: string;
}

const MONTHS = MONTH_NAMES.map((label, index): Choice => ({ value: String(index + 1), label }));
/**
 * Offers 31 days whatever the month. Impossible dates such as 31 February are left to
 * validateBirthDate.
 */
const DAYS = Array.from({ length: 31 }, (_, index): Choice => {
  const day = String(index + 1);
  return { value: day, label: day };
});

/** All years, newest first. */
function yearsOfBirth(): Choice[] {
  // Takes the year in UTC from serviceNow, not from the device's clock directly.
  const latest = new Date(serviceNow()).getUTCFullYear();
  // The 1 makes the range include BIRTH_YEAR_MIN. If that were 1900 and the latest year 2020,
  // there would be 121 entries, from 2020 down to 1900.
  return Array.from({ length: latest - BIRTH_YEAR_MIN + 1 }, (_, index) => {
    const year = String(latest - index);
    return { value: year, label: year };
  });
}

const NOTHING_CHOSEN = { year: '', month: '', day: '' };

interface BirthDatePromptProps {
  /** The action for which the date is needed. */
  context?: keyof typeof BIRTH_DATE_CONTEXT_TEXTS;
  /**
   * Gets true after a successful save and false when the dialog is closed. A failed save doesn't
   * call it, so the dialog stays open with the error.
   */
  onDone: (isSaved: boolean) => void;
}

export function BirthDatePrompt({ context = 'webcam', onDone }: BirthDatePromptProps) {
  const [{ year, month, day }, setChosen] = useState(NOTHING_CHOSEN);
  const { isBusy, error, setError, run } = useTask('Could not save your date of birth.');
  // An empty string until all three parts are chosen. The selects hold numbers without leading
  // zeros, so 1990, 2 and 28 become 1990-02-28.
  const birthDate =
    year && month && day && [year, twoDigits(Number(month)), twoDigits(Number(day))].join('-');
  // An incomplete date isn't reported as a problem, so no message appears while the player is
  // still choosing. That is why canSave also checks for the empty string.
  const problem = birthDate ? validateBirthDate(birthDate) : null;
  const canSave = birthDate !== '' && problem === null;

  const choose = (part: Partial<typeof NOTHING_CHOSEN>) => {
    // A failed save's message takes precedence over the validation message in the dialog, so it
    // has to go once the player changes a part.
    setError(null);
    setChosen((chosen) => ({ ...chosen, ...part }));
  };
  const save = () =>
    run(async () => {
      const result = await useAuthStore.getState().submitBirthDate(birthDate);
      // A refusal comes back as a result, not as an exception. Throwing hands it to the task and
      // skips onDone.
      if (!result.ok) throw new Error(result.error);
      onDone(true);
    });

  return (
    <FormDialog
      title="Add your date of birth"
      heading={
        <SectionHeading level={2} size="sm" eyebrow="THE ARENA">
          Add your date of birth
        </SectionHeading>
      }
      submitLabel="Save date of birth"
      cancelLabel="Not now"
      isBusy={isBusy}
      isReady={canSave}
      isNarrow
      closesFreely
      className="qlmr-birth-date"
      error={error ?? problem}
      onSubmit={() => void save()}
      onClose={() => onDone(false)}
    >
      <p>{BIRTH_DATE_CONTEXT_TEXTS[context]}</p>
      <p>Your date of birth is private and can't be changed later — contact support if it's wrong.</p>
      <div className="qlmr-birth-date__parts">
        <DatePart label="Month" choices={MONTHS} value={month} onChange={(month) => choose({ month })} />
        <DatePart label="Day" choices={DAYS} value={day} onChange={(day) => choose({ day })} />
        <DatePart label="Year" choices={yearsOfBirth()} value={year} onChange={(year) => choose({ year })} />
      </div>
    </FormDialog>
  );
}

interface DatePartProps {
  label: string;
  choices: readonly Choice[];
  value: string;
  onChange: (value: string) => void;
}

/**
 * The first option has the value "" and can be chosen again, which makes the date incomplete and
 * disables saving. The name comes from the label: Month gives birth-month.
 */
function DatePart({ label, choices, value, onChange }: DatePartProps) {
  return (
    <select
      aria-label={label}
      name={`birth-${label.toLowerCase()}`}
      value={value}
      onChange={({ target }) => onChange(target.value)}
    >
      <option value="">{label}</option>
      {choices.map((choice) => (
        <option key={choice.value} value={choice.value}>
          {choice.label}
        </option>
      ))}
    </select>
  );
}
