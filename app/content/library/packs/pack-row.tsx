/*
 * Renders one pack as a list item: checkbox, glyph, facts, buttons, download progress and the
 * sections that open below it. What is offered follows from isInstalled, newVersion and progress,
 * which arrive with the pack. Downloads go straight to the pack store, while selecting, opening a
 * section and removing are passed to the parent. The facts and the collection button read the
 * knowledge level and the profile from their own stores.
 */
import { isGameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { ownValue } from '#shared/lib/records';
import { KNOWLEDGE_LEVELS } from '#shared/packs/knowledge-levels';
import { GameGlyph } from '../../../core/kit/icons/game-glyph';
import { ShellIcon } from '../../../core/kit/icons/shell-icon';
import { styleVariables } from '../../../core/kit/style-variables';
import { useProfileStore } from '../../../core/profile/profile-store';
import { GAME_COLOR_VARS } from '../../games/game-names';
import { OfficialStoreLink } from '../../games/official-store-link';
import { formatBytes, packTotalSize } from '../../packs/pack-size';
import { usePackStore } from '../../packs/pack-store';
import { KnowledgeLevelPicker } from './knowledge-level-picker';
import { useKnowledgeStore } from './knowledge-store';
import { canBeSelected, type LibraryPack } from './library-packs';
import { MyCharactersEditor } from './my-characters-editor';
import { RowActionsMenu } from './row-actions-menu';
import './pack-row.css';

/** The sections that can be opened below a pack. */
export type PackExtra = 'knowledge' | 'collection';

interface PackRowProps {
  pack: LibraryPack;
  isSelected: boolean;
  onSelect: () => void;
  /**
   * The row doesn't remember what is open; the parent answers for each kind of section.
   */
  isOpen: (extra: PackExtra) => boolean;
  onToggle: (extra: PackExtra) => void;
  /**
   * Only asks for the removal: PackList opens a confirmation dialog in response.
   */
  onRemove: () => void;
}

/**
 * A pack that isn't installed offers Download, and an installed one with a newVersion offers
 * Update. Both disappear while a download runs, and its percentage takes their place. The sections
 * below need an installed pack, so one that is still marked open vanishes once the pack is gone.
 */
export function PackRow({ pack, isSelected, onSelect, isOpen, onToggle, onRemove }: PackRowProps) {
  // An undefined progress means that no download is running. It has to be compared with undefined,
  // because 0 is a download that has just begun.
  const { id, name, gameType, isInstalled, newVersion, progress } = pack;
  // Shared by Download, Update and the menu entry. The promise is dropped here, so the row learns
  // of the download only through new values in pack.
  const download = () => void usePackStore.getState().downloadPack(id);
  return (
    <li
      className="qlmr-library-pack"
      style={styleVariables({ '--tile': ownValue(GAME_COLOR_VARS, gameType) })}
    >
      <input
        type="checkbox"
        aria-label={selectionLabel(pack)}
        checked={isSelected}
        disabled={!canBeSelected(pack)}
        onChange={onSelect}
      />
      <span className="qlmr-library-pack__plate">
        {isGameType(gameType) ? <GameGlyph gameType={gameType} name="none" /> : <ShellIcon name="grid" />}
      </span>
      <PackFacts pack={pack} />
      <div className="qlmr-library-pack__actions">
        {progress === undefined ? (
          isInstalled && <span className="qlmr-library-pack__state">Installed</span>
        ) : (
          <span className="qlmr-library-pack__state">Downloading {progress}%</span>
        )}
        {isInstalled && hasHeroes(gameType) && (
          <CollectionToggle isOpen={isOpen('collection')} onToggle={() => onToggle('collection')} />
        )}
        {progress === undefined && !isInstalled && (
          <button type="button" className="qlmr-btn qlmr-btn--cyan" onClick={download}>
            Download
          </button>
        )}
        {progress === undefined && newVersion && (
          <button type="button" className="qlmr-btn qlmr-btn--cyan" onClick={download}>
            Update
          </button>
        )}
        {isInstalled && (
          <button type="button" className="qlmr-btn" onClick={onRemove}>
            Remove
          </button>
        )}
        <RowActionsMenu
          pack={pack}
          isKnowledgeOpen={isOpen('knowledge')}
          onToggleKnowledge={() => onToggle('knowledge')}
          onDownload={download}
          onRemove={onRemove}
        />
      </div>
      {progress !== undefined && <progress max={100} value={progress} aria-label={`Download of ${name}`} />}
      {isInstalled && isOpen('knowledge') && <KnowledgeLevelPicker packId={id} />}
      {isInstalled && isOpen('collection') && <MyCharactersEditor />}
    </li>
  );
}

/**
 * The label also gives the reason why a pack can't be ticked. Being installed is tested first, so
 * an installed pack that is being updated is still announced as installed.
 */
function selectionLabel({ name, isInstalled, progress }: LibraryPack): string {
  if (isInstalled) return `${name} is already installed`;
  return progress === undefined ? `Select ${name} for download` : `${name} is downloading`;
}

/**
 * Whether the game has heroes is the only criterion; a game type without them is labelled as a
 * trading card game.
 */
const packKindLabel = (gameType: string) => (hasHeroes(gameType) ? 'Dice Game' : 'Trading Card Game');

/**
 * Optional facts are left out instead of shown empty. A pack with size 10 and imagesSize 0 lists a
 * total and a data size, but no line for images.
 */
function PackFacts({ pack }: { pack: LibraryPack }) {
  const { id, name, gameType, description, summary, credit, size, imagesSize } = pack;
  const { isInstalled, installedVersion, newVersion } = pack;
  // Selects the level of this pack alone. It is undefined until one is set, and the badge also
  // requires that the pack is installed.
  const level = useKnowledgeStore(({ levels }) => levels[id]);
  return (
    <div className="qlmr-library-pack__facts">
      <h2>
        {name}
        <span className="qlmr-badge">{packKindLabel(gameType)}</span>
        {newVersion && <span className="qlmr-badge qlmr-badge--gold">v{newVersion} ready</span>}
        {isInstalled && level && (
          <span className="qlmr-badge qlmr-badge--cyan">
            {KNOWLEDGE_LEVELS.find(({ value }) => value === level)?.label}
          </span>
        )}
      </h2>
      <p className="qlmr-library-pack__description">{description}</p>
      {summary && <p>{summary}</p>}
      {credit && <p className="qlmr-library-pack__credit">{credit}</p>}
      <ul className="qlmr-library-pack__sizes">
        <li>{formatBytes(packTotalSize(pack))} total</li>
        <li>{formatBytes(size)} data</li>
        {imagesSize > 0 && <li>{formatBytes(imagesSize)} images</li>}
        {installedVersion && <li>v{installedVersion}</li>}
      </ul>
      <p>
        <OfficialStoreLink gameType={gameType} />
      </p>
    </div>
  );
}

interface CollectionToggleProps {
  isOpen: boolean;
  onToggle: () => void;
}

function CollectionToggle({ isOpen, onToggle }: CollectionToggleProps) {
  // Selects the number rather than the collection itself. Without a profile it counts as 0.
  const owned = useProfileStore(({ profile }) => profile?.collection.length ?? 0);
  return (
    <button type="button" className="qlmr-btn qlmr-btn--opens" aria-expanded={isOpen} onClick={onToggle}>
      My Collection ({owned})
    </button>
  );
}
