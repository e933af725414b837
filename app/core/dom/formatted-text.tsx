import { type ComponentProps, useMemo } from 'react';
import { classNames } from '#shared/lib/class-names';
import { cleanHtml, type HrefWithin } from './clean-html';
import './formatted-text.css';

interface FormattedTextProps extends Omit<ComponentProps<'div'>, 'children'> {
  html: string;
  /** Stays the same from one drawing to the next, or all is cleaned again. */
  hrefWithin?: HrefWithin;
}

/**
 * Text as its authors elsewhere formatted it. It is cleaned here and nowhere before, so that none is drawn as it came,
 * and a long book takes its time only for what is shown.
 */
export function FormattedText({ html, hrefWithin, className, ...rest }: FormattedTextProps) {
  const content = useMemo(() => ({ __html: cleanHtml(html, hrefWithin) }), [html, hrefWithin]);
  return (
    <div
      {...rest}
      className={classNames('qlmr-formatted', className)}
      // biome-ignore lint/security/noDangerouslySetInnerHtml: it has just been cleaned.
      dangerouslySetInnerHTML={content}
    />
  );
}
