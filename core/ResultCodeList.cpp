#include "core/ResultCodeList.h"
#include "core/ErrorCodeToMsg.h"
#include "core/Text.h"

struct ResultCode
{
    int index;
    const char *code;
    const char16_t *text = nullptr;
};

// The positions that mean something to the app. The others stay free: their codes are failures like any that
// the list doesn't know, and the server's own message says which.
static constexpr ResultCode resultCodes[] = {
    {0, "C100000", u"请求成功"},
    {1, "C100001", u"网络异常"},
    {2, "C100002"},
    {3, "C100003", u"数据未知错误"},
    {4, "C100004"},
    {5, "C100005"},
    {6, "C100006"},
    {7, "C100007", u"暂无数据"},
    {8, "C100008"},
    {10, "C100020"},
    {11, "C100025"},
    {12, "E100000"},
    {24, "E100503"},
    {58, "B100177", u"该用户已经通过实名认证校验"},
    {59, "B100184"},
    {60, "B100185"},
    {ResultCodeList::TransportFailure, "", u"网络请求失败"},
};

int ResultCodeList::indexOf(const QString &code)
{
    const auto found =
        std::ranges::find_if(resultCodes, [&](const auto &known) { return code == QLatin1StringView(known.code); });
    return code.isEmpty() || found == std::end(resultCodes) ? NotFound : found->index;
}

QString ResultCodeList::codeAt(int index)
{
    const auto found = std::ranges::find(resultCodes, index, &ResultCode::index);
    return found == std::end(resultCodes) ? QString() : QString::fromLatin1(found->code);
}

QString ErrorCodeToMsg::errorToMsg(int codeIndex)
{
    const auto found = std::ranges::find(resultCodes, codeIndex, &ResultCode::index);
    const bool named = found != std::end(resultCodes) && found->text;
    return named ? QString::fromUtf16(found->text) : u"未知错误"_qs;
}

QString ErrorCodeToMsg::serverMessage(const QString &message)
{
    constexpr int longest = 1000; // nobody reads more, and laying out a book would stop the app
    return isValid(message) ? message.left(longest) : QString();
}

QString ErrorCodeToMsg::unknownOutcome(const QString &message, const QString &whereToLook)
{
    return QString("%1，可能已经办理成功，请先到%2核实").arg(message, whereToLook);
}

int ErrorCodeToMsg::errorCodeItemToIndex(const QString &code)
{
    // The same list without the positions 9 to 11, and with one code more at its end.
    constexpr int firstLeftOut = 9, leftOut = 3, last = 83;
    if (code == u"B100801")
        return last;
    const int index = ResultCodeList::indexOf(code);
    if (index < firstLeftOut)
        return index;
    return index < firstLeftOut + leftOut ? ResultCodeList::NotFound : index - leftOut;
}
