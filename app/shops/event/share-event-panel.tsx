/*
 * Offers a button that copies the event's link and links that open the share pages of other
 * services. The copy button hands over just the event's id, while the share links are built from
 * the address put together here.
 */
import { SECOND_MS } from '#shared/lib/dates';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { useBriefSign } from '../../core/async/use-brief-sign';
import { copyShareLink } from '../../core/clipboard/copy-with-toast';
import { Panel } from '../../core/kit/layout/panel';
import { OutsideLink } from '../../core/kit/outside-link';

const COPIED_MS = 2 * SECOND_MS;

/**
 * Each service expects the address under its own parameter name, and Facebook's entry takes no
 * title. The names double as React keys, so they must differ.
 */
const eventShareTargets = (url: string, title: string) => [
  { name: 'X', page: 'https://x.com/intent/tweet', query: { url, text: title } },
  { name: 'Facebook', page: 'https://www.facebook.com/sharer/sharer.php', query: { u: url } },
  { name: 'Reddit', page: 'https://www.reddit.com/submit', query: { url, title } },
];

/** Copies or shares the event's link. */
export function ShareEventPanel({ id, title }: { id: string; title: string }) {
  // The label changes to "Copied" only after `copyShareLink` has given a truthy answer.
  const [isCopied, tellCopied] = useBriefSign(COPIED_MS);
  // The id is encoded here, and `URLSearchParams` encodes the whole address again inside a share
  // link: "a&b" becomes "a%26b", then "a%2526b".
  const url = `${SERVER_ORIGIN}/app/events?event=${encodeURIComponent(id)}`;
  return (
    <Panel title="Share This Event">
      <p className="qlmr-event__row">
        <button
          type="button"
          className="qlmr-btn"
          onClick={async () => (await copyShareLink('event', id)) && tellCopied()}
        >
          {isCopied ? 'Copied' : 'Copy Link'}
        </button>
        {eventShareTargets(url, title).map(({ name, page, query }) => (
          <OutsideLink key={name} href={`${page}?${new URLSearchParams(Object.entries(query))}`}>
            Share on {name}
          </OutsideLink>
        ))}
      </p>
    </Panel>
  );
}
