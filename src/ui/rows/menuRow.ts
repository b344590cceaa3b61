import type { Component } from 'vue'
import { openPage, type Route } from '@/core/pages'

export interface MenuRow {
  text: string
  icon?: Component
  value?: string
  /** A page, or what a tap does; a row without it is only read. */
  open?: Route | (() => unknown)
}

export const openRow = ({ open }: MenuRow) => (typeof open === 'function' ? open() : open && openPage(open))
