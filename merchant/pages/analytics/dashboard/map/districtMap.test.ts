import { expect, test } from 'vitest';
import { BANGLADESH_GEO } from '../../../../api/geo/bangladeshGeo';
import { BD_DISTRICT_MAP_SVG } from './districtMap';

test('the map has every district once, with the same name as in addresses', () => {
  const drawn = [...BD_DISTRICT_MAP_SVG.matchAll(/<path id="([^"]+)".* d="M[^"]+z"\/>/g)].map(([, id]) => id);
  expect(drawn.sort()).toEqual(BANGLADESH_GEO.districts.map((district) => district.name).sort());
});
