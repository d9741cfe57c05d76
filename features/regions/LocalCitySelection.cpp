#include "features/regions/LocalCitySelection.h"

#include "core/RememberMe.h"
#include "ui/Text.h"

static const QString cityKey = "qiro_key_local_city";
static const QString fzjgKey = "qiro_key_local_fzjg";
static const QString urlKey = "qiro_key_local_url";

static QString stored(const QString &key)
{
    return RememberMe::getObjectFromRememberMeByKey(key).toString();
}

QString LocalCitySelection::city()
{
    return stored(cityKey);
}

QString LocalCitySelection::fzjg()
{
    return stored(fzjgKey);
}

QString LocalCitySelection::url()
{
    return stored(urlKey);
}

bool LocalCitySelection::isComplete()
{
    return isValid(city()) && isValid(fzjg()) && isValid(url());
}

void LocalCitySelection::choose(const QString &city, const QString &fzjg, const QString &url)
{
    RememberMe::setObjectToRememberMeWithValue(city, cityKey);
    RememberMe::setObjectToRememberMeWithValue(fzjg, fzjgKey);
    RememberMe::setObjectToRememberMeWithValue(url, urlKey);
}
