import { Network } from '@capacitor/network'

export type NetworkType = 'wifi' | 'cellular' | 'unknown' | 'none'

/** "none" means that the phone has no connection. */
export async function getNetworkType(): Promise<NetworkType> {
  return (await Network.getStatus()).connectionType
}

/** Returns the function that ends the listening. */
export function onNetworkChange(answer: (type: NetworkType) => void): () => void {
  const listening = Network.addListener('networkStatusChange', (status) => answer(status.connectionType))
  return () => void listening.then((listener) => listener.remove())
}
