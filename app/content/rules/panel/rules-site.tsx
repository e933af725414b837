import { useEffect, useState } from 'react';
import { RULES_SITE_ORIGIN } from '#shared/rules/rules-site';
import { STAND_IN_ORIGIN } from '../../../core/api/origin';
import { OutsideLink } from '../../../core/kit/outside-link';

export const RULES_PANEL_LOAD_FALLBACK_MS = 12_000;

const frameAddress = (url: string) =>
  STAND_IN_ORIGIN ? url.replace(RULES_SITE_ORIGIN, `${STAND_IN_ORIGIN}/rules-site`) : url;

/** The iframe with the site. Use the URL as `key`, so that each page starts with the loading state. */
export function RulesSite({ url }: { url: string }) {
  const [loading, setLoading] = useState<'waiting' | 'loaded' | 'stuck'>('waiting');

  useEffect(() => {
    if (loading !== 'waiting') return;
    const timer = setTimeout(() => setLoading('stuck'), RULES_PANEL_LOAD_FALLBACK_MS);
    return () => clearTimeout(timer);
  }, [loading]);

  return (
    <div className="qlmr-rules__site">
      <iframe
        src={frameAddress(url)}
        title="Official rules — Scrollwick"
        sandbox="allow-scripts allow-same-origin allow-popups allow-popups-to-escape-sandbox"
        referrerPolicy="no-referrer"
        loading="lazy"
        onLoad={() => setLoading('loaded')}
        // React only supports `error` events of iframes in the capture phase.
        onErrorCapture={() => setLoading('stuck')}
      />
      {loading === 'stuck' && (
        <p className="qlmr-rules__stuck" role="status">
          The rules page is slow or blocked.{' '}
          <OutsideLink href={url}>Open {new URL(url).host} in your browser ↗</OutsideLink>
        </p>
      )}
    </div>
  );
}
