/*
 * Lays out a section as an optional header above a body. The header appears as soon as one of its
 * parts has content, and starts with either the step or a plain bar. With `onClick` the whole
 * frame also behaves as a button, for which `asButton` supplies the attributes and handlers.
 */
import type { CSSProperties, KeyboardEvent, ReactNode } from 'react';
import { classNames } from '#shared/lib/class-names';
import type { Pillar } from '#shared/navigation/pillars';
import { hasContent } from '../has-content';
import '#modules/kit/pieces/panel.css';

interface PanelProps {
  children?: ReactNode;
  title?: ReactNode;
  eyebrow?: ReactNode;
  accent?: Pillar | 'neutral';
  actions?: ReactNode;
  /**
   * The empty string means no step. The number 0 is a real step and is shown as 00.
   */
  step?: number | string;
  helper?: string;
  padding?: 'none' | 'sm' | 'md' | 'lg';
  /** Adds a hover effect, for clickable panels. */
  interactive?: boolean;
  onClick?: () => void;
  className?: string;
  contentClassName?: string;
  style?: CSSProperties;
}

/** The frame around a section of a screen. */
export function Panel({
  children,
  title,
  eyebrow,
  accent = 'neutral',
  actions,
  step = '',
  helper,
  padding = 'md',
  interactive = false,
  onClick,
  className,
  contentClassName,
  style,
}: PanelProps) {
  // `hasContent` counts 0 as content, so a panel with only `step={0}` still gets a header.
  const hasHeader = [title, eyebrow, actions, helper, step].some(hasContent);
  return (
    <div
      className={classNames(
        'qlmr-panel',
        `qlmr-panel--${accent}`,
        interactive && 'qlmr-panel--interactive',
        className,
      )}
      style={style}
      {...(onClick && asButton(onClick))}
    >
      {hasHeader && (
        <header className="qlmr-panel__head">
          {step === '' ? (
            <span className="qlmr-panel__bar" />
          ) : (
            <span className="qlmr-panel__step">{stepLabel(step)}</span>
          )}
          <div className="qlmr-panel__heading">
            {hasContent(eyebrow) && <p className="qlmr-panel__eyebrow">{eyebrow}</p>}
            {hasContent(title) && <h2 className="qlmr-panel__title">{title}</h2>}
          </div>
          {helper && <p className="qlmr-panel__helper">{helper}</p>}
          {hasContent(actions) && <div className="qlmr-panel__actions">{actions}</div>}
        </header>
      )}
      <div className={classNames('qlmr-panel__body', `qlmr-panel__body--${padding}`, contentClassName)}>
        {children}
      </div>
    </div>
  );
}

/**
 * Pads numbers to two digits: 3 becomes 03, while 123 and strings such as A stay as they are.
 */
function stepLabel(step: number | string): string {
  return typeof step === 'number' ? String(step).padStart(2, '0') : step;
}

/**
 * A div gets neither a tab stop nor key handling from the browser, so both are added along with
 * the role.
 */
function asButton(onClick: () => void) {
  return {
    role: 'button',
    tabIndex: 0,
    // The wrapper keeps the click event from being passed to a callback that takes no arguments.
    onClick: () => onClick(),
    onKeyDown(event: KeyboardEvent) {
      const pressed = event.key === 'Enter' || event.key === ' ';
      // Keys pressed in controls inside the panel bubble up to here. Without the check of the
      // target, a space typed into an input would trigger the panel and be lost from the text.
      if (!pressed || event.target !== event.currentTarget) return;
      // Otherwise the space key would also scroll the page.
      event.preventDefault();
      onClick();
    },
  };
}
