/*
 * Shows the colours and type sizes of the design by reading CSS variables by name. The lists hold
 * names without values, so a changed variable shows here without an edit.
 */
import { styleVariables } from '../../core/kit/style-variables';

/**
 * Each string becomes one row, split at single spaces. The name bg turns into var(--bg), and the
 * first name of a row is also its React key.
 */
const SWATCHES = [
  'bg surface surface-2 input border raised',
  'text text-dim muted blue-link',
  'cyan magenta green gold orange red coral chrome',
  'p-arena p-library p-colosseum p-community grad-primary',
].map((row) => row.split(' '));

/**
 * Completes a variable name: 4xl reads --fs-4xl.
 */
const SIZES = ['4xl', '3xl', '2xl', 'xl', 'lg', 'md', 'sm', 'xs', '2xs'];

export function Colours() {
  return SWATCHES.map((names) => (
    <div key={names[0]} className="kit-page__row">
      {names.map((name) => (
        <div key={name} className="kit-page__swatch" style={styleVariables({ '--swatch': `var(--${name})` })}>
          {name}
        </div>
      ))}
    </div>
  ));
}

export function Type() {
  return (
    <>
      <div>
        {SIZES.map((size) => (
          <p
            key={size}
            style={{ fontSize: `var(--fs-${size})`, fontFamily: 'var(--font-heading)', fontWeight: 800 }}
          >
            Your table, anywhere
          </p>
        ))}
      </div>
      <div>
        <h1>A page</h1>
        <h2>A section</h2>
        <h3>A part of it</h3>
        <p>
          Point a camera at your own cards and dice, and play with <a href="#/dev/kit">people far away</a>.
          The room code is <code>K7QM-42XB</code>.
        </p>
      </div>
    </>
  );
}
