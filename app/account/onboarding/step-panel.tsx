import { type ReactNode, useEffect, useRef } from 'react';
import { useFadeOut } from '../../core/dom/use-fade-out';
import { classNames } from '../../core/kit/class-names';
import { Panel } from '../../core/kit/layout/panel';
import type { OnboardingStep } from './onboarding-steps';
import './step-panel.css';

/** Slides in, takes the focus, and slides out again before the next one comes. */
export function StepPanel({ step, children }: { step: OnboardingStep; children: ReactNode }) {
  const panel = useRef<HTMLDivElement>(null);
  const isShown = useFadeOut(panel);
  useEffect(() => panel.current?.focus(), []);
  return (
    <div
      ref={panel}
      className={classNames('qlmr-step', !isShown && 'is-leaving')}
      data-step={step}
      inert={!isShown}
      tabIndex={-1}
    >
      <Panel accent="arena" padding="lg" className="qlmr-step__panel" contentClassName="qlmr-step__content">
        {children}
      </Panel>
    </div>
  );
}
