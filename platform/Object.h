#pragma once

#include <functional>
#include <memory>

/// Runs `work` when the event loop comes round again, or at the end of the program.
void afterThisEvent(std::function<void()> work);
/// For make().
void destroyAfterThisEvent(std::function<void()> destroy);
/// For whatever begins an event on its own, such as a timer: nothing that was let go before may take part in it.
void destroyWhatWasDropped();

/// Makes a view, a controller or anything else that may be let go from inside one of its own calls:
/// it is destroyed only after the event in which its last owner dropped it, together with all that only it held.
template<class T, class... Arguments>
std::shared_ptr<T> make(Arguments &&...arguments)
{
    return std::shared_ptr<T>(new T(std::forward<Arguments>(arguments)...),
                              [](T *object) { destroyAfterThisEvent([object] { delete object; }); });
}
