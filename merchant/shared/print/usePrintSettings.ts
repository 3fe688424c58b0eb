import { useLocalStorage } from '@mantine/hooks';
import { useAuthStore } from '../../frame/session';
import { DEFAULT_PRINT_SETTINGS, PRINT_SETTINGS_VERSION, type PrintSettings } from './engine/settings';

export type ChangeSettings = (changes: Partial<PrintSettings>) => void;

/** A company's print settings. They are stored in the browser, and shared by all of its users and windows. */
export function usePrintSettings(): [PrintSettings, ChangeSettings] {
  const tenantId = useAuthStore((state) => state.claims?.tenant_id ?? 0);
  const [settings, setSettings] = useLocalStorage<PrintSettings>({
    key: `brimvale_print_settings_v${PRINT_SETTINGS_VERSION}_${tenantId}`,
    defaultValue: DEFAULT_PRINT_SETTINGS,
    deserialize: readSettings,
    getInitialValueInEffect: false,
  });
  return [settings, (changes) => setSettings({ ...settings, ...changes })];
}

/** The stored settings merged into the defaults, or only the defaults if they can't be parsed. */
function readSettings(text = ''): PrintSettings {
  try {
    const stored: Partial<PrintSettings> | null = JSON.parse(text);
    return {
      ...DEFAULT_PRINT_SETTINGS,
      ...stored,
      show: { ...DEFAULT_PRINT_SETTINGS.show, ...stored?.show },
    };
  } catch {
    return DEFAULT_PRINT_SETTINGS;
  }
}
