import { build } from 'vite';

/** Bundles an entry into one classic script, for service workers and inline scripts. */
export async function bundleScript(entry: string): Promise<string> {
  const result = await build({
    configFile: false,
    logLevel: 'warn',
    build: {
      write: false,
      copyPublicDir: false,
      lib: { entry, formats: ['iife'], name: '_' },
      modulePreload: false,
    },
  });
  const [output] = Array.isArray(result) ? result : [result];
  if (!output || !('output' in output)) throw new Error(`No script came of ${entry}`);
  return output.output[0].code.trim();
}
