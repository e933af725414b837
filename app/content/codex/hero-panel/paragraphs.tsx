/*
 * Renders each text as a paragraph. The texts are their own keys, so they have to differ.
 */
import './paragraphs.css';

export function Paragraphs({ texts }: { texts: readonly string[] }) {
  return (
    <div className="qlmr-paragraphs">
      {texts.map((text) => (
        <p key={text}>{text}</p>
      ))}
    </div>
  );
}
