/*
 * Opens the pages where an asker can ask again or pay, filling in the question's optional fields
 * so that the arguments are complete.
 */
import { QuestionPaymentPage } from '../../care/pages'
import { openPage } from '../../navigation/navigator'
import { decimalText } from '../../ui/texts/decimalText'
import type { TribeQuestion } from '../content/TribeQuestion'
import { AskQuestionPage } from '../pages'

/** The form begins with what was asked before. */
export const askAgain = ({ id, doctor_id }: TribeQuestion) =>
  openPage(AskQuestionPage, { doctorId: String(doctor_id ?? ''), oldQuestionId: String(id ?? '') })

/**
 * A question without content goes on with tribe 0; a missing reward is passed through decimalText
 * as 0.
 */
export const payQuestion = ({ order_no = '', reward = 0, content }: TribeQuestion) =>
  openPage(QuestionPaymentPage, {
    orderNo: order_no,
    tribeId: content?.tribe_id ?? 0,
    total: decimalText(reward),
    service: 0,
  })
