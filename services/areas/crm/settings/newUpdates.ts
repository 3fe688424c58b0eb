import { z } from 'zod';
import { minutesAgo } from '../../../core/days';
import { text } from '../../../core/fields';
import { table } from '../../../core/store';
import { nonEmptyText, id as oneId } from '../../../crm/fields';
import { crm } from '../../../services';
import { requireFounder } from './functionController';

/** Release notes, and which of them founders have marked as reviewed. */

interface Note {
  id: number;
  title: string;
  category: 'feature' | 'bugfix' | 'design' | 'other';
  build_ref: string;
  description: string | null;
  feature_key: string | null;
  created_at: string;
  finished: boolean;
}

const deployed = (
  id: number,
  minutes: number,
  fields: Omit<Note, 'id' | 'created_at' | 'finished'>,
): Note => ({
  ...fields,
  id,
  created_at: minutesAgo(minutes),
  finished: minutes > 10_000,
});

/** Shared by all companies. */
const notes = table((): Note[] => [
  deployed(1, 15_000, {
    title: 'Parcel labels in bulk',
    category: 'feature',
    build_ref: '9f0c2ab',
    description: null,
    feature_key: null,
  }),
  deployed(2, 1500, {
    title: 'Scanner reads damaged labels',
    category: 'bugfix',
    build_ref: '4c1d2e7',
    description: 'Labels that got wet were refused.',
    feature_key: 'orders.scanner',
  }),
  deployed(3, 90, {
    title: 'Calmer colours in the sidebar',
    category: 'design',
    build_ref: 'b77e910',
    description: null,
    feature_key: null,
  }),
]);

const noteJson = ({ finished: _, ...note }: Note) => note;

export default [
  crm.get(
    '/api/v1/new-updates/',
    { query: { status: z.enum(['pending', 'finished']), search: text.optional() } },
    ({ store, user, query }) => {
      requireFounder(user);
      return {
        items: store
          .get(notes)
          .filter(({ finished }) => finished === (query.status === 'finished'))
          .map(noteJson)
          .reverse(),
        staging_url: 'https://staging.brimvale.example',
        preview_url: null,
        promote_configured: false,
      };
    },
  ),

  crm.post(
    '/api/v1/new-updates/',
    {
      body: {
        title: nonEmptyText,
        category: z.enum(['feature', 'bugfix', 'design', 'other']),
        build_ref: nonEmptyText,
        description: text.optional(),
        feature_key: text.optional(),
      },
    },
    ({ store, user, body: { description = null, feature_key = null, ...fields } }) => {
      requireFounder(user);
      const all = store.get(notes);
      const note = deployed((all.at(-1)?.id ?? 0) + 1, 0, { ...fields, description, feature_key });
      all.push(note);
      return noteJson(note);
    },
  ),

  crm.post(
    '/api/v1/new-updates/publish/',
    { body: { ids: z.array(oneId).min(1) } },
    ({ store, user, body: { ids } }) => {
      requireFounder(user);
      const published = store.get(notes).filter(({ id }) => ids.includes(id));
      for (const note of published) note.finished = true;
      return {
        items: published.map(noteJson),
        bundle: { git_sha_to: published.at(-1)?.build_ref ?? null },
        manual_runbook: true,
      };
    },
  ),
];
