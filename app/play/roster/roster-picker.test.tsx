/*
 * Checks the text that tells players why they can't continue with their roster yet. Each case puts
 * a number of owned heroes into the profile store, renders the picker with nothing selected, and
 * looks for the reason in its text.
 */
import { MemoryRouter } from 'react-router';
import { expect, test } from 'vitest';
import { PlayerRecord } from '#shared/api/players';
import { type Read, read } from '#shared/lib/reading';
import { ALL_HEROES } from '../../content/heroes/hero-list';
import { useProfileStore } from '../../core/profile/profile-store';
import { render } from '../../core/testing/render';
import { RosterPicker } from './roster-picker';
import { type DtStyle, rosterSizeFor } from './roster-rules';

// The first two cases own too few heroes for the style; the third owns enough but has selected
// none.
test.each<[DtStyle, number, string]>([
  ['select', 0, 'Own at least 1 hero to play Select a Hero'],
  ['draft', 1, 'Own at least 2 heroes to play Bring 3 Ban 1'],
  ['draft', 2, 'Select 2 heroes to continue'],
])('for the style "%s" with %i owned heroes the text is: %s', (dtStyle, owned, reason) => {
  const collection = ALL_HEROES.slice(0, owned).map(({ slug }) => slug);
  const { output } = read(PlayerRecord, { id: 'p1', displayName: 'Rolf', collection });
  // The picker reads its collection from this store, not from props.
  useProfileStore.setState({ profile: output as Read<typeof PlayerRecord> });
  // The router is needed because the filter bar contains a link.
  const { host } = render(
    <MemoryRouter>
      <RosterPicker
        selected={[]}
        rosterSize={rosterSizeFor(dtStyle, owned)}
        dtStyle={dtStyle}
        onToggle={() => {}}
        onSetRoster={() => {}}
        onBack={() => {}}
        onConfirm={() => {}}
      />
    </MemoryRouter>,
  );
  expect(host.textContent).toContain(reason);
});
