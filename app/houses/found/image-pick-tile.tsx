import { useEffect, useId, useState } from 'react';
import { PICTURE_TYPES } from '#shared/lib/pictures';

interface ImagePickTileProps {
  label: string;
  hint?: string;
  file: File | null;
  onPick: (file: File | null) => void;
  /** The CSS `aspect-ratio` of the preview: "16 / 6". */
  aspect: string;
}

/** A field to choose a picture, with a preview that shows how it will be cropped. */
export function ImagePickTile({ label, hint, file, onPick, aspect }: ImagePickTileProps) {
  const id = useId();
  const preview = useObjectUrl(file);
  return (
    <div className="qlmr-field">
      <span className="qlmr-field__label">{label}</span>
      <label className="qlmr-found__picture" style={{ aspectRatio: aspect }}>
        {preview ? <img src={preview} alt="" /> : <span>+ {label}</span>}
        <input
          type="file"
          className="qlmr-unseen"
          aria-label={`${label} picture`}
          aria-describedby={hint && id}
          accept={PICTURE_TYPES.join()}
          onChange={({ target }) => {
            onPick(target.files?.[0] ?? null);
            // Otherwise choosing the same file again wouldn't fire an event.
            target.value = '';
          }}
        />
      </label>
      {file && <span className="qlmr-found__file">{file.name}</span>}
      {hint && (
        <p id={id} className="qlmr-field__hint">
          {hint}
        </p>
      )}
    </div>
  );
}

/** A blob URL for the file, which is revoked when it is no longer needed. */
function useObjectUrl(file: File | null): string | null {
  const [url, setUrl] = useState<string | null>(null);
  useEffect(() => {
    if (!file) return setUrl(null);
    const made = URL.createObjectURL(file);
    setUrl(made);
    return () => URL.revokeObjectURL(made);
  }, [file]);
  return url;
}
