import { reportBlockedMessage } from '#shared/support/reports';
import { useAuthStore } from '../../core/session/auth-store';

/** Whether the player may not report anything yet, and what to tell them then. */
export function useReportGate(): { blocked: boolean; message: string | null } {
  const isBlocked = useAuthStore((store) => store.canReport === false);
  const reason = useAuthStore((store) => store.reportBlockedReason);
  return { blocked: isBlocked, message: isBlocked ? reportBlockedMessage(reason) : null };
}
