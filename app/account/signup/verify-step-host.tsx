import type { VerifyStepHooks, VerifyStepOptions } from '#modules/sign-up/verify-step';
import { useModuleHost } from '../../core/dom/use-module-host';
import { mountVerifyStep } from './mount-signup';

interface VerifyStepHostProps {
  /** Only read at the first render. Use the e-mail address as the component's `key`. */
  options: VerifyStepOptions;
  hooks: Required<VerifyStepHooks>;
  className?: string;
}

export function VerifyStepHost({ options, hooks, className }: VerifyStepHostProps) {
  const host = useModuleHost(hooks, (element, latest) =>
    mountVerifyStep(element, options, {
      onResend: () => latest().onResend(),
      onContinue: () => latest().onContinue(),
    }),
  );
  return <div ref={host} className={className} />;
}
