#include "features/regions/PlaceChooser.h"

#include "core/BaseServer.h"
#include "features/regions/BaiduLocationManager.h"
#include "features/regions/BaseMapController.h"
#include "features/regions/PlaceRow.h"
#include "platform/NavigationController.h"
#include "ui/Form.h"
#include "ui/PagedList.h"
#include "ui/Text.h"

namespace {

class PlaceChooserController : public BaseViewController, private TableSource
{
public:
    explicit PlaceChooserController(PlaceChooser chooser);

protected:
    void viewDidLoad() override;

private:
    int numberOfSections() override { return int(choices_.rows().size()); }
    int numberOfRows(int section) override { return int(choiceOf(section).places.size()) + hasName(section); }
    qreal heightForRow(const IndexPath &) override { return automatic; }
    qreal headerHeight(int) override { return 15; }
    qreal footerHeight(int) override { return 0; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    void didSelectRow(const IndexPath &path) override;

    const PlaceChoice &choiceOf(int section) const { return choices_.rows()[section]; }
    bool hasName(int section) const { return !choiceOf(section).name.isEmpty(); }
    /// The row that a tap chooses: a place under the name of others is only told about.
    bool isChoice(const IndexPath &path) const { return path.row == 0 && chooser_.chosen; }
    Image markOf(const PlaceChoice &choice) const;
    QString distanceOf(const DirectoryModel &place) const;

    void locatePhone(const std::function<void()> &then);
    QList<DirectoryModel> places() const;
    void goOn();

    PlaceChooser chooser_;
    PagedList<PlaceChoice> choices_;
    std::optional<Coordinate> phone_;
    bool isLocating_ = false;
    std::shared_ptr<TableView> table_;
    std::weak_ptr<BaseMapController> map_;
    std::shared_ptr<View> next_; // there is nothing to go on with in an empty list
};

PlaceChooserController::PlaceChooserController(PlaceChooser chooser) : chooser_(std::move(chooser))
{
    setTitle(chooser_.title);
}

void PlaceChooserController::viewDidLoad()
{
    if (!chooser_.mapTitle.isEmpty())
        navigationItem().right = {barButton(Image::named("icon_location"), [this] {
            map_ = openPlaces(*this, places(), chooser_.kind, chooser_.mapTitle);
        })};
    table_ = add<TableView>(view()->bounds(), TableStyle::Grouped);
    table_->setSource(this);
    if (!chooser_.next.isEmpty()) {
        next_ = make<SubmitFooter>(table_->width(), chooser_.next, [this] { goOn(); });
        next_->setHidden(true);
        table_->setFooter(next_);
    }

    phone_ = BaiduLocationManager::shareLocation().lastPosition();
    if (!chooser_.isNear)
        locatePhone([this] { table_->reloadData(); });
    choices_.onAnswer([this](const Reply<Nothing> &reply) {
        if (next_)
            next_->setHidden(choices_.rows().isEmpty());
        if (const auto map = map_.lock())
            map->take(places(), reply.message);
    });
    choices_.start(*this, table_, chooser_.nothing, [this](const auto &page) {
        const auto ask = [this, show = page.answer()] { chooser_.find(phone_, show); };
        chooser_.isNear ? locatePhone(ask) : ask();
    });
}

/// A failure is toasted, and keeps the position that was known.
void PlaceChooserController::locatePhone(const std::function<void()> &then)
{
    isLocating_ = true;
    BaiduLocationManager::shareLocation().awaitPosition(
        whileOpen([=, this](const std::optional<Coordinate> &position, const QString &error) {
            isLocating_ = false;
            if (position)
                phone_ = position;
            else
                makeToast(error);
            then();
        }));
}

Image PlaceChooserController::markOf(const PlaceChoice &choice) const
{
    if (!chooser_.chosen)
        return {};
    if (choice.code != chooser_.current)
        return Image::named("unchoose");
    return Image::named(chooser_.next.isEmpty() ? "icon_select_02" : "choose_yellow");
}

QString PlaceChooserController::distanceOf(const DirectoryModel &place) const
{
    if (!chooser_.isNear)
        return isLocating_ && !phone_ ? QString() : distanceText(phone_, place.position);
    bool isNumber = false;
    const double kilometres = place.distince.toDouble(&isNumber);
    if (isNumber && !phone_)
        return "未知"; // it was measured from nowhere
    return isNumber ? QString("%1km").arg(kilometres, 0, 'f', 2) : validOr(place.distince, "未知");
}

std::shared_ptr<TableCell> PlaceChooserController::cellForRow(const IndexPath &path)
{
    const PlaceChoice &choice = choiceOf(path.section);
    if (hasName(path.section) && path.row == 0) {
        const auto name = table_->dequeue<TableCell>("name");
        name->textLabel()->setFont(systemFont(18, true));
        name->textLabel()->setMaxLines(0);
        name->textLabel()->setText(choice.name);
        name->imageView()->setImage(markOf(choice));
        return name;
    }
    const DirectoryModel &place = choice.places[path.row - hasName(path.section)];
    const auto cell = table_->dequeue<PlaceRow>("place");
    cell->config(place, distanceOf(place),
                 [this, place] { openPlace(*this, place, chooser_.chosen ? chooser_.kind : SiteKind::Office); });
    cell->imageView()->setImage(isChoice(path) ? markOf(choice) : Image());
    return cell;
}

void PlaceChooserController::didSelectRow(const IndexPath &path)
{
    if (!isChoice(path))
        return;
    const PlaceChoice choice = choiceOf(path.section);
    chooser_.current = choice.code;
    table_->reloadData();
    if (!chooser_.next.isEmpty())
        return;
    chooser_.chosen(choice);
    back();
}

void PlaceChooserController::goOn()
{
    const auto found = std::ranges::find(choices_.rows(), chooser_.current, &PlaceChoice::code);
    if (found == choices_.rows().end())
        return makeToast(chooser_.missing);
    chooser_.chosen(*found);
}

QList<DirectoryModel> PlaceChooserController::places() const
{
    QList<DirectoryModel> all;
    for (const PlaceChoice &choice : choices_.rows())
        all += choice.places;
    return all;
}

} // namespace

void choosePlace(BaseViewController &from, PlaceChooser chooser)
{
    from.open(make<PlaceChooserController>(std::move(chooser)));
}

Answer<QList<ServiceMapData>> placesFor(const Answer<QList<PlaceChoice>> &answer)
{
    return converted<QList<ServiceMapData>>(answer, [](const QList<ServiceMapData> &places) {
        QList<PlaceChoice> choices;
        for (const DirectoryModel &place : placesOf(places))
            choices.append({.code = place.code, .places = {place}});
        return choices;
    });
}
