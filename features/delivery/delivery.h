// Where documents are sent or picked up. What other rooms and features may use.
#pragma once

class BaseViewController;

/// The user's postal addresses.
void openAddresses(BaseViewController &from);
