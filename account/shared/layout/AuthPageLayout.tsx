import classes from './AuthPageLayout.module.css';
import { HeaderBar } from './HeaderBar';
import { PageOutlet } from './PageOutlet';

/** Sign-in, sign-up and support: one column in the middle, under a soft glow. */
export function AuthPageLayout() {
  return (
    <div className={classes.page}>
      <HeaderBar />
      <main className={classes.column}>
        <PageOutlet />
      </main>
    </div>
  );
}
