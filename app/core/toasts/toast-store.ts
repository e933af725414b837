import { deviceNow } from '#shared/lib/now';
import { createPlayerStore } from '../session/player-store';

const TOAST_TTL_MS = 6000;

export interface Toast {
  id: string;
  title: string;
  body?: string;
  tone: 'info' | 'success' | 'error';
  /** Called when the toast is clicked, which also dismisses it. */
  onClick?: () => void;
}

interface NewToast extends Omit<Toast, 'id' | 'tone'> {
  tone?: Toast['tone'];
  /** 0 keeps the toast until it is dismissed. */
  ttlMs?: number;
}

interface ToastStore {
  /** Oldest first. */
  toasts: readonly Toast[];
  push(toast: NewToast): string;
  dismiss(id: string): void;
}

/** `randomUUID` only exists on secure origins. */
function newToastId(): string {
  return crypto.randomUUID?.() ?? `toast_${deviceNow()}_${Math.random().toString(36).slice(2)}`;
}

/** A player store, because toasts may contain private texts and open the player's own screens. */
export const useToastStore = createPlayerStore<ToastStore>((set, get) => ({
  toasts: [],
  push({ tone = 'info', ttlMs = TOAST_TTL_MS, ...toast }) {
    const id = newToastId();
    set(({ toasts }) => ({ toasts: [...toasts, { ...toast, id, tone }] }));
    if (ttlMs > 0) setTimeout(() => get().dismiss(id), ttlMs);
    return id;
  },
  dismiss(id) {
    set(({ toasts }) => ({ toasts: toasts.filter((toast) => toast.id !== id) }));
  },
}));
