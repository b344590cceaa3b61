import { onShow } from '@/core/pages'
import { useRecord } from '@/core/use'
import { defaultUnit, refreshDefaultUnit } from './defaultUnit'

/** For pages that show `defaultUnit`, which is read anew whenever they come into sight. `<RecordView>` shows the first wait. */
export function useDefaultUnit() {
  const unit = useRecord(refreshDefaultUnit, { otherwise: '连接超时，请稍后重试' })
  if (defaultUnit.value) unit.state.value = 'ready'
  onShow(unit.load)
  return unit
}
