#pragma once

/// What a list in pages is filtered by. A choice counts once its first page has come: should that fail, the rows that
/// are there go on with theirs.
template<class Filter>
struct ListFilter
{
    Filter chosen, shown;

    const Filter &ofPage(int number) const { return number == 1 ? chosen : shown; }
};
