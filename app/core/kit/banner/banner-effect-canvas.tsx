import { useCallback } from 'react';
import { classNames } from '#shared/lib/class-names';
import type { Pillar } from '#shared/navigation/pillars';
import { useThemeStore } from '../../theme/theme-store';
import { animateBackdrop } from './animate-backdrop';
import '#modules/kit/pieces/banner.css';

interface BannerEffectCanvasProps {
  variant: Pillar;
  /** "#" and six digits; unless given, the banner's own accent. */
  accent?: string;
  className?: string;
}

/** The animated backdrop of the banner that holds it. */
export function BannerEffectCanvas({ variant, accent, className }: BannerEffectCanvasProps) {
  const theme = useThemeStore((store) => store.worn);
  const animate = useCallback(
    (canvas: HTMLCanvasElement) => animateBackdrop(canvas, variant, accent),
    [variant, accent],
  );
  // The other look has other accents, so it gets a canvas of its own.
  return <canvas key={theme} ref={animate} className={classNames('qlmr-banner__fx', className)} />;
}
