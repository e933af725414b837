/*
 * Edits weekly opening hours, one row per weekday. It holds no state: each change builds a new
 * `WeeklyHours` from the given one and passes it to `onChange`. A day without an interval counts
 * as closed.
 */
import {
  type OpeningInterval,
  WEEKDAY_KEYS,
  type WeeklyHours,
  weekdayName,
} from '#shared/shops/opening-hours';

/**
 * The hours a day starts with when its Closed box is unticked.
 */
const USUAL: OpeningInterval = { open: '09:00', close: '17:00' };

interface HoursFieldsProps {
  hours: WeeklyHours;
  onChange: (hours: WeeklyHours) => void;
}

/** Opening hours, with one interval per day. */
export function HoursFields({ hours, onChange }: HoursFieldsProps) {
  return WEEKDAY_KEYS.map((day) => {
    // Takes the day out of the rest, so that ticking Closed removes its key instead of leaving an
    // empty list.
    const { [day]: ofDay, ...others } = hours;
    const interval = ofDay?.[0];
    const name = weekdayName(day);
    // The edited end is spread last and wins: typing 10:00 as the opening time of 09:00 to 17:00
    // gives 10:00 to 17:00.
    const time = (end: keyof OpeningInterval, label: string) => (
      <input
        type="time"
        aria-label={`${name} ${label}`}
        value={interval?.[end]}
        onChange={({ target }) =>
          onChange({ ...hours, [day]: [{ ...USUAL, ...interval, [end]: target.value }] })
        }
      />
    );
    return (
      <div key={day} className="qlmr-submit__day">
        <span>{name}</span>
        <label>
          <input
            type="checkbox"
            aria-label={`${name} closed`}
            checked={!interval}
            onChange={({ target }) => onChange(target.checked ? others : { ...others, [day]: [USUAL] })}
          />{' '}
          Closed
        </label>
        {interval && (
          <span className="qlmr-submit__times">
            {time('open', 'opens')} to {time('close', 'closes')}
          </span>
        )}
      </div>
    );
  });
}
