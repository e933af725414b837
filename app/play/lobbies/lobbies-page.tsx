/*
 * Keeps the lobbies tab in the address query, so that a link or a reload opens the same one.
 */
import { useSearchParams } from 'react-router';
import type { LobbiesTab } from './lobbies-header';
import { LobbiesView } from './lobbies-view';

export function LobbiesPage() {
  const [query, setQuery] = useSearchParams();
  const isCreating = query.get('tab') === 'create' || Boolean(query.get('mode'));

  function changeTab(tab: LobbiesTab): void {
    setQuery((before) => {
      before.set('tab', tab);
      // Any mode in the query counts as creating, so a leftover one would override tab=browse.
      if (tab === 'browse') before.delete('mode');
      return before;
    });
  }

  return (
    <div className="qlmr-page" data-pillar="arena">
      <LobbiesView tab={isCreating ? 'create' : 'browse'} onTabChange={changeTab} hasHeading />
    </div>
  );
}
