/*
 * Shows the kit's buttons, badges and tickets in their variants for comparison by eye. `Buttons`
 * covers those styled by plain CSS classes, along with the close and turn buttons, while `Tickets`
 * covers the `TicketButton` component. Both map over the lists of variants below, so a new variant
 * is usually one more entry in a list.
 */
import { CloseButton } from '../../core/kit/buttons/close-button';
import { TicketButton, type TicketTone } from '../../core/kit/buttons/ticket-button';
import { TurnButton } from '../../core/kit/buttons/turn-button';
import { Icon } from '../../core/kit/icons/icon';

/**
 * Suffixes of the class `qlmr-btn`, which also supply the label: '--danger' gives the class
 * `qlmr-btn--danger` and the text 'danger'.
 */
const LOOKS = ['', '--primary', '--danger', '--ghost', '--cyan'];
/**
 * These go into the `data-accent` attribute instead of a class. They are plain strings, so the
 * compiler doesn't notice a misspelt one.
 */
const ACCENTS = ['cyan', 'gold', 'orange', 'magenta', 'green', 'red'];
/**
 * The type rejects a tone that `TicketButton` doesn't know, but it doesn't report one that is
 * missing from this list.
 */
const TONES: TicketTone[] = ['gold', 'teal', 'magenta', 'navy', 'cream', 'red', 'green', 'muted'];
/**
 * `as const` keeps the literal types; otherwise each size would widen to `string`.
 */
const SIZES = ['xs', 'sm', 'md', 'lg'] as const;

/**
 * A handler for samples that should look and behave like clickable buttons without having an
 * effect.
 */
const ignore = () => {};

export function Buttons() {
  // The first two rows repeat the five looks, enabled and then disabled. The two turn buttons
  // differ in `isAtEnd`, so both of their states are visible together.
  return (
    <>
      {[false, true].map((disabled) => (
        <div key={String(disabled)} className="kit-page__row">
          {LOOKS.map((look) => (
            <button key={look} type="button" className={`qlmr-btn qlmr-btn${look}`} disabled={disabled}>
              {look.replace('--', '') || 'plain'}
            </button>
          ))}
        </div>
      ))}
      <div className="kit-page__row">
        {ACCENTS.map((accent) => (
          <button key={accent} type="button" className="qlmr-btn" data-accent={accent}>
            {accent}
          </button>
        ))}
      </div>
      <div className="kit-page__row">
        <button type="button" className="qlmr-btn qlmr-btn--primary qlmr-btn--lg">
          <Icon name="bolt" /> Quick match
        </button>
        <button type="button" className="qlmr-btn">
          <Icon name="calendar" /> Events
        </button>
        <button type="button" className="qlmr-btn qlmr-btn--sm">
          Small
        </button>
        <button type="button" className="qlmr-btn qlmr-btn--icon" aria-label="Favourite">
          <Icon name="heart" />
        </button>
        <CloseButton />
        <TurnButton isAtEnd onTurn={ignore}>
          ‹
        </TurnButton>
        <TurnButton isAtEnd={false} onTurn={ignore}>
          ›
        </TurnButton>
        {['', '--cyan', '--gold', '--magenta', '--green', '--red'].map((tone) => (
          <span key={tone} className={`qlmr-badge qlmr-badge${tone}`}>
            {tone.replace('--', '') || 'badge'}
          </span>
        ))}
      </div>
    </>
  );
}

export function Tickets() {
  // Two variants in eight tones make 16 tickets, followed by the eight tones again as large,
  // active outlines. The last row has the four sizes, a disabled ticket, and one without
  // `onClick`.
  return (
    <>
      {(['solid', 'outline'] as const).map((variant) => (
        <div key={variant} className="kit-page__row">
          {TONES.map((tone) => (
            <TicketButton key={tone} tone={tone} variant={variant} size="md" onClick={ignore}>
              {tone}
            </TicketButton>
          ))}
        </div>
      ))}
      <div className="kit-page__row">
        {TONES.map((tone) => (
          <TicketButton key={tone} tone={tone} variant="outline" size="lg" active onClick={ignore}>
            {tone}
          </TicketButton>
        ))}
      </div>
      <div className="kit-page__row">
        {SIZES.map((size) => (
          <TicketButton
            key={size}
            size={size}
            tone="teal"
            icon={<Icon name="star" />}
            active
            onClick={ignore}
          >
            Size {size}
          </TicketButton>
        ))}
        <TicketButton size="lg" onClick={ignore} disabled>
          Disabled
        </TicketButton>
        <TicketButton tone="navy" size="xs">
          Badge
        </TicketButton>
      </div>
    </>
  );
}
