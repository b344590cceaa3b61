/** The family's face photo as a picture's address. The server sends one, or the picture itself as base64. */
export const facePicture = (photo?: string) =>
  // Not by its beginning: a JPEG's "/9j/" looks like a path.
  photo && !/[:.]/.test(photo) ? `data:image/jpg;base64,${photo}` : photo
