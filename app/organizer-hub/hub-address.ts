/** A page of the organizers' hub, as described by the query of the address. */
export interface OrganizerPlace {
  tab?: string | null;
  view?: string | null;
  id?: string | null;
  shopId?: string | null;
}

export function hubPlace(query: URLSearchParams): OrganizerPlace {
  return {
    tab: query.get('tab') || 'overview',
    view: query.get('view'),
    id: query.get('id'),
    shopId: query.get('shop'),
  };
}

/** The query for a page of the hub. "" for the overview. */
export function hubSearch({ tab, view, id, shopId }: OrganizerPlace): string {
  const given = { tab: tab === 'overview' ? null : tab, view, id, shop: shopId };
  const query = new URLSearchParams(
    Object.entries(given).flatMap(([name, value]): [string, string][] => (value ? [[name, value]] : [])),
  );
  return query.size > 0 ? `?${query}` : '';
}
