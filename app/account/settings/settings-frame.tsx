/*
 * Provides the common frame of the settings page: a titled section, rows with text on one side and
 * a control on the other, and an on/off switch. None of them holds state, so what they show
 * follows entirely from the caller's props.
 */
import type { ReactNode } from 'react';
import { classNames } from '#shared/lib/class-names';
import { SettingsIcon, type SettingsIconName } from './settings-icons';
import './settings-frame.css';

interface SettingsSectionProps {
  /** The hash of links to this section, without "#". */
  id: string;
  title: string;
  desc: ReactNode;
  icon: SettingsIconName;
  children: ReactNode;
}

export function SettingsSection({ id, title, desc, icon, children }: SettingsSectionProps) {
  // The prefix becomes part of the element id: "privacy" gives `set-privacy` for the section and
  // `set-privacy-title` for its heading, by which the section is named for screen readers. Ids
  // must be unique on the page.
  const element = `set-${id}`;
  return (
    <section id={element} className="qlmr-panel qlmr-set" aria-labelledby={`${element}-title`}>
      <header className="qlmr-set__head">
        <h2 id={`${element}-title`}>
          <SettingsIcon name={icon} /> {title}
        </h2>
        <p>{desc}</p>
      </header>
      {children}
    </section>
  );
}

interface SettingsRowProps {
  icon?: SettingsIconName;
  label: ReactNode;
  desc?: ReactNode;
  /** The control. */
  children?: ReactNode;
  /** Put the control below the text, in full width. */
  stack?: boolean;
}

/**
 * Icon, description and control are left out with their wrappers when absent, so a row can also
 * serve as plain text.
 */
export function SettingsRow({ icon, label, desc, children, stack = false }: SettingsRowProps) {
  return (
    <div className={classNames('qlmr-set__row', stack && 'is-stacked')}>
      {icon && (
        <span className="qlmr-set__icon">
          <SettingsIcon name={icon} />
        </span>
      )}
      <div className="qlmr-set__text">
        <strong>{label}</strong>
        {desc && <p>{desc}</p>}
      </div>
      {children && <div className="qlmr-set__control">{children}</div>}
    </div>
  );
}

interface SettingsSwitchProps {
  checked: boolean;
  onChange: (checked: boolean) => void;
  label: string;
}

/**
 * The button has no content, so `label` is its only accessible name. A click reports the opposite
 * of `checked`; the switch does not move until the caller passes the new value.
 */
export function SettingsSwitch({ checked, onChange, label }: SettingsSwitchProps) {
  return (
    <button
      type="button"
      role="switch"
      aria-checked={checked}
      aria-label={label}
      onClick={() => onChange(!checked)}
    />
  );
}
