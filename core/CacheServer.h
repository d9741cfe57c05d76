#pragma once

// The response cache as the settings show it.
class CacheServer
{
public:
    static QString GetCache(); // its size, such as "1.25 M"; "0.0M" when nothing in it counts
    static bool ClearCache();  // only the signed-in user's
};
