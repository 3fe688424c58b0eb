// The splash plays once for each start of the app, when the session storage is empty.
try {
  if (!sessionStorage.getItem('brv_intro')) {
    sessionStorage.setItem('brv_intro', '1');
    const { classList } = document.documentElement;
    classList.add('intro-on');
    if (matchMedia('(prefers-reduced-motion: reduce)').matches) classList.add('intro-calm');
  }
} catch {
  // Without storage there is no splash, since it would play again at every return from a portal.
}
