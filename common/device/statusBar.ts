/** Gives the phone's status bar and the browser's toolbar the colour of the page. */
export function syncStatusBar(dark: boolean, colors: { dark: string; light: string }): void {
  const color = dark ? colors.dark : colors.light;
  try {
    (
      window as { BrimvaleTheme?: { setStatusBar(dark: boolean, color: string): void } }
    ).BrimvaleTheme?.setStatusBar(dark, color);
  } catch {
    // Only the phone app has this bridge.
  }
  document.querySelector('meta[name="theme-color"]')?.setAttribute('content', color);
}
