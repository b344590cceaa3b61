export { changeCart, readCart } from './shopCart'
