/*
 * Registers the tip on proofs of relationship under key 1.
 */
import { addTips } from '../../world/notices'

addTips({
  1: {
    title: '请上传关系证明（至少一张）',
    text: '户口本、结婚证或出生证明均可，照片须完整清晰，四角都要拍到。',
  },
})
