#pragma once

#include "core/BaseManager.h"
#include "features/home/ArticleModel.h"

struct viosData
{
    QString surveilCount, surveilScore; // recorded and not yet handled, and their points
    QString vioCount;                   // handled and not yet paid
};
BOOST_DESCRIBE_STRUCT(viosData, (), (surveilCount, surveilScore, vioCount))

/// What the server knows about the signed-in user's vehicles, licence and violations.
struct HomeInfoResultData
{
    std::shared_ptr<viosData> vios;
    std::shared_ptr<drvsData> drvs;
    QList<std::shared_ptr<vehsData>> vehs;
};
BOOST_DESCRIBE_STRUCT(HomeInfoResultData, (), (vios, drvs, vehs))

/// The same in numbers, "0" where the server said nothing.
struct MyHomeModel
{
    QString carCount, carWaittingCount, carOverdueCount; // with businesses pending and overdue
    QString ljjf, dbsl, yqsl;                            // the licence's points, its pending and overdue businesses
    QString surveilCount, surveilScore, vioCount;

    static MyHomeModel of(const HomeInfoResultData &summary);
};

class HomeManager : public BaseManager<HomeManager>
{
public:
    /// The summary, which the session then has too; "CarOrDriverChanged" brings it to the screens. The last one will
    /// do, however old, unless an update is needed; without a network it always will.
    void home(bool needUpdate, Answer<Nothing> result);
    /// The last one is no longer true.
    void forgetSummary();
    /// A newer one was asked for and hasn't come.
    bool isOutdated() const { return kept_ < asked_; }
    MyMessageModel messages();

private:
    int asked_ = 0, kept_ = 0; // an older summary never replaces the one that was kept last
};
