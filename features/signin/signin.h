// Signing in, and the lock on a signed-in app. What other rooms and features may use of it.
#pragma once

#include "core/BaseServerAuth.h"

#include <QRectF>

#include <memory>

class BaseViewController;
class View;
class ViewController;

std::shared_ptr<ViewController> makeLoginViewController();
/// Where it turns out whether an account has been changed.
inline constexpr ShownAt signInPage{"登录页面"};

enum class LockOpening {
    AtStart,     // the fingerprint prompt waits for the end of the launch pictures
    AfterSignIn, // it opens by itself
    AfterTimeOut // likewise; the lock lies over the running app
};
std::shared_ptr<ViewController> makeGesturePasswordController(LockOpening opening);
/// Time in the background after which a signed-in app locks itself.
constexpr double lockAfterSeconds = 601;

/// Asks for the password, then for a new pattern. The old one counts until the new one has been drawn twice.
std::shared_ptr<ViewController> makeChangeGesturePwdController();

/// A user's picture in a circle, as this phone has it; without one, anybody's.
std::shared_ptr<View> userPortrait(const QRectF &frame, const QString &user);

/// Replaces the login password of the signed-in user.
void changePassword(BaseViewController &from);

/// How much of the user who signed in last is forgotten.
enum class Forget {
    Password, // with the pattern that stood for it; who he is stays known
    User,     // and who he is
    Traces    // and his name, phone number and picture, as when he signs out or deletes his account
};
/// Ends the stored user's session, so that no later start signs him in. The history of accounts, the chosen city and
/// his caches stay. Where he is still in the app, RootContainer::signOut() then shows him out.
void forgetStoredUser(Forget howMuch);

/// Signs in with what the keychain holds. A password that the platform refuses is forgotten.
void signInSilently(Answer<BaseUserLoginResultData> result);

/// The platform takes no more requests from this version of the app: says so and leads to the newest one.
void askForUpdate(const QString &message);

/// Finds the province that keeps somebody's account. Its server answers the session from then on; where the national
/// service names none, the present one goes on.
void findAccountServer(const QString &identityNumber, const QString &name, Answer<Nothing> result);
