import type { ReactNode } from 'react';

interface ViewButtonProps {
  icon: ReactNode;
  label: string;
  /** Names the button when the label tells more than that. */
  name?: string;
  isOn?: boolean;
  tone?: 'danger';
  disabled?: boolean;
  onClick: () => void;
}

/** A small control on a picture of the table. */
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
