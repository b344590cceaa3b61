export function asBase64(bytes: Blob) {
  return new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result).replace(/^.*?,/, ''))
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(bytes)
  })
}

export function blobOf(base64: string, type?: string) {
  const text = atob(base64)
  const bytes = new Uint8Array(text.length)
  // `Uint8Array.from` takes ten times as long, and a photo would stop an old phone for seconds.
  for (let index = 0; index < text.length; index++) bytes[index] = text.charCodeAt(index)
  return new Blob([bytes], { type })
}
