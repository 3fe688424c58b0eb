import { loadNewBuildOnce } from './newBuild';

/**
 * Stands in every page ahead of its files. Without its first script a page would stay empty, without its first styles it
 * would show bare: it is loaded anew while nothing can have been typed yet.
 */
addEventListener(
  'error',
  ({ target }) => {
    const isNeeded = target instanceof Element && target.matches('script, link[rel=stylesheet]');
    if (isNeeded && !document.getElementById('root')?.hasChildNodes()) void loadNewBuildOnce();
  },
  // From a file it comes no further.
  true,
);
