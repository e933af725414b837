import { reportBlockedMessage } from '#shared/support/reports';
import { useAuthStore } from '../../core/session/auth-store';

/** Whether the player isn't allowed to report yet, and the text that explains why. */
export function useReportGate(): { blocked: boolean; message: string | null } {
  const isBlocked = useAuthStore((store) => store.canReport === false);
  const reason = useAuthStore((store) => store.reportBlockedReason);
  return { blocked: isBlocked, message: isBlocked ? reportBlockedMessage(reason) : null };
}
