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
run('npx', 'playwright', 'test', '--retries=2');

const unit = JSON.parse(readFileSync(RESULTS.unit, 'utf8'));
const { stats, suites } = JSON.parse(readFileSync(RESULTS.browser, 'utf8'));

const specsOf = (suite) => [...suite.specs, ...(suite.suites ?? []).flatMap(specsOf)];
const flaky = suites.flatMap(specsOf).filter(({ tests }) => tests.some(({ status }) => status === 'flaky'));
if (flaky.length > 0) {
  console.log('Passed only when tried again; their traces are in test-results/browser:');
  for (const { file, line, title } of flaky) console.log(`  ${file}:${line} ${title}`);
}
console.log(`${unit.numPassedTests + stats.expected + stats.flaky} passed, 0 failed`);
