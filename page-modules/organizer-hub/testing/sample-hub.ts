import { OrganizerHubRecord } from '#shared/api/organizer-hub';
import { read } from '#shared/lib/reading';

/** What somebody organizes, as the service sends it, with the usual in place of all that isn't given. */
export function sampleHub(given: object = {}): OrganizerHubRecord {
  const { success, output } = read(OrganizerHubRecord, { roles: { shop: true }, ...given });
  if (!success) throw new Error('This is no record of a hub');
  return output;
}

/** A shop where the viewer may do this. */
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
