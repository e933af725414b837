import { SampleDataNotice } from '#shared/api/sample-data';
import { callService } from './call-service';
import { plainFetch } from './plain-fetch';

/** What a service tells its players whose data is made up; null from any other. */
export async function fetchSampleNotice(): Promise<string | null> {
  const { active, message } = await callService('/api/sample-data/notice', SampleDataNotice, {
    via: plainFetch,
  });
  return active ? message : null;
}
