import { KIT_SECTIONS } from './kit-sections';
import './kit-page.css';

const LOOKS = ['light', 'dark'] as const;

/** Shows every component of the kit in all its variants and both themes. */
export function KitPage() {
  return (
    <main className="kit-page">
      {KIT_SECTIONS.map(({ title, Pieces }) => (
        <section key={title}>
          <h2 className="kit-page__title">{title}</h2>
          <div className="kit-page__looks">
            {LOOKS.map((look) => (
              <div key={look} data-theme={look}>
                <Pieces />
              </div>
            ))}
          </div>
        </section>
      ))}
    </main>
  );
}
