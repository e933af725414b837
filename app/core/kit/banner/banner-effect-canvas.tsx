import { useCallback } from 'react';
import { classNames } from '#shared/lib/class-names';
import type { Pillar } from '#shared/navigation/pillars';
import { useThemeStore } from '../../theme/theme-store';
import { animateBackdrop } from './animate-backdrop';
import '#modules/kit/pieces/banner.css';

interface BannerEffectCanvasProps {
  variant: Pillar;
  /** "#" and six digits. Default: the accent of the banner. */
  accent?: string;
  className?: string;
}

/** The animated backdrop of a banner. */
export function BannerEffectCanvas({ variant, accent, className }: BannerEffectCanvasProps) {
  const theme = useThemeStore((store) => store.worn);
  const animate = useCallback(
    (canvas: HTMLCanvasElement) => animateBackdrop(canvas, variant, accent),
    [variant, accent],
  );
  // The accent depends on the theme and is read when the animation starts, so the key gives each theme a new canvas.
  return <canvas key={theme} ref={animate} className={classNames('qlmr-banner__fx', className)} />;
}
