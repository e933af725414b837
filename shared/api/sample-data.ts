import { flag, type Read, record, text } from '#shared/lib/reading';

/** GET `/api/sample-data/notice`: whether the service shows sample data, and the notice for players. */
export const SampleDataNotice = record({ active: flag, message: text });
export type SampleDataNotice = Read<typeof SampleDataNotice>;
