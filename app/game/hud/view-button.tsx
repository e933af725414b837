import type { ReactNode } from 'react';
import { LineIcon } from '../../core/kit/icons/line-icon';

const SHAPES = {
  mirror: <path d="M12 3v18M8 8l-5 4 5 4M16 8l5 4-5 4" />,
  flip: <path d="M3 12h18M8 8l4-5 4 5M8 16l4 5 4-5" />,
  rotate: <path d="M20 12a8 8 0 1 1-3-6.2M20 3v5h-5" />,
  fullscreen: <path d="M4 9V4h5M15 4h5v5M20 15v5h-5M9 20H4v-5" />,
  microphone: <path d="M9 6a3 3 0 0 1 6 0v5a3 3 0 0 1-6 0zM5 11a7 7 0 0 0 14 0M12 18v3" />,
  muted: <path d="M9 6a3 3 0 0 1 6 0v5a3 3 0 0 1-6 0zM5 11a7 7 0 0 0 14 0M12 18v3M3 3l18 18" />,
  camera: <path d="M3 7h12v10H3zM15 11l6-3v8l-6-3" />,
  face: <path d="M4 20a8 8 0 0 1 16 0M8 8a4 4 0 1 0 8 0 4 4 0 1 0-8 0" />,
  devices: (
    <path d="M12 9a3 3 0 1 0 0 6 3 3 0 1 0 0-6M12 3v2M12 19v2M3 12h2M19 12h2M5.6 5.6 7 7M17 17l1.4 1.4M18.4 5.6 17 7M7 17l-1.4 1.4" />
  ),
} as const satisfies Record<string, ReactNode>;

interface ViewButtonProps {
  shape: keyof typeof SHAPES;
  label: string;
  /** Names the button when the label tells more than that. */
  name?: string;
  isOn?: boolean;
  tone?: 'danger';
  disabled?: boolean;
  onClick: () => void;
}

/** A small control on a picture of the table. */
export function ViewButton({ shape, label, name = label, isOn, tone, disabled, onClick }: ViewButtonProps) {
  return (
    <button
      type="button"
      className="qlmr-view-button"
      aria-label={name}
      aria-pressed={isOn}
      title={label}
      data-tone={tone}
      disabled={disabled}
      onClick={onClick}
    >
      <LineIcon>{SHAPES[shape]}</LineIcon>
    </button>
  );
}

/** Fills the screen with the panel, or leaves it. */
export function toggleFullscreen(panel: HTMLElement | null): void {
  if (!panel) return;
  const change = document.fullscreenElement === panel ? document.exitFullscreen() : panel.requestFullscreen();
  change.catch(() => {});
}
