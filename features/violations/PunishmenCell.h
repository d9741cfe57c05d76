#pragma once

#include "ui/LinesRow.h"

/// The row of a punishment before anything is known of it.
class PunishmenCell : public LinesRow
{
public:
    PunishmenCell()
    {
        setLines({{"当事人 ：", ""},
                  {"决定书编号 ：", ""},
                  {"处罚单位 ：", ""},
                  {"违法时间 ：", ""},
                  {"违法地点 ：", ""},
                  {"罚款 ：", ""},
                  {"处理日期 :", ""}});
    }
};
