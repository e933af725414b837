/*
 * Shows the fields that give a House its name and look. It keeps no state: the values come in as
 * props, and each edit goes back to the page as an object with just the changed key. Text and
 * colour go through change and picked files through onPick, because the page holds the files apart
 * from the form.
 */
import { HOUSE_TEXT_LIMITS } from '#shared/houses/house-choices';
import { CapitalsInput } from '../../core/kit/fields/capitals-input';
import { Field } from '../../core/kit/fields/field';
import { TextField } from '../../core/kit/fields/text-field';
import { Panel } from '../../core/kit/layout/panel';
import { HouseShield } from '../display/house-shield';
import { type FoundPanelProps, HOUSE_ACCENT_COLORS } from './found-form';
import { ImagePickTile } from './image-pick-tile';
import './found-house.css';

/**
 * Both keys are there from the start, and null means that no file is picked.
 */
export type HousePictures = Readonly<Record<'image' | 'banner', File | null>>;

interface IdentityPanelProps extends FoundPanelProps {
  /**
   * Files can't travel in the JSON that creates the House, so they are kept out of the form values
   * and uploaded afterwards.
   */
  pictures: HousePictures;
  /**
   * Gets only the picture that changed: picking a banner sends { banner: file } and leaves the
   * image alone. A null takes that picture away.
   */
  onPick: (picked: Partial<HousePictures>) => void;
}

/** The fields for the name, tag, colour and pictures of a House. */
export function IdentityPanel({ form, errors, change, pictures, onPick }: IdentityPanelProps) {
  // The shield previews the chosen colour: it gets the form's values, but with "?" as the name and
  // no image. A swatch is pressed when its value equals the form's colour, so picking one releases
  // the other without extra state. The swatches need type="button", since a button in a form
  // submits it by default.
  return (
    <Panel title="Identity" contentClassName="qlmr-found__fields">
      <div className="qlmr-found__names">
        <TextField
          label="House Name *"
          name="name"
          placeholder="e.g. Iron Vanguard"
          error={errors.name}
          value={form.name}
          onChange={(name) => change({ name })}
        />
        <Field label="Tag (2–6 chars) *" error={errors.tag}>
          {(control) => (
            <CapitalsInput
              {...control}
              name="tag"
              placeholder="IVG"
              maxLength={HOUSE_TEXT_LIMITS.tag}
              value={form.tag}
              onChange={(tag) => change({ tag })}
            />
          )}
        </Field>
      </div>
      <div className="qlmr-field">
        <span className="qlmr-field__label">Emblem Color</span>
        <div className="qlmr-found__emblem">
          <HouseShield house={{ ...form, name: '?', imageUrl: null }} />
          <fieldset className="qlmr-found__chips" aria-label="Emblem Color">
            {HOUSE_ACCENT_COLORS.map(({ name, value }) => (
              <button
                key={value}
                type="button"
                className="qlmr-found__swatch"
                style={{ background: value }}
                title={value}
                aria-label={name}
                aria-pressed={value === form.emblemColor}
                onClick={() => change({ emblemColor: value })}
              />
            ))}
          </fieldset>
        </div>
      </div>
      <div className="qlmr-found__pictures">
        <ImagePickTile
          label="Profile"
          aspect="1"
          file={pictures.image}
          onPick={(image) => onPick({ image })}
        />
        <ImagePickTile
          label="Banner"
          hint="Shown behind the House header."
          aspect="16 / 6"
          file={pictures.banner}
          onPick={(banner) => onPick({ banner })}
        />
      </div>
      <p className="qlmr-field__hint">
        Profile image is shown instead of the emblem when set. Both optional.
      </p>
      <Field label="Description">
        {(control) => (
          <textarea
            {...control}
            name="description"
            rows={4}
            placeholder="What is your House about?"
            value={form.description}
            onChange={({ target }) => change({ description: target.value })}
          />
        )}
      </Field>
    </Panel>
  );
}
