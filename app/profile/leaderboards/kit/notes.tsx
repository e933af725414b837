import './notes.css';

/** A list of sentences. Renders nothing if it is empty. */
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
