#pragma once

#include "features/home/ArticleModel.h"
#include "platform/View.h"

class Button;
class Image;
class ImageView;

/// What the cards of a home page say: whole numbers, and messages.
struct HomeModel
{
    QString carCount, carWaittingCount, carOverdueCount;
    QString driverScore, driverWaittingCount, driverOverdueCount;
    QString untreatedCount, illegalScore, unpaidCount;
    QString msgCount, scheduleCount;
    QList<ArticleModel> msgArray;
    QList<ArticleModel> hotMsgArray; // the newest last; for a user without messages
};

enum class HomeModule { Cars, Licence, Violations, Messages };

/// A card about one of the things that the user has. Until it is told about them it shows what could be there. A tap is
/// the whole card's.
class HomeModuleView : public View
{
public:
    HomeModuleView(const QRectF &frame, HomeModule viewType);

    void setHeading(const Image &icon, const QString &title, const QColor &line);
    void setHome(const HomeModel &home);

private:
    void showCars(const HomeModel &home);
    void showLicence(const HomeModel &home);
    void showViolations(const HomeModel &home);
    void showMessages(const HomeModel &home);

    HomeModule viewType_;
    std::shared_ptr<Button> title_;
    std::shared_ptr<View> line_, content_;
    std::shared_ptr<ImageView> placeholder_;
};
