import { readFileSync, rmSync } from 'node:fs';
import { installChromium } from './chromium.mjs';
import { installDependencies, run } from './setup.mjs';

const RESULTS = { unit: 'test-results/unit.json', browser: 'test-results/browser.json' };

installDependencies();
installChromium();
rmSync('test-results', { recursive: true, force: true });
run('npm', 'run', '-s', 'check');
run('npx', 'vitest', 'run', '--reporter=default', '--reporter=json', `--outputFile.json=${RESULTS.unit}`);
run('npx', 'tsx', 'scripts/build.ts');
run('npx', 'playwright', 'test');

const unit = JSON.parse(readFileSync(RESULTS.unit, 'utf8'));
const browser = JSON.parse(readFileSync(RESULTS.browser, 'utf8')).stats;
console.log(`${unit.numPassedTests + browser.expected + browser.flaky} passed, 0 failed`);
