/** Loads a font that lies in the app's `static/font` folder; ends when it can be used under `family`. */
export async function loadFontFace(fileName: string, family = 'font-type') {
  const font = new FontFace(
    family,
    `url(${import.meta.env.BASE_URL}static/font/${encodeURIComponent(fileName)})`,
  )
  document.fonts.add(await font.load())
}
