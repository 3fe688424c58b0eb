/**
 * Makes a browser look like the phone app to the pages of the phone preview: what the app keeps for good lies in the
 * browser's storage. A bridge that is already there stays.
 */
(() => {
  const name = ({ key }) => `phone-preview.${key}`;
  const Preferences = {
    get: async (options) => ({ value: localStorage.getItem(name(options)) }),
    set: async (options) => localStorage.setItem(name(options), options.value),
    remove: async (options) => localStorage.removeItem(name(options)),
  };
  window.Capacitor ??= {
    isNativePlatform: () => true,
    getPlatform: () => 'android',
    Plugins: { Preferences },
  };
})();
