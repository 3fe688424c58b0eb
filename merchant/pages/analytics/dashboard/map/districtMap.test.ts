import { expect, test } from 'vitest';
import { BANGLADESH_GEO } from '../../../../api/geo/bangladeshGeo';
import { BD_DISTRICT_MAP_SVG } from './districtMap';

test('the map draws every district once, under the name that addresses hold', () => {
  const drawn = [...BD_DISTRICT_MAP_SVG.matchAll(/<path id="([^"]+)".* d="M[^"]+z"\/>/g)].map(([, id]) => id);
  expect(drawn.sort()).toEqual(BANGLADESH_GEO.districts.map((district) => district.name).sort());
});
