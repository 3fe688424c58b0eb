import type { ReactNode } from 'react';
import classes from './AuthPageLayout.module.css';
import { HeaderBar } from './HeaderBar';

/** Sign-in, sign-up and support: one column in the middle, under a soft glow. */
export function AuthPageLayout({ children }: { children: ReactNode }) {
  return (
    <div className={classes.page}>
      <HeaderBar />
      <main className={classes.column}>{children}</main>
    </div>
  );
}
