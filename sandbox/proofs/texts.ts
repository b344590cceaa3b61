/*
 * Adds the tip about proof documents when it is imported.
 */
import { addTips } from '../world/notices'

addTips({ 1: { title: '证明材料说明', text: '请上传户口本、结婚证或出生证明，照片须完整清晰。' } })
