import { LoginCard } from './LoginCard';
import { Submit } from './markup';

interface StartPageProps {
  styles: string;
  /** Bundled code of the entry files with these names. */
  scripts: Record<'storedTheme' | 'intro' | 'rescue' | 'main', string>;
  /** The logo, as SVG. */
  mark: string;
}

/**
 * The markup of the start page, rendered at build time into a single HTML file, so that it is visible before, and even
 * without, any other file. React is not loaded on the phone.
 */
export const StartPage = ({ styles, scripts, mark }: StartPageProps) => (
  <html lang="en">
    <head>
      <meta charSet="utf-8" />
      <meta
        name="viewport"
        content="width=device-width, initial-scale=1.0, viewport-fit=cover, interactive-widget=resizes-content"
      />
      <meta name="theme-color" content="#e8ecf3" />
      <meta name="account-origin" content="" />
      <title>Brimvale</title>
      <link rel="icon" href="/brand/logo.png" />
      <script>{scripts.storedTheme}</script>
      <style>{styles}</style>
      <script>{scripts.intro}</script>
    </head>
    <body>
      <div id="intro" className="intro">
        <Mark svg={mark} />
        <p>Brimvale</p>
      </div>
      <script>{scripts.rescue}</script>

      <svg className="hills" viewBox="0 0 390 254" preserveAspectRatio="none" aria-hidden="true">
        <path className="far" d="M100 254V165C271 110 323 18 390 2V254z" />
        <path className="near" d="M0 60C95 77 169 187 390 210V254H0z" />
      </svg>
      <LoginCard mark={<Mark svg={mark} />} />
      <div id="update" className="update" role="status" hidden>
        <span id="updateText" />
        <Submit id="apply" type="button" text="apply" />
      </div>
      <script>{scripts.main}</script>
    </body>
  </html>
);

/** Inline SVG, so that the splash can animate its line. */
const Mark = ({ svg }: { svg: string }) => (
  // biome-ignore lint/security/noDangerouslySetInnerHtml: it is our own file
  <div className="mark" dangerouslySetInnerHTML={{ __html: svg }} />
);
