import table from './sample_pages.tsv?raw'

/** The table of all pages with sample parameters, as it is written: settings stand there by name, extras as JSON. */
export const sampleRows = table
  .trim()
  .split('\n')
  .slice(1)
  .map((line) => {
    const [folder, title, path, id, extras] = line.split('\t')
    return { folder, title, path, id, extras }
  })
