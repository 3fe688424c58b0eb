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
const failures = ({ tests }) => Math.max(...tests.map(({ results }) => results.length - 1));
const flaky = suites.flatMap(specsOf).filter((spec) => failures(spec) > 0);
if (flaky.length > 0) {
  console.log('Passed only when tried again; their traces are in test-results/browser:');
  for (const spec of flaky)
    console.log(`  ${spec.file}:${spec.line} ${spec.title}${failures(spec) > 1 ? ' (failed twice)' : ''}`);
}
const failed = flaky.filter((spec) => failures(spec) > 1).length;
console.log(`${unit.numPassedTests + stats.expected + stats.flaky - failed} passed, ${failed} failed`);
// A single failure may be due to a busy machine; a test that fails twice has a fault.
if (failed > 0) process.exitCode = 1;
