/*
 * Shows the form fields of the kit, most of them bound to their own piece of state so that they
 * can be typed in and switched. The checkboxes and radio buttons are plain inputs that keep their
 * own state in the browser. Nothing is submitted or stored.
 */
import { useId, useState } from 'react';
import { CapitalsInput } from '../../core/kit/fields/capitals-input';
import { Field } from '../../core/kit/fields/field';
import { SearchField } from '../../core/kit/fields/search-field';
import { SelectField } from '../../core/kit/fields/select-field';
import { Switch } from '../../core/kit/fields/switch';
import { TextField } from '../../core/kit/fields/text-field';

const FORMATS = [
  { value: 'standard', label: 'Standard' },
  { value: 'bo3', label: 'Best of three' },
] as const;

export function Fields() {
  // Groups the two radio buttons, so choosing Private clears Public. A generated name keeps them
  // apart from radio buttons elsewhere on the page.
  const name = useId();
  // Its length feeds the counter in the note: empty gives 0/20, and Ada gives 3/20. JavaScript
  // counts UTF-16 units, so one emoji can add 2.
  const [player, setPlayer] = useState('');
  const [email, setEmail] = useState('ada@');
  const [format, setFormat] = useState<(typeof FORMATS)[number]['value']>('bo3');
  // Field hands its child function the control props. They are spread before value and onChange,
  // so the state set here wins if both carry the same prop.
  const [code, setCode] = useState('K7QM');
  const [deck, setDeck] = useState('Dragons');
  // Drives two switches in opposite directions. At true, Public profile is on and Sounds is off;
  // turning Sounds on calls setPublic(false), which turns Public profile off.
  const [isPublic, setPublic] = useState(true);
  return (
    <>
      <div className="kit-page__grid">
        <TextField
          label="Display name"
          placeholder="How others see you"
          hint="3 to 20 characters"
          note={`${player.length}/20`}
          value={player}
          onChange={setPlayer}
        />
        <TextField
          label="E-mail"
          type="email"
          error={email.includes('.') ? null : 'This is no e-mail address yet'}
          value={email}
          onChange={setEmail}
        />
        <SelectField label="Format" options={FORMATS} value={format} onChange={setFormat} />
        <TextField label="Code" value="K7QM-42XB" onChange={setPlayer} disabled />
        <Field label="Invite code">
          {(control) => <CapitalsInput {...control} value={code} onChange={setCode} />}
        </Field>
      </div>
      <Field label="About you" note="optional">
        {(control) => <textarea {...control} placeholder="Games, times, anything a partner should know" />}
      </Field>
      <div className="kit-page__grid">
        <Switch
          label="Public profile"
          hint="Everyone can see your decks and matches."
          checked={isPublic}
          onChange={setPublic}
        />
        <Switch label="Sounds" checked={!isPublic} onChange={(on) => setPublic(!on)} />
        <Switch label="Disabled" checked disabled onChange={setPublic} />
      </div>
      <div className="kit-page__row">
        {[false, true].map((checked) => (
          <label key={String(checked)} className="qlmr-check">
            <input type="checkbox" defaultChecked={checked} /> Remember me
          </label>
        ))}
        {['Public', 'Private'].map((label) => (
          <label key={label} className="qlmr-check">
            <input type="radio" name={name} defaultChecked={label === 'Public'} /> {label}
          </label>
        ))}
        <label className="qlmr-check">
          <input type="checkbox" disabled /> Disabled
        </label>
      </div>
      <div className="kit-page__grid">
        <SearchField label="Search decks" placeholder="Search decks…" value={deck} onChange={setDeck} />
        <progress aria-label="Set-up" max={5} value={3} />
      </div>
    </>
  );
}
