/*
 * Embeds the map page of the service and talks to it by `postMessage`. The page first reports that
 * it is ready, then gets the pins and positions, and later reports selected shops and its status.
 * A note replaces nothing: the iframe stays mounted even if the map is unavailable.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { isRecord } from '#shared/lib/records';
import { countText } from '#shared/lib/texts';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { Panel } from '../../core/kit/layout/panel';
import type { AreaCenter } from '../../play/arena/local-area';
import './map-panel.css';

interface MapPanelProps {
  /** `ShopMapPin`s, or pins as received from the service: they are only passed on to the map. */
  pins: readonly unknown[];
  userLocation: AreaCenter | null;
  areaCenter: AreaCenter | null;
  onSelect: (shopId: string) => void;
  /** Number of results (of the kind `noun`) without coordinates. */
  unmapped: number;
  noun?: string;
}

/** A map page of the service in an iframe, which exchanges messages with this component. */
export function MapPanel({
  pins,
  userLocation,
  areaCenter,
  onSelect,
  unmapped,
  noun = 'shop',
}: MapPanelProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [isReady, setReady] = useState(false);
  const [status, setStatus] = useState('loading');

  // An effect event sees the `onSelect` of the latest render, so the listener needn't be replaced
  // when the parent passes a new function.
  const hear = useEffectEvent(({ origin, source, data }: MessageEvent<unknown>) => {
    // Other windows can post messages here too. The origin alone wouldn't do, because another
    // frame of the service would have the same one.
    if (origin !== SERVER_ORIGIN || source !== frame.current?.contentWindow || !isRecord(data)) return;
    if (data.type === 'qlmr-map-ready') setReady(true);
    if (data.type === 'qlmr-map-select' && typeof data.shopId === 'string') onSelect(data.shopId);
    if (data.type === 'qlmr-map-status' && typeof data.status === 'string') setStatus(data.status);
  });
  useEffect(() => {
    const listen = (event: MessageEvent<unknown>) => hear(event);
    window.addEventListener('message', listen);
    return () => window.removeEventListener('message', listen);
  }, []);

  useEffect(() => {
    // A message sent before the page listens would be lost. `isReady` is a dependency, so the
    // first pins follow as soon as the page reports.
    if (!isReady) return;
    const message = { type: 'qlmr-map-pins', pins, userLocation, areaCenter };
    // The browser drops the message if the frame shows a page of another origin, so the user's
    // location doesn't reach it.
    frame.current?.contentWindow?.postMessage(message, SERVER_ORIGIN);
  }, [isReady, pins, userLocation, areaCenter]);

  return (
    <Panel padding="sm">
      <iframe ref={frame} className="qlmr-map__frame" title="Map" src={`${SERVER_ORIGIN}/embed/map.html`} />
      {['unavailable', 'disabled'].includes(status) && (
        <p className="qlmr-map__note">Map unavailable right now — showing results below</p>
      )}
      {unmapped > 0 && <p className="qlmr-map__note">{countText(unmapped, noun)} not on map</p>}
    </Panel>
  );
}
