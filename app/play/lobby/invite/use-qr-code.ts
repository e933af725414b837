import { useEffect, useState } from 'react';
import { record, text } from '#shared/lib/reading';
import { callService } from '../../../core/api/call-service';
import { timedFetch } from '../../../core/api/timed-fetch';

const QrCodeAnswer = record({ qr: text });

/** A picture of the link for cameras, or null while there is none. */
export function useQrCode(link: string | null): string | null {
  const [drawn, setDrawn] = useState({ link: '', picture: '' });
  useEffect(() => {
    if (!link) return;
    let isWanted = true;
    const path = `/api/tournament/qrcode?data=${encodeURIComponent(link)}`;
    callService(path, QrCodeAnswer, { via: timedFetch }).then(
      ({ qr }) => isWanted && qr.startsWith('data:image/') && setDrawn({ link, picture: qr }),
      // The link itself stands beside it.
      () => {},
    );
    return () => {
      isWanted = false;
    };
  }, [link]);
  return drawn.link === link ? drawn.picture : null;
}
