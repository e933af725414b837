/*
 * Renders a promotional card with a title and an optional glyph, text and link styled as a button.
 * The box for the glyph is there even when it is empty.
 */
import type { ReactNode } from 'react';
import { Link } from 'react-router';
import { safeInternalPath } from '../../dom/safe-url';
import { hasContent } from '../has-content';
import './promo-card.css';

interface PromoCardProps {
  glyph?: ReactNode;
  title: ReactNode;
  body?: ReactNode;
  cta?: { to: string; label: string };
}

export function PromoCard({ glyph, title, body, cta }: PromoCardProps) {
  const path = safeInternalPath(cta?.to);
  return (
    <div className="qlmr-promo">
      <div className="qlmr-promo__art">
        {hasContent(glyph) && <span className="qlmr-promo__glyph">{glyph}</span>}
      </div>
      <div className="qlmr-promo__body">
        <p className="qlmr-promo__k">{title}</p>
        {hasContent(body) && <p className="qlmr-promo__d">{body}</p>}
        {path && (
          <Link className="qlmr-btn qlmr-btn--cyan" to={path}>
            {cta?.label}
          </Link>
        )}
      </div>
    </div>
  );
}
