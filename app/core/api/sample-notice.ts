import { SampleDataNotice } from '#shared/api/sample-data';
import { callService } from './call-service';

/** The notice of a service whose data is made up, or null if its data is real. */
export async function fetchSampleNotice(): Promise<string | null> {
  const { active, message } = await callService('/api/sample-data/notice', SampleDataNotice, {
    via: fetch,
  });
  return active ? message : null;
}
