import { QrCodeAnswer } from '#shared/api/qr-codes';
import { callService } from '../../../core/api/call-service';
import { useAnswer } from '../../../core/async/use-answer';

/** A QR code for the link, as a data URL. Null until loaded or if that fails; the link is shown beside it anyway. */
export function useQrCode(link: string | null): string | null {
  const { answer: drawn } = useAnswer(link, async () => {
    const path = `/api/tournament/qrcode?data=${encodeURIComponent(link ?? '')}`;
    const { qr } = await callService(path, QrCodeAnswer, { via: fetch });
    return { link, picture: qr.startsWith('data:image/') ? qr : null };
  });
  // Don't show the code of the previous link, which leads to another lobby.
  return drawn?.link === link ? drawn.picture : null;
}
