#pragma once

#include <QtGui/QImage>

namespace sandbox {

// Papers with a code on them, to hold before the app's scanner: a learner's permit, and the sign on a learner's car.
QImage permitOnPaper();
QImage signOnPaper();

} // namespace sandbox
