import type { ReactNode } from 'react';

interface SettingRowProps {
  label: string;
  hint?: string | false;
  children: ReactNode;
}

/** One setting of the lobby. */
export function SettingRow({ label, hint, children }: SettingRowProps) {
  return (
    <div className="qlmr-lobby-settings__row">
      <h3>{label}</h3>
      {children}
      {hint && <p>{hint}</p>}
    </div>
  );
}
