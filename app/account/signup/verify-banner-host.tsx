/*
 * Wraps the verification banner of the module in a React component. Its hooks are looked up at
 * each call, so a new render can replace them without mounting the banner again.
 */
import type { Resend } from '#modules/sign-up/resend-control';
import { useModuleHost } from '../../core/dom/use-module-host';
import { mountVerifyBanner } from './mount-signup';

interface VerifyBannerHostProps {
  hooks: { onResend: Resend; onOpen?(): void };
  className?: string;
}

export function VerifyBannerHost({ hooks, className }: VerifyBannerHostProps) {
  const host = useModuleHost(hooks, (element, latest) =>
    mountVerifyBanner(element, {
      onResend: () => latest().onResend(),
      onOpen: () => latest().onOpen?.(),
    }),
  );
  return <div ref={host} className={className} />;
}
