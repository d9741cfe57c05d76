#include "features/exam_booking/CancelExamController.h"

#include "features/exam_booking/BookingLines.h"
#include "features/exam_booking/ExamManager.h"
#include "platform/NavigationController.h"
#include "ui/Alert.h"
#include "ui/Dates.h"
#include "ui/FormRows.h"

static ConfirmCode codeFor(const ExamResult &booked)
{
    return {.functionId = booked.cancellation(),
            .fzjg = booked.bs == ExamResult::OutOfTown ? booked.yyfzjg : QString(),
            .placeholder = "请输入验证码",
            .anyLength = true};
}

CancelExamController::CancelExamController(ExamResult booked)
    : ConfirmController(codeFor(booked), "取消预约"), booked_(std::move(booked))
{
}

std::vector<FormSection> CancelExamController::facts()
{
    const QString filed = getDateStringByFormat(booked_.sqsj, "yyyy-MM-dd HH:mm:ss", "yyyy-MM-dd HH:mm");
    return {{.rows = {make<ValueRow>(filed, "预约预受理成功"), linesRow(bookingLines(booked_))}}};
}

void CancelExamController::submit(const QString &code)
{
    const auto returnHome = whileOpen([this](int) { navigationController()->popToRoot(); });
    ExamManager::shared().cancelExamSave(
        booked_, code,
        submitted([returnHome] { showAlert({.text = "取消预约成功", .buttons = {"返回首页"}, .answer = returnHome}); },
                  "加载中...", {}, "取消完成"));
}
