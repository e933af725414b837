/*
 * Defines the staff page purely by configuration; `embeddedHubPage` supplies its behaviour.
 */
import { embeddedHubPage } from '#modules/store-hub/pages/embedded-hub-page';

export const staffPage = embeddedHubPage({
  id: 'staff',
  view: 'staff',
  title: 'Staff & Access',
  line: 'Owners run the shop; managers and staff get only the permissions their role needs.',
});
