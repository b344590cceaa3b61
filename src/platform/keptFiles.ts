const shelf = 'files'
/** What the phone did not take, by its id. */
const inMemory = new Map<string, Blob>()

const newId = () => `${Date.now().toString(36)}-${Math.random().toString(36).slice(2, 10)}`

/** Keeps a picture or recording on the phone and gives the id under which it is found after a restart. */
export async function keepFile(file: Blob): Promise<string> {
  const id = newId()
  await onShelf('readwrite', (files) => files.put(file, id))
  return id
}

/** The same for a file that only the next page needs: on a full phone it lasts until the app ends, and nothing fails. */
export const keepForNextPage = (file: Blob): Promise<string> =>
  keepFile(file).catch((failure) => {
    console.warn('A file is kept in memory alone', failure)
    const id = newId()
    inMemory.set(id, file)
    return id
  })

export const keptFile = async (id: string): Promise<Blob | undefined> =>
  inMemory.get(id) ?? onShelf('readonly', (files) => files.get(id))

/** Frees the space; an id that nobody knows is no failure. */
export async function dropFile(id: string): Promise<void> {
  if (!inMemory.delete(id)) await onShelf('readwrite', (files) => files.delete(id))
}

async function onShelf<T>(
  mode: IDBTransactionMode,
  work: (files: IDBObjectStore) => IDBRequest<T>,
): Promise<T> {
  const base = await openBase()
  try {
    return await new Promise<T>((resolve, reject) => {
      const transaction = base.transaction(shelf, mode)
      const request = work(transaction.objectStore(shelf))
      // Written only when the whole transaction is: a full phone fails here, after the request.
      transaction.oncomplete = () => resolve(request.result)
      transaction.onabort = () => reject(transaction.error)
    })
  } finally {
    base.close()
  }
}

function openBase() {
  return new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open('kept-files', 1)
    request.onupgradeneeded = () => request.result.createObjectStore(shelf)
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })
}
