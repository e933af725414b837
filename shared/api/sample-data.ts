import { flag, type Read, record, text } from '#shared/lib/reading';

/** GET `/api/sample-data/notice`: whether some of what players see is made up, and what to tell them then. */
export const SampleDataNotice = record({ active: flag, message: text });
export type SampleDataNotice = Read<typeof SampleDataNotice>;
