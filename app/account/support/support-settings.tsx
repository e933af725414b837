/*
 * Draws the support section of the settings: a link to the help center, a form for a new ticket
 * and the player's tickets. The list is loaded here once and handed down, and both a new ticket
 * and a sent reply call the same reload so that the list follows.
 */
import { useState } from 'react';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { useAnswer } from '../../core/async/use-answer';
import { openExternalLink } from '../../core/device/desktop-bridge';
import { takeFocus } from '../../core/dom/tab-stops';
import { SettingsRow, SettingsSection } from '../settings/settings-frame';
import { listSupportTickets, loaded } from './support-requests';
import { SupportTicketForm } from './support-ticket-form';
import { SupportTicketList } from './support-ticket-list';

export function openHelpCenter(): void {
  // A slash at the end of the origin is removed first, as the path would otherwise begin with two.
  openExternalLink(`${SERVER_ORIGIN.replace(/\/$/, '')}/help`);
}

export function SupportSettings() {
  // `listSupportTickets` reports a failure as null, which `loaded` turns into a rejection so that
  // `hasFailed` is set.
  const {
    answer: tickets,
    hasFailed,
    retry: reload,
  } = useAnswer('tickets', () => loaded(listSupportTickets()));
  // Stays true after a ticket was sent, because the form then shows its own notice, whose Close
  // button calls `onCancel`.
  const [isWriting, setWriting] = useState(false);
  // A single id, so at most one thread is open. With "t1" open, toggling "t1" gives null and
  // toggling "t2" switches to "t2".
  const [openId, setOpenId] = useState<string | null>(null);
  return (
    <SettingsSection
      id="support"
      title="Help & Support"
      desc="Guides and FAQs, or send our team a message."
      icon="help"
    >
      <SettingsRow label="Help center" desc="Guides and answers, opened in your browser.">
        <button type="button" className="qlmr-btn" onClick={openHelpCenter}>
          Open help
        </button>
      </SettingsRow>
      <SettingsRow label="Contact support" desc="Account, billing, store, bugs and safety." stack>
        {isWriting ? (
          <div ref={takeFocus}>
            <SupportTicketForm onCreated={reload} onCancel={() => setWriting(false)} />
          </div>
        ) : (
          <div>
            <button type="button" className="qlmr-btn" onClick={() => setWriting(true)}>
              Contact support
            </button>
          </div>
        )}
      </SettingsRow>
      <SettingsRow label="My tickets" desc="Your requests and our replies." stack>
        <SupportTicketList
          tickets={hasFailed ? null : tickets}
          loadFailed={hasFailed}
          openId={openId}
          onToggle={(id) => setOpenId(id === openId ? null : id)}
          onChanged={reload}
        />
      </SettingsRow>
    </SettingsSection>
  );
}
