/*
 * Wraps the sign-up form of the module in a React component. The module binds its hooks once, so
 * each one is a small function that looks up the current props through latest() when it is called.
 */
import type { SignupSubmission } from '#modules/sign-up/bind-form';
import type { SignupFormOptions } from '#modules/sign-up/form-markup';
import type { LegalDocumentKey } from '#shared/api/legal';
import { useModuleHost } from '../../core/dom/use-module-host';
import { mountSignupForm } from './mount-signup';

interface SignupFormHostProps {
  hooks: {
    onSubmit(submission: SignupSubmission): unknown;
    onOpenLegal?(document: LegalDocumentKey, event: MouseEvent): void;
  };
  /** Only read at the first render. */
  options?: SignupFormOptions;
  className?: string;
}

export function SignupFormHost({ hooks, options, className }: SignupFormHostProps) {
  const host = useModuleHost(hooks, (element, latest) =>
    mountSignupForm(
      element,
      {
        onSubmit: (submission) => latest().onSubmit(submission),
        // A caller without onOpenLegal is fine: the call then does nothing.
        onOpenLegal: (document, event) => latest().onOpenLegal?.(document, event),
      },
      options,
    ),
  );
  return <div ref={host} className={className} />;
}
