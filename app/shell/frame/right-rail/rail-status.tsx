/*
 * Shows the connection, the app version and the running downloads, in a full or a collapsed form.
 * Both forms use the same hooks, and the collapsed one moves the downloads and the connection's
 * label into a tooltip.
 */
import { APP_VERSION } from '../../../core/app-version';
import { CONNECTION_LABELS, useConnectionStatus } from './connection-status';
import { PackDownloads, packDownloadText, usePackDownloads } from './pack-downloads';
import './rail-status.css';

export function RailStatus({ collapsed = false }: { collapsed?: boolean }) {
  return collapsed ? <CollapsedStatus /> : <ExpandedStatus />;
}

function ExpandedStatus() {
  const state = useConnectionStatus();
  const label = CONNECTION_LABELS[state];
  return (
    <footer className="qlmr-rail-status">
      <PackDownloads />
      <div className="qlmr-rail-status__row">
        <span>v{APP_VERSION}</span>
        <span className="qlmr-rail-status__state" role="status" aria-label={`Connection: ${label}`}>
          <span className="qlmr-rail-status__dot" data-state={state} />
          {label}
        </span>
      </div>
    </footer>
  );
}

function CollapsedStatus() {
  const state = useConnectionStatus();
  const downloads = usePackDownloads().map(packDownloadText).join(', ');
  const label = CONNECTION_LABELS[state];
  // Without downloads the joined text is empty, and the filter keeps a trailing separator out of
  // the tooltip.
  const facts = [label, `v${APP_VERSION}`, downloads].filter(Boolean);
  // The dot is the only visible sign of the connection here, so it carries the label that the full
  // form gives to its status text.
  return (
    <footer className="qlmr-rail-status qlmr-rail-status--collapsed" title={facts.join(' • ')}>
      <span
        className="qlmr-rail-status__dot"
        data-state={state}
        role="img"
        aria-label={`Connection: ${label}`}
      />
      <span>v{APP_VERSION}</span>
    </footer>
  );
}
