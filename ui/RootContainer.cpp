#include "ui/RootContainer.h"

#include <QtGlobal>

namespace {
RootContainer *current = nullptr;
}

RootContainer::RootContainer()
{
    current = this;
}

RootContainer::~RootContainer()
{
    if (current == this)
        current = nullptr;
}

RootContainer &RootContainer::shared()
{
    Q_ASSERT(current);
    return *current;
}
