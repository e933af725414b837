import { QrCodeAnswer } from '#shared/api/qr-codes';
import { callService } from '../../../core/api/call-service';
import { plainFetch } from '../../../core/api/plain-fetch';
import { useAnswer } from '../../../core/async/use-answer';

/** A picture of the link for cameras, or null while there is none: the link itself stands beside it. */
export function useQrCode(link: string | null): string | null {
  const { answer: drawn } = useAnswer(link, async () => {
    const path = `/api/tournament/qrcode?data=${encodeURIComponent(link ?? '')}`;
    const { qr } = await callService(path, QrCodeAnswer, { via: plainFetch });
    return { link, picture: qr.startsWith('data:image/') ? qr : null };
  });
  // A picture of the link before would lead to another lobby.
  return drawn?.link === link ? drawn.picture : null;
}
