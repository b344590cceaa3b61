import { picture } from '../../world/files'
import type { Goods } from './catalogue'

export const goodsPicture = (server: string, { name }: Pick<Goods, 'name'>) =>
  picture(server, name.replace('《', '').slice(0, 4), '200x200')
