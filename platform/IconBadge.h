#pragma once

/// The number on the app's icon, where the system shows one; 0 removes it.
void setIconBadge(int number);
int iconBadge();
