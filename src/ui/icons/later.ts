// biome-ignore lint/performance/noReExportAll: the list is generated from art/icons
export * from './later.generated'
