import type { ReactNode } from 'react';
import type { Pillar } from '#shared/navigation/pillars';
import { hasContent } from '../has-content';
import { BannerEffectCanvas } from './banner-effect-canvas';
import '#modules/kit/pieces/banner.css';

interface PageBannerProps {
  pillar: Pillar;
  eyebrow: ReactNode;
  /** An element with the class `qlmr-banner__accent` in it gets the pillar's colour. */
  title: ReactNode;
  subtitle?: ReactNode;
  actions?: ReactNode;
  /** Shown at the bottom of the banner, in its full width. */
  children?: ReactNode;
}

/** The header of a page, with the colours and the backdrop of its pillar. */
export function PageBanner({ pillar, eyebrow, title, subtitle, actions, children }: PageBannerProps) {
  return (
    <header className="qlmr-banner" data-variant={pillar}>
      <BannerEffectCanvas variant={pillar} />
      <p className="qlmr-banner__eyebrow">{eyebrow}</p>
      <h1 className="qlmr-banner__title">{title}</h1>
      {hasContent(subtitle) && <p className="qlmr-banner__sub">{subtitle}</p>}
      {hasContent(actions) && <div className="qlmr-banner__actions">{actions}</div>}
      {hasContent(children) && <div className="qlmr-banner__foot">{children}</div>}
    </header>
  );
}
