#include "sandbox/Handler.h"

// Whether somebody may book an exam.
namespace sandbox {

static Answer cities(Call &)
{
    return QJsonObject{{"bdfzjg", QJsonObject{{"fzjg", "苏A"}, {"fzjgStr", "南京市"}}}};
}

static Answer mayBook(Call &)
{
    return QJsonObject{{"direction", "1"}, {"fzjg", "苏A"}};
}

static const Handler handlers[] = {
    {"/ydyy/getyycity", cities},
    {"/yy/initYyQuery", mayBook},
};

} // namespace sandbox
