import type { ShopRecord } from '#shared/api/shops';
import { formatClockTime } from '#shared/lib/clock-times';
import { groupedHoursRows } from '#shared/shops/opening-hours';
import { addressLine } from '#shared/shops/shop-texts';
import { absoluteAssetUrl } from '../../core/api/asset-url';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { Panel } from '../../core/kit/layout/panel';
import { useMapsEnabled } from '../use-maps-enabled';

const PHOTOS_MAX = 8;

export function ShopPlaceMap({ shopId }: { shopId: string }) {
  const hasMaps = useMapsEnabled();
  return (
    hasMaps && (
      <iframe
        className="qlmr-shop__map"
        title="Shop location"
        loading="lazy"
        src={`${SERVER_ORIGIN}/embed/place.html?shop=${encodeURIComponent(shopId)}`}
      />
    )
  );
}

/** All there is to know before one drives there. */
export function ShopInfo({ shop }: { shop: ShopRecord }) {
  const { id, description, address, phone, website, hours, timezone, gallery } = shop;
  const photos = gallery.flatMap((path) => absoluteAssetUrl(path) ?? []);
  const shown = photos.slice(0, photos.length > PHOTOS_MAX ? PHOTOS_MAX - 1 : PHOTOS_MAX);
  const rows = [
    ['Address', address && addressLine(shop)],
    ['Phone', phone],
    ['Website', website],
  ].filter(([, value]) => value);
  return (
    <Panel title="Hours & info">
      {description && <p className="qlmr-shop__text">{description}</p>}
      <dl className="qlmr-shop__facts">
        {rows.map(([label, value]) => (
          <div key={label}>
            <dt>{label}</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
      {hours && timezone && (
        <>
          <h3 className="qlmr-shop__subtitle">Hours</h3>
          <dl className="qlmr-shop__facts">
            {groupedHoursRows(hours).map(({ label, intervals }) => (
              <div key={label}>
                <dt>{label}</dt>
                <dd>
                  {intervals.length === 0
                    ? 'Closed'
                    : intervals
                        .map(({ open, close }) => `${formatClockTime(open)} – ${formatClockTime(close)}`)
                        .join(', ')}
                </dd>
              </div>
            ))}
          </dl>
        </>
      )}
      <ShopPlaceMap shopId={id} />
      {photos.length > 0 && (
        <div className="qlmr-shop__photos">
          {shown.map((address) => (
            <img key={address} src={address} alt="" loading="lazy" />
          ))}
          {photos.length > shown.length && <span>+{photos.length - shown.length} More</span>}
        </div>
      )}
    </Panel>
  );
}
