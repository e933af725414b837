/*
 * Draws one labelled slider with its number for an image control. It keeps no state: a move is
 * reported to the parent, which passes the new value back.
 */
import { Field } from '../../core/kit/fields/field';
import type { ImageControlRange } from './image-controls';
import './slider.css';

interface ImageControlSliderProps {
  label: string;
  /** Null if the camera doesn't support this control. */
  range: ImageControlRange | null;
  /** Null if the camera chooses the value itself. */
  value: number | null;
  onChange: (value: number) => void;
}

export function ImageControlSlider({ label, range, value, onChange }: ImageControlSliderProps) {
  // Placeholder limits, so that an unsupported control still appears as a disabled slider.
  const { min, max, step } = range ?? { min: 0, max: 100, step: 1 };
  // A chosen value wins, even 0, then the camera's own setting. With a null value and a current
  // setting of 128, the slider stands at 128.
  const position = value ?? range?.current ?? 0;
  return (
    <Field label={label} note={range && value === null && 'camera default'}>
      {(control) => (
        <div className="qlmr-slider">
          <input
            {...control}
            type="range"
            {...{ min, max, step }}
            value={position}
            disabled={!range}
            onChange={({ target }) => onChange(target.valueAsNumber)}
          />
          <output htmlFor={control.id}>{range ? position : '—'}</output>
        </div>
      )}
    </Field>
  );
}
