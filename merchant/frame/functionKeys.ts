/** Functions with a release of their own. For menu entries `menuFunctionKey` returns the key. */

/** Always available, even before the releases are loaded. */
export const DUPLICATE_DETECTION_FUNCTION_KEY = 'orders.duplicate_detection';
export const SCANNER_FUNCTION_KEY = 'orders.scanner';
export const NEW_UPDATE_FUNCTION_KEY = 'settings.new_update';
export const SMART_IMPORT_FUNCTION_KEY = 'orders.smart_import';
