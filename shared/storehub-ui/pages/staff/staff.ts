import { sectionPage } from '#shared/storehub-ui/pages/section-page';

/** Who runs the shop. */
export const staffPage = sectionPage({
  id: 'staff',
  view: 'staff',
  title: 'Staff & Access',
  line: 'Owners run the shop; managers and staff get only the permissions their role needs.',
});
