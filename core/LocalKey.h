#pragma once

// The key of this installation: what is sealed with it can be read nowhere else.
QByteArray localKey();
