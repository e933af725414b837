import { OrganizerHubRecord } from '#shared/api/organizer-hub';
import { read } from '#shared/lib/reading';

/** The record of a hub as the service sends it. Omitted fields have their defaults. */
export function sampleHub(given: object = {}): OrganizerHubRecord {
  const { success, output } = read(OrganizerHubRecord, { roles: { shop: true }, ...given });
  if (!success) throw new Error('The sample is not a valid hub record');
  return output;
}

/** A shop for which the viewer has these permissions. */
export function sampleShop(viewerCan: readonly string[], given: object = {}): object {
  return {
    id: 's1',
    name: 'The Ninth Pip',
    city: 'Milwaukee',
    state: 'WI',
    role: 'OWNER',
    viewerCan,
    ...given,
  };
}
