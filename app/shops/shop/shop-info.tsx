/*
 * Lists the facts about a shop: description, contact details, hours, map and photos. Each part is
 * left out when its data is missing, and the map also when maps are turned off. Address rows and
 * hours share `InfoRow`, so they look alike.
 */
import type { ReactNode } from 'react';
import type { ShopRecord } from '#shared/api/shops';
import { formatClockTime } from '#shared/lib/clock-times';
import { groupedHoursRows } from '#shared/shops/opening-hours';
import { addressLine } from '#shared/shops/shop-texts';
import { absoluteAssetUrl } from '../../core/api/asset-url';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { Panel } from '../../core/kit/layout/panel';
import { useMapsEnabled } from '../use-maps-enabled';

/**
 * The number of places in the photo strip, counting the one that the "More" text takes.
 */
const PHOTOS_MAX = 8;

export function ShopPlaceMap({ shopId }: { shopId: string }) {
  // Read through a hook, so it has to run before the condition that may render nothing.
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

/** Description, address, opening hours and photos of a shop. */
export function ShopInfo({ shop }: { shop: ShopRecord }) {
  const { id, description, address, phone, website, hours, timezone, gallery } = shop;
  // `flatMap` with an empty array drops the paths that give no address, so the counts below cover
  // only photos that can be shown.
  const photos = gallery.flatMap((path) => absoluteAssetUrl(path) ?? []);
  // Eight photos are all shown. With nine, one place goes to the counter: seven photos and "+2
  // More". The text therefore never says "+1", where the photo itself would have fitted.
  const shown = photos.slice(0, photos.length > PHOTOS_MAX ? PHOTOS_MAX - 1 : PHOTOS_MAX);
  return (
    <Panel title="Hours & info">
      {description && <p className="qlmr-shop__text">{description}</p>}
      <dl className="qlmr-shop__facts">
        {address && <InfoRow label="Address">{addressLine(shop)}</InfoRow>}
        {phone && <InfoRow label="Phone">{phone}</InfoRow>}
        {website && <InfoRow label="Website">{website}</InfoRow>}
      </dl>
      <ShopHoursPanel hours={hours} timezone={timezone} />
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

/**
 * HTML allows a `div` around a term and its description inside a `dl`, so each pair can be laid
 * out as one row.
 */
function InfoRow({ label, children }: { label: string; children: ReactNode }) {
  return (
    <div>
      <dt>{label}</dt>
      <dd>{children}</dd>
    </div>
  );
}

function ShopHoursPanel({ hours, timezone }: Pick<ShopRecord, 'hours' | 'timezone'>) {
  // Hours mean little without their time zone, so the heading goes too if either is missing.
  if (!hours || !timezone) return null;
  // A row can have several intervals, joined by commas. One with none joins to an empty string,
  // which is falsy and becomes "Closed". Labels serve as keys and so must differ between rows.
  return (
    <>
      <h3 className="qlmr-shop__subtitle">Hours</h3>
      <dl className="qlmr-shop__facts">
        {groupedHoursRows(hours).map(({ label, intervals }) => (
          <InfoRow key={label} label={label}>
            {intervals
              .map(({ open, close }) => `${formatClockTime(open)} – ${formatClockTime(close)}`)
              .join(', ') || 'Closed'}
          </InfoRow>
        ))}
      </dl>
    </>
  );
}
