/**
 * Set while a person signs out on purpose. Clearing the session makes the route guards and the failing
 * requests leave for the login page at the same moment; with this mark they all go to the log-out address,
 * which ends the login everywhere, instead of the plain one, which inside the phone app signs in again.
 */
let leaving = false;

export const signingOut = {
  begin: () => {
    leaving = true;
  },
  end: () => {
    leaving = false;
  },
  get active() {
    return leaving;
  },
};

export function loginPath(path = '/login'): string {
  return leaving ? `${path}?logout=1` : path;
}
