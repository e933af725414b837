/*
 * Renders a section's heading as a button that reports clicks and announces whether the section is
 * open, a state that the caller holds.
 */
import { Icon } from '../../../core/kit/icons/icon';
import type { LookupSection } from './lookup-sections';

interface LookupSectionHeaderProps extends Pick<LookupSection, 'label' | 'icon'> {
  /**
   * 0 still shows a badge; undefined shows none.
   */
  count?: number;
  isOpen: boolean;
  onToggle: () => void;
}

export function LookupSectionHeader({ label, icon, count, isOpen, onToggle }: LookupSectionHeaderProps) {
  return (
    <h3>
      <button type="button" className="qlmr-lookup__header" aria-expanded={isOpen} onClick={onToggle}>
        <Icon name={icon} />
        {label}
        {count !== undefined && <span className="qlmr-badge">{count}</span>}
        <span className="qlmr-lookup__chevron" aria-hidden="true">
          ›
        </span>
      </button>
    </h3>
  );
}
