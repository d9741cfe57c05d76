// How the user's applications get on. What other rooms and features may use.
#pragma once

class BaseViewController;

void openProgress(BaseViewController &from);
