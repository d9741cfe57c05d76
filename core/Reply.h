#pragma once

#include "core/ResultCodeList.h"

// The code of what arrives for somebody who has left. No server sends it.
inline constexpr QLatin1StringView addresseeGone("999999");

// Every answer, a failed one included.
template<class T>
struct Reply
{
    T data{};
    int codeIndex = ResultCodeList::NotFound;
    QString message; // what to show; null when there is nothing to say
    QString code;    // as the server sent it
    // Of a submission: its answer got lost, or can't be used. The server may have done it all the same.
    bool isUnknown = false;
    QString deed = {}; // what was submitted: "绑定机动车"

    bool ok() const { return codeIndex == ResultCodeList::Success; }
};

// Always called, always later than the request, always on the main thread.
template<class T>
using Answer = std::function<void(const Reply<T> &)>;

struct Nothing
{
};
