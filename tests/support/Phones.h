// The sizes of phones on which a widget has to look right.
#pragma once

#include <QSize>

#include <gtest/gtest.h>

inline const auto everyPhone = testing::Values(QSize(320, 568), QSize(375, 667), QSize(414, 736));

inline std::string nameOfPhone(const testing::TestParamInfo<QSize> &phone)
{
    return std::to_string(phone.param.width());
}
