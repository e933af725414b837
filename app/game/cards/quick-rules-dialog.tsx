/*
 * Shows a short rules text for one card game in a modal, fetched from the card catalog by slug.
 * The body depends on slug and answer: a note for games without a slug, a loading line, an error
 * or the text itself. The link to the full rules appears only when the answer carries an address
 * that passes `safeHttpUrl`.
 */
import { fetchTcgQuickRef } from '../../content/cards/catalog/card-catalog';
import { useAnswer } from '../../core/async/use-answer';
import { openExternalLink } from '../../core/device/desktop-bridge';
import { safeHttpUrl } from '../../core/dom/safe-url';
import { FormMessage } from '../../core/kit/notices/form-message';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';

interface QuickRulesDialogProps {
  /** The game's slug in the card catalog; undefined for games that the catalog doesn't have. */
  slug: string | undefined;
  onClose: () => void;
}

export function QuickRulesDialog({ slug, onClose }: QuickRulesDialogProps) {
  // The slug is the key of the request, and null when there is none. The loading line checks the
  // slug too, so a game outside the catalog doesn't seem to load forever.
  const { answer: rules, hasFailed } = useAnswer(slug ?? null, () => fetchTcgQuickRef(slug ?? ''));
  // Falsy until the rules have arrived and also when their address is refused; in both cases the
  // link is left out.
  const fullRules = rules && safeHttpUrl(rules.rulesUrl);
  return (
    <ModalOverlay ariaLabel="Quick Rules" className="qlmr-overlay__panel" onClose={onClose}>
      <h2>Quick Rules</h2>
      {!slug && <p>Card lookup unavailable for this game</p>}
      <FormMessage tone="error">{hasFailed ? 'Could not load quick rules.' : null}</FormMessage>
      {slug && !rules && !hasFailed && <LoadingLine>Loading...</LoadingLine>}
      {rules && <div className="qlmr-tcg-table__rules">{rules.markdown}</div>}
      <div className="qlmr-actions">
        {fullRules && (
          <a
            href={fullRules}
            target="_blank"
            rel="noopener noreferrer"
            onClick={(event) => {
              // The browser would otherwise follow the `href` as well and open the page a second
              // time.
              event.preventDefault();
              openExternalLink(fullRules);
            }}
          >
            Full rules ↗
          </a>
        )}
        <button type="button" className="qlmr-btn" onClick={onClose}>
          Close
        </button>
      </div>
    </ModalOverlay>
  );
}
