import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync, statSync } from 'node:fs';

/** Runs a command and exits if it fails. */
export function run(command, ...args) {
  const { status } = spawnSync(command, args, { stdio: 'inherit', shell: process.platform === 'win32' });
  if (status !== 0) process.exit(status ?? 1);
}

const modifiedAt = (file) => (existsSync(file) ? statSync(file).mtimeMs : 0);

/** Installs the dependencies if they are missing or older than the lockfile. */
export function installDependencies() {
  const installed = 'node_modules/.package-lock.json';
  if (modifiedAt(installed) >= modifiedAt('package-lock.json') || sameVersions(installed)) return;
  console.log('Installing dependencies …');
  run('npm', 'ci', '--no-audit', '--no-fund');
}

/** Compares the versions, since a fresh checkout changes the lockfile's date but not its content. */
function sameVersions(installed) {
  if (!existsSync(installed)) return false;
  const versions = (file) => {
    const { packages } = JSON.parse(readFileSync(file, 'utf8'));
    return Object.entries(packages).filter(([path]) => path !== '');
  };
  const present = new Map(versions(installed).map(([path, { version }]) => [path, version]));
  return versions('package-lock.json').every(
    ([path, { version, optional }]) => optional || present.get(path) === version,
  );
}
