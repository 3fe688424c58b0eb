// The splash plays once for each start of the app: session storage is empty only then.
try {
  if (!sessionStorage.getItem('brv_intro')) {
    sessionStorage.setItem('brv_intro', '1');
    const { classList } = document.documentElement;
    classList.add('intro-on');
    if (matchMedia('(prefers-reduced-motion: reduce)').matches) classList.add('intro-calm');
  }
} catch {
  // Without storage it would play at every return from a portal.
}
