/*
 * Shows the page held in useRulesPanelStore in a resizable panel, with ways to open it outside,
 * copy it or share it to a chat. The panel is mounted only while open, so its measured room,
 * loading state and share label start afresh each time, whereas the target survives in the store.
 * One URL made from the target feeds the links and the frame, and is also the key that resets the
 * frame and the share button when the page changes.
 */
import { useRef, useState } from 'react';
import { shareToken } from '#shared/chat/message-tokens';
import { type RulesTarget, rulesRefId, rulesSiteUrl } from '#shared/rules/rules-site';
import { copyRulesLink } from '../../../core/clipboard/copy-with-toast';
import { CloseButton } from '../../../core/kit/buttons/close-button';
import { OutsideLink } from '../../../core/kit/outside-link';
import { resolveAssetUrl } from '../../assets/resolve-asset-url';
import { pickChatShareTarget, useChatShareTargets } from './chat-share-targets';
import { PANEL_WIDTH_MIN, usePanelWidth } from './panel-width';
import { useRulesPanelStore } from './rules-panel-store';
import { RulesSite } from './rules-site';
import './rules-panel.css';

const SHARE_HINT =
  "Shares the Scrollwick page we opened. Pages you click to inside the panel aren't included, the panel can't see them.";

/** The panel with the official rules, beside the current screen. */
export function RulesPanel() {
  const isOpen = useRulesPanelStore((store) => store.isOpen);
  const target = useRulesPanelStore((store) => store.target);
  return isOpen && <OpenPanel target={target} />;
}

function OpenPanel({ target }: { target: RulesTarget }) {
  // usePanelWidth measures this element and its next sibling, so the screen has to follow the
  // panel directly, as it does in BesideRules.
  const panel = useRef<HTMLElement>(null);
  const { width, widest, handle } = usePanelWidth(panel);
  // Derived from the store only. Clicks inside the frame don't change it, so the links, copying
  // and sharing keep to the page that was opened.
  const url = rulesSiteUrl(target);
  return (
    <aside ref={panel} className="qlmr-rules" style={{ width }} aria-label="Official rules">
      <header className="qlmr-rules__head">
        <div>
          <p className="qlmr-rules__caption">Official rules</p>
          <OutsideLink href={url}>
            <img src={resolveAssetUrl('/scrollwick-logo.png')} alt="Scrollwick" />
          </OutsideLink>
        </div>
        <OutsideLink href={url}>Open in browser ↗</OutsideLink>
        <CloseButton label="Collapse rules panel" onClick={() => useRulesPanelStore.getState().close()} />
      </header>
      <div className="qlmr-rules__tools">
        <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={() => copyRulesLink(target)}>
          Copy link
        </button>
        <SharePage key={url} refId={rulesRefId(target)} />
      </div>
      <RulesSite key={url} url={url} />
      {/* biome-ignore lint/a11y/useSemanticElements: an `hr` can't be dragged. */}
      <div
        className="qlmr-rules__handle"
        role="separator"
        aria-orientation="vertical"
        aria-label="Resize rules panel"
        aria-valuemin={PANEL_WIDTH_MIN}
        aria-valuemax={widest}
        aria-valuenow={width}
        tabIndex={0}
        {...handle}
      />
    </aside>
  );
}

/** A button that posts a link to the page into the visible chat. */
function SharePage({ refId }: { refId: string }) {
  // Follows the registered chats: when the chosen one is unmounted, the next choice takes over,
  // and without any chat the button disappears.
  const send = useChatShareTargets(({ entries }) => pickChatShareTarget(entries));
  // Changes only the label, so the page can be sent again.
  const [isSent, setSent] = useState(false);
  // Has to stay below the hooks, which React needs to run in the same order on each render. An
  // empty refId means that there is nothing a chat message could refer to.
  if (!send || !refId) return null;
  const share = () => {
    send(shareToken('scrollwick', refId));
    setSent(true);
  };
  return (
    <button type="button" className="qlmr-btn qlmr-btn--sm" title={SHARE_HINT} onClick={share}>
      {isSent ? 'Sent to chat' : 'Share this page'}
    </button>
  );
}
