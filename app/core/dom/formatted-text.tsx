import { type ComponentProps, useMemo } from 'react';
import { classNames } from '#shared/lib/class-names';
import { cleanHtml, type HrefWithin } from './clean-html';
import './formatted-text.css';

interface FormattedTextProps extends Omit<ComponentProps<'div'>, 'children'> {
  html: string;
  /** Pass a stable function: a new one cleans the whole text again. */
  hrefWithin?: HrefWithin;
}

/**
 * HTML from the service. It is cleaned here and not when it is loaded, so that no caller can forget it and only the
 * visible parts of a long text are cleaned.
 */
export function FormattedText({ html, hrefWithin, className, ...rest }: FormattedTextProps) {
  const content = useMemo(() => ({ __html: cleanHtml(html, hrefWithin) }), [html, hrefWithin]);
  return (
    <div
      {...rest}
      className={classNames('qlmr-formatted', className)}
      // biome-ignore lint/security/noDangerouslySetInnerHtml: `cleanHtml` has just removed everything unsafe.
      dangerouslySetInnerHTML={content}
    />
  );
}
