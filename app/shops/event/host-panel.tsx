/*
 * Shows the hosting shop with its logo or initials, and lets a signed-in viewer follow it once the
 * shop's record is there. The public `host` data fills the panel straight away, while `record`
 * only decides about the button and its first state.
 */
import { useState } from 'react';
import { Link } from 'react-router';
import type { PublicEventDetail } from '#shared/api/shop-events';
import type { ShopRecord } from '#shared/api/shops';
import { shopRoute } from '#shared/links/place-routes';
import { GLOSSARY } from '#shared/organizer/glossary';
import { initialsOf } from '#shared/shops/shop-texts';
import { absoluteAssetUrl } from '../../core/api/asset-url';
import { useTask } from '../../core/async/use-task';
import { Panel } from '../../core/kit/layout/panel';
import { useAuthStore } from '../../core/session/auth-store';
import { followShop } from '../directory/shop-requests';

interface HostPanelProps {
  host: PublicEventDetail['shop'];
  /** Null while loading. */
  record: ShopRecord | null;
}

/** The shop that hosts the event, with a button to follow it. */
export function HostPanel({ host, record }: HostPanelProps) {
  const isSignedIn = useAuthStore((store) => store.isAuthenticated);
  const [follows, setFollows] = useState(record?.viewerFavorited ?? false);
  const { isBusy, run } = useTask('');
  const logo = absoluteAssetUrl(host.logoUrl);
  // Shows the new state before the service has answered. `follows` keeps its value from the render
  // that made this function: from false it shows true and sends true, and a failed request sets it
  // back to false. The failure is caught here, so the task given to `run` still ends normally.
  const toggle = async () => {
    setFollows(!follows);
    await followShop(host.id, !follows).catch(() => setFollows(follows));
  };
  return (
    <Panel title="Host">
      <div className="qlmr-event__host">
        <span className="qlmr-event__logo">{logo ? <img src={logo} alt="" /> : initialsOf(host.name)}</span>
        <div>
          <Link to={shopRoute(host.id)}>{host.name}</Link>
          <p>{host.description}</p>
        </div>
        {isSignedIn && record && (
          <button
            type="button"
            className="qlmr-btn"
            aria-pressed={follows}
            disabled={isBusy}
            onClick={() => void run(toggle)}
          >
            {GLOSSARY.follow}
          </button>
        )}
      </div>
    </Panel>
  );
}
