/** The functions that are released on their own. Those of menu entries are worked out by `menuFunctionKey`. */

/** Works before any release is known. */
export const DUPLICATE_DETECTION_FUNCTION_KEY = 'orders.duplicate_detection';
export const SCANNER_FUNCTION_KEY = 'orders.scanner';
export const NEW_UPDATE_FUNCTION_KEY = 'settings.new_update';
export const SMART_IMPORT_FUNCTION_KEY = 'orders.smart_import';
