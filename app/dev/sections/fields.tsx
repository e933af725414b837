import { useId } from 'react';

export function Fields() {
  const id = useId();
  return (
    <>
      <div className="kit-page__grid">
        <label className="qlmr-field">
          <span className="qlmr-field__label">Display name</span>
          <input placeholder="How others see you" />
          <span className="qlmr-field__hint">3 to 20 characters</span>
        </label>
        <label className="qlmr-field">
          <span className="qlmr-field__label">E-mail</span>
          <input defaultValue="ada@" aria-invalid="true" aria-describedby={id} />
          <span id={id} className="qlmr-field__error">
            This is no e-mail address yet
          </span>
        </label>
        <label className="qlmr-field">
          <span className="qlmr-field__label">Format</span>
          <select defaultValue="b">
            <option value="a">Standard</option>
            <option value="b">Best of three</option>
          </select>
        </label>
        <label className="qlmr-field">
          <span className="qlmr-field__label">Code</span>
          <input defaultValue="K7QM-42XB" disabled />
        </label>
      </div>
      <label className="qlmr-field">
        <span className="qlmr-field__label">About you</span>
        <textarea placeholder="Games, times, anything a partner should know" />
      </label>
      <div className="kit-page__row">
        {[false, true].map((checked) => (
          <label key={String(checked)} className="qlmr-check">
            <input type="checkbox" defaultChecked={checked} /> Remember me
          </label>
        ))}
        {['Public', 'Private'].map((label) => (
          <label key={label} className="qlmr-check">
            <input type="radio" name={id} defaultChecked={label === 'Public'} /> {label}
          </label>
        ))}
        <label className="qlmr-check">
          <input type="checkbox" disabled /> Disabled
        </label>
      </div>
    </>
  );
}
