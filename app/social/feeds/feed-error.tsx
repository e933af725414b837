/** Why something about a post or a comment came to nothing, if it did. */
export function FeedError({ children }: { children: string | null }) {
  return (
    children && (
      <p className="qlmr-contribution__error" role="alert">
        {children}
      </p>
    )
  );
}
