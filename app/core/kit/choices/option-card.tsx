/*
 * Renders a card as a button with the role `radio`. It holds no state: a click hands `value` to
 * `onSelect`, and the mark moves when the parent passes a new `selected`. The texts within the
 * card have ids, from which the button's ARIA attributes compose its accessible name and
 * description.
 */
import type { ReactNode } from 'react';
import { classNames } from '#shared/lib/class-names';
import { onFirstClick } from '../buttons/first-click';
import { hasContent } from '../has-content';
import './option-card.css';

interface OptionCardProps<Value extends string> {
  value: Value;
  label: ReactNode;
  description?: ReactNode;
  selected: boolean;
  onSelect: (value: Value) => void;
  disabled?: boolean;
  /**
   * Has no effect unless `disabled` is set.
   */
  disabledReason?: string;
  accent?: 'gold' | 'cyan' | 'magenta';
  /** Shown beside the check mark. */
  meta?: ReactNode;
  icon?: ReactNode;
  badge?: string;
  noWrapLabel?: boolean;
  children?: ReactNode;
  className?: string;
}

/** One option of a `RadioCardGroup`. It can be focused while disabled, so that screen readers read the reason. */
export function OptionCard<Value extends string>({
  value,
  label,
  description,
  selected,
  onSelect,
  disabled = false,
  disabledReason,
  accent = 'gold',
  meta,
  icon,
  badge,
  noWrapLabel = false,
  children,
  className,
}: OptionCardProps<Value>) {
  // The value `draft` gives `option-card-draft-label`. Values must therefore be unique among all
  // cards on the page, not just in their group, and must not contain spaces, because ARIA
  // attributes separate ids by spaces.
  const id = (part: string) => `option-card-${value}-${part}`;
  // False, undefined or an empty string if there is nothing to explain; the tooltip, the
  // description and the visible text all depend on it.
  const reason = disabled && disabledReason;
  // `aria-disabled` doesn't stop clicks as `disabled` would, so the click handler has to test
  // `disabled` itself. The name is limited to label and badge; otherwise it would be made of
  // everything inside the button, including `meta` and `children`.
  return (
    // biome-ignore lint/a11y/useSemanticElements: a native radio button can't contain other elements.
    <button
      type="button"
      role="radio"
      className={classNames('qlmr-option', `qlmr-option--${accent}`, className)}
      data-value={value}
      title={reason || undefined}
      aria-checked={selected}
      aria-disabled={disabled || undefined}
      aria-labelledby={classNames(id('label'), badge && id('badge'))}
      aria-describedby={
        classNames(hasContent(description) && id('desc'), reason && id('reason')) || undefined
      }
      onClick={onFirstClick(() => !disabled && onSelect(value))}
    >
      <span className="qlmr-option__row">
        {hasContent(icon) && (
          <span className="qlmr-option__icon" aria-hidden="true">
            {icon}
          </span>
        )}
        <span className="qlmr-option__name">
          <span
            id={id('label')}
            className={classNames('qlmr-option__label', noWrapLabel && 'qlmr-option__label--nowrap')}
          >
            {label}
          </span>
          {badge && (
            <span id={id('badge')} className="qlmr-badge">
              {badge}
            </span>
          )}
        </span>
        {meta}
        <span className="qlmr-option__check" aria-hidden="true">
          {selected && '✓'}
        </span>
      </span>
      {hasContent(description) && (
        <span id={id('desc')} className="qlmr-option__description">
          {description}
        </span>
      )}
      {reason && (
        <span id={id('reason')} className="qlmr-option__reason">
          {reason}
        </span>
      )}
      {children}
    </button>
  );
}
