import type { ReactNode } from 'react';

interface ViewButtonProps {
  icon: ReactNode;
  label: string;
  /** The accessible name, if it should differ from the tooltip. */
  name?: string;
  isOn?: boolean;
  tone?: 'danger';
  disabled?: boolean;
  onClick: () => void;
}

/** A small icon button on top of a board camera. */
export function ViewButton({ icon, label, name = label, isOn, tone, disabled, onClick }: ViewButtonProps) {
  return (
    <button
      type="button"
      className="qlmr-view-button"
      aria-label={name}
      aria-pressed={isOn}
      title={label}
      data-tone={tone}
      disabled={disabled}
      onClick={onClick}
    >
      {icon}
    </button>
  );
}
