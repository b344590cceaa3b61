/*
 * Builds the app with Vite into a folder emptied beforehand.
 */
import { build } from 'vite'

export const buildApp = (folder = 'dist') =>
  build({ logLevel: 'warn', build: { outDir: folder, emptyOutDir: true } })
