/*
 * Renders a labelled group of feed channels as buttons and scrolls the selected one into view. The
 * parent holds the selection and changes it in onSelect.
 */
import type { FeedChannel } from '#shared/api/feeds';
import { classNames } from '#shared/lib/class-names';
import { keepInView } from '../../core/dom/keep-in-view';
import { feedKeyString } from '../social-routes';

interface FeedChannelListProps {
  label: string;
  channels: readonly FeedChannel[];
  /**
   * Compared by identity, so it must be the very object from the channels. An equal copy would
   * highlight nothing.
   */
  selected: FeedChannel | undefined;
  onSelect: (channel: FeedChannel) => void;
}

export function FeedChannelList({ label, channels, selected, onSelect }: FeedChannelListProps) {
  if (channels.length === 0) return null;
  return (
    <section aria-label={label}>
      <h2>{label}</h2>
      {channels.map((channel) => (
        <button
          key={feedKeyString(channel)}
          ref={channel === selected ? keepAmongChannels : undefined}
          type="button"
          className={classNames('qlmr-social-channels__item', channel === selected && 'on')}
          aria-current={channel === selected || undefined}
          onClick={() => onSelect(channel)}
        >
          <span className="qlmr-social-channels__hash" aria-hidden="true">
            #
          </span>
          <span className="qlmr-social-channels__name">{channel.title}</span>
        </button>
      ))}
    </section>
  );
}

/** A link may select a feed at the end of the list, which scrolls independently of the page. */
function keepAmongChannels(item: HTMLElement | null) {
  // As this function is the same on each render, React doesn't attach the ref again and the
  // player's own scrolling isn't undone. Without a surrounding nav nothing is scrolled.
  const list = item?.closest('nav');
  return item && list ? keepInView(item, list) : undefined;
}
