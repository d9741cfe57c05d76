#pragma once

#include "features/violations/violations.h"

#include <memory>
#include <vector>

class TableCell;

/// The rows of violations that are being handled, or of the decisions on them.
std::vector<std::shared_ptr<TableCell>> handledRows(const QList<IllegalRecordConfirmModel> &records);
