/*
 * Stacks a heading, the passed control and, below it, a hint that is left out when it is false or
 * empty.
 */
import type { ReactNode } from 'react';

interface SettingRowProps {
  label: string;
  hint?: string | false;
  children: ReactNode;
}

/** A setting with its label and control. */
export function SettingRow({ label, hint, children }: SettingRowProps) {
  return (
    <div className="qlmr-lobby-settings__row">
      <h3>{label}</h3>
      {children}
      {hint && <p>{hint}</p>}
    </div>
  );
}
