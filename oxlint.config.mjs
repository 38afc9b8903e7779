/** From top to bottom; a folder may only use what stands below it. Imports of types alone are free. */
const layers = [
  { name: 'ui', folders: ['ui', 'config', 'main', 'module'] },
  { name: 'usecase', folders: ['domain/usecase'] },
  { name: 'shared', folders: ['domain/usecase/shared'] },
  { name: 'data', folders: ['domain/data'] },
  { name: 'filter', folders: ['filter'] },
  { name: 'manager', folders: ['domain/manager'] },
  { name: 'gateway', folders: ['gateway'] },
  { name: 'entity', folders: ['domain/entity'] },
  { name: 'base', folders: ['base'] },
]

const sandbox = {
  group: ['@sandbox/**', '**/sandbox/**'],
  message: 'The app never sees what stands in for the outside; only its tests do.',
}
/**
 * A path that climbs out of its folder would get round the patterns for layers, which are written
 * with '@/'.
 */
const parents = {
  group: ['../**'],
  message: 'Write the path from "@/", "@bgsync/" or "@sandbox/"; only a neighbour in the same folder is "./".',
}
/**
 * Stands in the rules of the layers below 'ui' and not in the general one, so 'ui' itself may
 * draw.
 */
const screens = {
  group: ['vue', 'vant', 'vant/**', '~icons/**', '*.vue'],
  message: 'Only app/ui/ knows how the app is drawn.',
}

/**
 * The patterns name full paths such as '@/domain/entity/graph/DateUtil'. Files in that folder can
 * still use each other, as './DateUtil' doesn't match.
 */
const graphHelpers = {
  group: ['DateUtil', 'HalcyxConstants', 'HalcyxDate', 'ObjectUtil', 'StringUtil'].map(
    (name) => `@/domain/entity/graph/${name}`,
  ),
  message:
    'Only activity graphs count like this, and some names mean something else there. Take dates from "@/base/dates" and constants from "@/domain/entity/constant/"; a screen with such a graph takes "@/domain/entity/graph/forScreens".',
}

/**
 * Builds one override that forbids imports by pattern. Imports of types stay free in each pattern,
 * since they are gone when the app runs and tie no layer to another.
 */
const restrict = (files, patterns, excludeFiles = []) => ({
  files,
  excludeFiles,
  rules: {
    'typescript/no-restricted-imports': [
      'error',
      { patterns: patterns.map((one) => ({ ...one, allowTypeImports: true })) },
    ],
  },
})

/**
 * The top layer is left out, as nothing stands above it. The index therefore lags by one: 'data'
 * has index 2 here, and `slice(0, 3)` gives the 'ui', 'usecase' and 'shared' above it.
 */
const layerRules = layers.slice(1).map(({ folders }, index) => {
  const above = layers.slice(0, index + 1).flatMap((layer) => layer.folders)
  // A folder inside another one belongs to the inner layer.
  const inner = layers
    .flatMap((layer) => layer.folders)
    .filter((one) => folders.some((own) => one.startsWith(`${own}/`)))
  return restrict(
    folders.map((folder) => `app/${folder}/**/*.ts`),
    [
      {
        group: [...above.flatMap((one) => [`@/${one}`, `@/${one}/**`]), ...folders.map((own) => `!@/${own}/**`)],
        message:
          'This layer stands above. Imports go down only: ui, usecase, usecase/shared, data, filter, manager, gateway, entity, base.',
      },
      sandbox,
      parents,
      graphHelpers,
      screens,
    ],
    [...inner.map((folder) => `app/${folder}/**`), '**/*.test.ts'],
  )
})

/**
 * Both rules below use this text: one for the bare global names, the other for `addEventListener`
 * called on any object.
 */
const doors = 'It would change what the page shows without a new drawing. Use the doors in app/base/.'

/**
 * The order of the overrides counts: for a file that matches several, the last setting of a rule
 * replaces the former ones and isn't merged with them. That is why each layer's rule repeats the
 * general patterns for the sandbox, parent paths and graph helpers.
 */
export default {
  plugins: ['typescript', 'import', 'promise', 'unicorn', 'oxc', 'vue'],
  categories: { correctness: 'error', perf: 'error' },
  options: { typeAware: true },
  ignorePatterns: ['dist', '.sandbox', 'node_modules'],
  rules: {
    'import/no-cycle': ['error', { ignoreTypes: true }],
    'typescript/no-unnecessary-type-assertion': 'error',
    'typescript/no-misused-promises': 'error',
    // Progress notices come through the third callback of a promise's `then`.
    'promise/valid-params': 'off',
    'unicorn/no-thenable': 'off',
    // Steps that need each other's outcome, or must not all run at once, are the rule here.
    'no-await-in-loop': 'off',
    'unicorn/require-post-message-target-origin': 'off',
  },
  overrides: [
    restrict(['app/**/*.{ts,vue}', 'bgsync/**/*.ts'], [sandbox, parents, graphHelpers], ['**/*.test.ts']),
    ...layerRules,
    {
      files: ['app/**/*.{ts,vue}', 'bgsync/**/*.ts'],
      excludeFiles: ['app/base/**', '**/*.test.ts'],
      rules: {
        'no-restricted-globals': [
          'error',
          ...['setTimeout', 'setInterval', 'requestAnimationFrame', 'fetch', 'addEventListener'].map((name) => ({
            name,
            message: doors,
          })),
        ],
        'no-restricted-properties': ['error', { property: 'addEventListener', message: doors }],
      },
    },
  ],
}
