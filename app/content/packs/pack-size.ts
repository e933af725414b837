import type { OfferedPack } from '#shared/api/packs';

const UNITS = [
  { name: 'GB', bytes: 1024 ** 3, decimals: 2 },
  { name: 'MB', bytes: 1024 ** 2, decimals: 1 },
  { name: 'KB', bytes: 1024, decimals: 0 },
];

/** Returns "—" for an unknown size. */
export function formatBytes(count: number): string {
  if (!Number.isFinite(count) || count <= 0) return '—';
  const unit = UNITS.find(({ bytes }) => count >= bytes);
  return unit ? `${(count / unit.bytes).toFixed(unit.decimals)} ${unit.name}` : `${count} B`;
}

/** In bytes. The service may leave out one of the two fields. */
export function packTotalSize({ size = 0, imagesSize = 0 }: Partial<OfferedPack>): number {
  return size + imagesSize;
}
