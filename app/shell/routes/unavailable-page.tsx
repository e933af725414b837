/*
 * Fills a route with a banner whose title and pillar come from the caller, while the rest of the
 * text is fixed.
 */
import { Link, useLocation } from 'react-router';
import type { Pillar } from '#shared/navigation/pillars';
import { PageBanner } from '../../core/kit/banner/page-banner';

interface UnavailablePageProps {
  title: string;
  pillar: Pillar;
}

/** Stands where a screen is still being built, and says so. */
export function UnavailablePage({ title, pillar }: UnavailablePageProps) {
  // At `/` the link home would lead to the page that is already open, so `actions` is then `false`
  // instead of a link.
  const { pathname } = useLocation();
  return (
    <div className="qlmr-page">
      <PageBanner
        pillar={pillar}
        eyebrow="Not available yet"
        title={title}
        subtitle="This part of Quillmoor is still being built. It will open here in a later version."
        actions={
          pathname !== '/' && (
            <Link className="qlmr-btn" to="/">
              Back to Home
            </Link>
          )
        }
      />
    </div>
  );
}
