import { picture, type Read, record } from '#shared/lib/reading';

/** GET `/api/tournament/qrcode?data=<text>`, and POST with `data` in the body. */
export const QrCodeAnswer = record({
  /** A data URL with a PNG image. */
  qr: picture,
});
export type QrCodeAnswer = Read<typeof QrCodeAnswer>;
