import './notes.css';

/** Sentences about what is played; nothing without any. */
export function notesOf(sentences: readonly string[]) {
  return (
    sentences.length > 0 && (
      <ul className="qlmr-meta-notes">
        {sentences.map((sentence) => (
          <li key={sentence}>{sentence}</li>
        ))}
      </ul>
    )
  );
}
