#pragma once

// False for a missing or blank text and for the "null" and "(null)" that servers send in place of nothing.
bool isValid(const QString &text);
