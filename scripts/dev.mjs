import { installDependencies, run } from './setup.mjs';

installDependencies();
run('npx', 'tsx', 'scripts/dev.ts');
