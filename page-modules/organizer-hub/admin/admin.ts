import { hostRules } from '#modules/kit/frame/host-rules';
import { kept } from '#modules/kit/frame/kept';
import { handlerIn, type PageEvents } from '#modules/kit/frame/page-events';
import { failed } from '#modules/kit/pieces/notices';
import { tabs } from '#modules/kit/pieces/tabs';
import type { Section, Visit } from '#modules/organizer-hub/hub';
import { hubNav } from '#modules/organizer-hub/hub-nav';
import { html } from '#shared/lib/markup';
import { ADMIN_SUBTABS, type AdminSection } from './admin-sections';
import { refusalOf, retryEvents } from './loading';
import './admin.css';

/** The sections that the viewer's role may open. */
function visibleAdminSubtabs({ record: { roles, admin } }: Visit): AdminSection[] {
  if (!admin && !roles.moderator) return [];
  const ids = hostRules.hubAdminSubIds(roles);
  if (!ids) return [...ADMIN_SUBTABS];
  return ADMIN_SUBTABS.filter(({ id }) => ids.includes(id)).map((section) => ({
    ...section,
    label: section.restrictedLabel ?? section.label,
  }));
}

/** The section in the URL, or the first one that the viewer may open. */
function resolveAdminSubtab(visit: Visit): AdminSection | undefined {
  const sections = visibleAdminSubtabs(visit);
  return sections.find(({ id }) => id === visit.place.view) ?? sections[0];
}

const ofSection: PageEvents<Visit> = {
  handlerOf: (kind, control) => (given, visit) =>
    handlerIn(resolveAdminSubtab(visit)?.section.on ?? [], kind, control)?.(given, visit, control),
};

/** The section that was loaded last. */
const loaded = kept((_: Visit) => ({ id: '' }));

/** Loads the current section once. It can change without navigation if the viewer's role changes. */
function ensure(visit: Visit): unknown {
  const current = resolveAdminSubtab(visit);
  if (!current || loaded(visit).id === current.id) return;
  loaded(visit).id = current.id;
  return current.section.load?.(visit);
}

/** The section for administrators and moderators of the whole service. */
export const admin: Section<Visit> = {
  draw(visit) {
    const current = resolveAdminSubtab(visit);
    if (!current) return null;
    const refusal = refusalOf(visit);
    return tabs(
      {
        name: 'admin',
        label: 'Admin',
        className: 'qlmr-oh-subtabs',
        tabs: visibleAdminSubtabs(visit).map(({ id, label }) => ({ value: id, label })),
        value: current.id,
        on: (view) => hubNav.action('nav', { tab: 'admin', view }),
      },
      html`
        <div class="qlmr-oh-adm" data-key="${current.id}" data-ad-kind="${current.id}">
          ${refusal ? failed(html`<b>Not allowed</b><br>${refusal}`) : current.section.draw(visit)}
        </div>`,
    );
  },
  on: [retryEvents, ofSection],
  load: ensure,
  follow: ensure,
  unsaved: (visit) => resolveAdminSubtab(visit)?.section.unsaved?.(visit) ?? null,
  leave: (visit) => resolveAdminSubtab(visit)?.section.leave?.(visit),
};
