/** The error of an action on a post or comment. Renders nothing if it is null. */
export function FeedError({ children }: { children: string | null }) {
  return (
    children && (
      <p className="qlmr-contribution__error" role="alert">
        {children}
      </p>
    )
  );
}
