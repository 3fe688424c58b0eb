import classes from './AuthPageLayout.module.css';
import { HeaderBar } from './HeaderBar';
import { PageOutlet } from './PageOutlet';

/** Layout of sign-in, sign-up and support: one centred column on a background with a soft glow. */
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
