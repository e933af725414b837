import { type KeyboardEvent, type ReactNode, useEffect, useRef } from 'react';
import { classNames } from '#shared/lib/class-names';
import { useFadeOut } from '../../core/dom/use-fade-out';
import { Panel } from '../../core/kit/layout/panel';
import type { OnboardingStep } from './onboarding-steps';
import './step-panel.css';

interface StepPanelProps {
  step: OnboardingStep;
  /** Called when the player presses Enter without having focused a control. */
  onEnter: () => void;
  children: ReactNode;
}

/** The content of a step. It slides in and takes the focus; the next step is shown after it has slid out. */
export function StepPanel({ step, onEnter, children }: StepPanelProps) {
  const panel = useRef<HTMLDivElement>(null);
  const isShown = useFadeOut(panel);
  useEffect(() => panel.current?.focus(), []);
  const goOn = ({ key, repeat, target, currentTarget }: KeyboardEvent) => {
    if (key === 'Enter' && !repeat && target === currentTarget) onEnter();
  };
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: Enter is a shortcut for the button below.
    <div
      ref={panel}
      className={classNames('qlmr-step', !isShown && 'is-leaving')}
      data-step={step}
      inert={!isShown}
      tabIndex={-1}
      onKeyDown={goOn}
    >
      <Panel accent="arena" padding="lg" className="qlmr-step__panel" contentClassName="qlmr-step__content">
        {children}
      </Panel>
    </div>
  );
}
