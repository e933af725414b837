/*
 * Renders the "more" menu of a pack row. It keeps no state: the entries follow from the pack, and
 * each action is a callback of the row, except the link to the codex, which carries the game type
 * in its query.
 */
import { GoButton } from '../../../core/kit/buttons/go-button';
import { Icon } from '../../../core/kit/icons/icon';
import { DropdownMenu } from '../../../core/kit/menus/dropdown-menu';
import type { LibraryPack } from './library-packs';

interface RowActionsMenuProps {
  pack: LibraryPack;
  /**
   * Changes only the wording of the entry; the section itself is rendered by the row.
   */
  isKnowledgeOpen: boolean;
  onToggleKnowledge: () => void;
  onDownload: () => void;
  onRemove: () => void;
}

export function RowActionsMenu({
  pack,
  isKnowledgeOpen,
  onToggleKnowledge,
  onDownload,
  onRemove,
}: RowActionsMenuProps) {
  // During a first download neither group below applies, so the codex link is the only entry left.
  const { name, gameType, isInstalled, progress } = pack;
  return (
    <DropdownMenu
      label={`More options for ${name}`}
      trigger={<Icon name="more" />}
      triggerClassName="qlmr-btn qlmr-btn--ghost qlmr-btn--icon"
      align="right"
    >
      <GoButton role="menuitem" to={`/encyclopedia?game=${gameType}`}>
        View in Codex
      </GoButton>
      {isInstalled && (
        <>
          <button type="button" role="menuitem" onClick={onToggleKnowledge}>
            {isKnowledgeOpen ? 'Hide knowledge level' : 'Set knowledge level'}
          </button>
          <button type="button" role="menuitem" className="qlmr-library-pack__remove" onClick={onRemove}>
            Remove
          </button>
        </>
      )}
      {!isInstalled && progress === undefined && (
        <button type="button" role="menuitem" onClick={onDownload}>
          Download
        </button>
      )}
    </DropdownMenu>
  );
}
