#include "platform/GridView.h"
#include "platform/NavigationController.h"
#include "platform/Screen.h"
#include "platform/TableView.h"
#include "platform/TextView.h"
#include "platform/Window.h"
#include "tests/support/Person.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

/// A list of names, each with a button of its own, as screens of the app write it.
class NamesController : public ViewController, public TableSource
{
public:
    std::vector<QStringList> sections = {{"甲", "乙", "丙"}};
    QStringList tapped;
    std::shared_ptr<TableView> table;
    std::function<void(const IndexPath &)> select, remove;
    int made = 0;
    bool deletes = false;

    int numberOfSections() override { return int(sections.size()); }
    int numberOfRows(int section) override { return int(sections[section].size()); }

    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override
    {
        const QString name = sections[path.section][path.row];
        const auto cell = table->dequeue<NameCell>("name", *this);
        cell->textLabel()->setText(name);
        cell->button->setTitle("按" + name);
        return cell;
    }

    QString headerTitle(int section) override
    {
        return sections.size() > 1 ? QString("第%1组").arg(section + 1) : QString();
    }
    void didSelectRow(const IndexPath &path) override
    {
        tapped << sections[path.section][path.row];
        if (select)
            select(path);
    }
    bool canDelete(const IndexPath &) override { return deletes; }
    void didDelete(const IndexPath &path) override { remove(path); }

protected:
    void viewDidLoad() override
    {
        table = add<TableView>(view()->bounds());
        table->setSource(this);
    }

private:
    class NameCell : public TableCell
    {
    public:
        explicit NameCell(NamesController &screen) : button(contentView()->add<Button>(QRectF(200, 0, 100, 44)))
        {
            ++screen.made;
            button->setTitleColor(Qt::blue);
            button->onTap([this, &screen] {
                if (const auto path = screen.table->pathOf(*this))
                    screen.tapped << "按" + screen.sections[path->section][path->row];
            });
        }
        std::shared_ptr<Button> button;
    };
};

QStringList manyNames(int count)
{
    QStringList names;
    for (int i = 1; i <= count; ++i)
        names << QString("名字%1号").arg(i);
    return names;
}

class Lists : public testing::Test
{
protected:
    ~Lists() override { window->hide(); }

    void open(std::shared_ptr<ViewController> controller)
    {
        window->setRootViewController(std::move(controller));
        window->makeKeyAndVisible();
        person.look();
    }

    const Person person{{375, 667}}; // the finger goes to places of this phone
    const std::shared_ptr<Window> window = make<Window>();
    const std::shared_ptr<NamesController> names = make<NamesController>();
};

TEST_F(Lists, RowsAndTheirButtonsTakeTapsAndOnlyVisibleRowsExist)
{
    names->sections = {manyNames(1000)};
    open(names);
    person.tap("名字2号");
    person.tap("按名字3号");
    EXPECT_THAT(names->tapped, ElementsAre("名字2号", "按名字3号"));

    for (int i = 0; i < 10; ++i)
        person.drag({100, 500}, {100, 100}, 0.05);
    EXPECT_FALSE(person.sees("按名字1号"));
    EXPECT_GT(names->table->contentOffset().y(), 2000);
    EXPECT_TRUE(person.scrollTo("按名字1号"));
    names->table->scrollTo({0, 999});
    ASSERT_TRUE(person.waitFor("名字1000号"));
    EXPECT_LT(names->made, 30);

    names->table->setSelectable(false);
    person.tap("名字1000号");
    EXPECT_EQ(names->tapped.size(), 2);
}

TEST_F(Lists, RowsComeGoAndMoveWhileTheOthersKeepTheirCells)
{
    names->sections = {{"甲", "乙", "丙"}, {"丁"}};
    open(names);
    const auto third = names->table->cellForRow({0, 2});
    int finished = 0;
    const auto done = [&] { ++finished; };

    names->sections[0].removeAt(0);
    names->sections[0].append("戊");
    names->table->update({.deletedRows = {{0, 0}}, .insertedRows = {{0, 2}}}, done);
    person.waitUntil([&] { return finished == 1; });
    person.look();
    EXPECT_FALSE(person.sees("甲"));
    EXPECT_TRUE(person.sees("戊"));
    EXPECT_EQ(names->table->cellForRow({0, 1}), third);

    names->sections.insert(names->sections.begin(), QStringList{"己"});
    names->table->insertSections({0}, done);
    person.waitUntil([&] { return finished == 2; });
    EXPECT_EQ(names->table->cellForRow({1, 1}), third);
    EXPECT_TRUE(person.sees("第3组"));

    names->sections[1][1] = "庚";
    names->table->reloadRows({{1, 1}}, done);
    person.waitUntil([&] { return finished == 3; });
    EXPECT_TRUE(person.sees("庚"));
    EXPECT_FALSE(person.sees("丙"));

    // What the caller says doesn't fit what the source has: the source holds.
    names->sections = {{"辛"}};
    names->table->deleteRows({{0, 0}}, done);
    person.waitUntil([&] { return finished == 4; });
    person.look();
    EXPECT_TRUE(person.sees("辛"));
    EXPECT_FALSE(person.sees("庚"));
}

TEST_F(Lists, AFingerOnARowThatChangesOrGoesTapsNothing)
{
    open(names);
    const auto change = [&](const std::function<void()> &meanwhile) {
        // The data change while the finger is down.
        QTimer::singleShot(20, [&, meanwhile] {
            meanwhile();
            person.look();
        });
        person.hold(Person::middleOf(*person.find("按乙")), 0.1);
    };
    change([&] {
        names->sections[0].removeFirst();
        names->table->reloadData();
    });
    change([&] {
        names->sections[0].removeFirst();
        names->table->deleteRows({{0, 0}});
    });
    EXPECT_THAT(names->tapped, ElementsAre());

    // A tap that comes before the new rows were drawn belongs to them.
    names->sections = {{"丁", "戊"}};
    names->table->reloadData();
    person.tap(QPointF(230, 22));
    EXPECT_THAT(names->tapped, ElementsAre("按丁"));
    names->tapped.clear();

    // Rows that the source dropped without a word are not asked for.
    names->sections = {manyNames(100)};
    names->table->reloadData();
    person.look();
    names->sections = {{}};
    names->table->scrollBy({0, -2000});
    person.tap(QPointF(100, 100));
    EXPECT_THAT(names->tapped, ElementsAre());
}

TEST_F(Lists, ARowMayCloseItsScreenAndLateCallsFindNobody)
{
    const auto navigation = make<NavigationController>(make<ViewController>());
    navigation->push(names, false);
    open(navigation);
    const auto table = names->table;
    names->select = [&](const IndexPath &) { navigation->pop(false); };
    person.tap("乙");
    person.wait(0.02);

    std::weak_ptr<TableSource> gone;
    {
        auto other = make<NamesController>();
        other->view();
        other->table->setSource(other.get());
        table->setSource(other.get());
        table->onRefresh([] {});
    }
    person.wait(0.02);
    table->setFrame({0, 0, 300, 300});
    table->startRefresh();
    table->reloadData();
    table->layoutIfNeeded();
    EXPECT_TRUE(table->visiblePaths().empty());
}

TEST_F(Lists, PushingARowAsideOffersToDeleteIt)
{
    names->deletes = true;
    names->remove = [&](const IndexPath &path) {
        names->sections[path.section].removeAt(path.row);
        names->table->deleteRows({path});
    };
    open(names);
    const QPointF row = Person::middleOf(*person.find("乙"));
    person.drag(row, row - QPointF(100, 0));
    ASSERT_TRUE(person.sees("删除"));
    person.look("lists-delete");
    person.tap("丙");
    person.wait(0.02);
    EXPECT_FALSE(person.sees("删除"));
    EXPECT_THAT(names->tapped, ElementsAre());

    person.drag(row, row - QPointF(100, 0));
    person.tap("删除");
    person.wait(0.02);
    person.look();
    EXPECT_THAT(names->sections[0], ElementsAre("甲", "丙"));
    EXPECT_FALSE(person.sees("乙"));
    EXPECT_FALSE(person.sees("删除"));
}

TEST_F(Lists, PullingRefreshesAndTheEndLoadsMoreOnceADrag)
{
    int refreshed = 0, more = 0;
    names->sections = {manyNames(20)};
    open(names);
    TableView &table = *names->table;
    table.onRefresh([&] { ++refreshed; });
    table.onLoadMore([&] { ++more; });

    person.drag({100, 100}, {100, 140}, 0.3);
    EXPECT_EQ(refreshed, 0);
    person.drag({100, 100}, {100, 400});
    person.wait(0.02);
    EXPECT_EQ(refreshed, 1);
    EXPECT_TRUE(table.isRefreshing());
    person.look("lists-refresh");
    table.startRefresh();
    table.endRefresh();
    person.wait(0.02);
    EXPECT_EQ(table.contentOffset().y(), 0);
    table.startRefresh();
    person.wait(0.02);
    EXPECT_EQ(refreshed, 2);
    table.endRefresh();

    const auto pullUp = [&] {
        person.drag({100, 600}, {100, 50});
        person.drag({100, 600}, {100, 50});
        person.wait(0.02);
    };
    pullUp();
    EXPECT_EQ(more, 1);
    person.look("lists-more");
    table.endRefresh();
    pullUp();
    EXPECT_EQ(more, 2);
    table.endRefresh();
    person.turnWheel({100, 300}, -100); // already at the end
    person.wait(0.02);
    EXPECT_EQ(more, 3);
    table.endRefresh();
    table.setLoadMoreHidden(true);
    pullUp();
    person.turnWheel({100, 300}, -100);
    EXPECT_EQ(more, 3);
    EXPECT_FALSE(person.sees("上拉加载更多"));
}

TEST_F(Lists, ADragGoesToWhatCanMoveThatWay)
{
    const auto navigation = make<NavigationController>(make<ViewController>());
    names->sections = {manyNames(50)};
    navigation->push(names, false);
    open(navigation);
    const auto pager = make<ScrollView>(QRectF(0, 0, 375, 150));
    pager->setPaging(true);
    pager->setContentSize({3 * 375, 150});
    int rested = 0;
    pager->onRest([&] { ++rested; });
    names->table->setHeader(pager);
    person.look();

    person.drag({300, 120}, {100, 125});
    person.waitUntil([&] { return rested == 1; });
    EXPECT_EQ(pager->contentOffset(), QPointF(375, 0));
    EXPECT_EQ(names->table->contentOffset().y(), 0);
    person.drag({100, 120}, {300, 125});
    person.waitUntil([&] { return rested == 2; });
    EXPECT_EQ(pager->contentOffset(), QPointF(0, 0));

    person.drag({100, 190}, {105, 90}, 0.3);
    EXPECT_GT(names->table->contentOffset().y(), 50);
    EXPECT_EQ(pager->contentOffset(), QPointF(0, 0));

    // On its first page there is nothing more to the left: the screen goes back.
    person.drag({50, 80}, {350, 85});
    person.wait(0.05);
    EXPECT_EQ(navigation->viewControllers().size(), 1);
}

TEST_F(Lists, ALongTextLeavesRoomForTheDetail)
{
    const auto row = make<TableCell>(CellStyle::Value);
    row->textLabel()->setMaxLines(0);
    row->textLabel()->setText(QString(60, u'长'));
    row->detailLabel()->setText("160元");
    row->setFrame({QPointF(), row->sizeThatFits({320, 0})});
    const auto screen = make<ViewController>();
    screen->view()->addSubview(row);
    open(screen);
    EXPECT_GE(row->detailLabel()->width(), row->detailLabel()->sizeThatFits({320, 0}).width());
    EXPECT_GE(row->textLabel()->height(), row->textLabel()->sizeThatFits({row->textLabel()->width(), 0}).height());
}

TEST_F(Lists, APictureThatComesLateTakesItsRoom)
{
    open(names);
    const auto cell = names->table->cellForRow({0, 0});
    const auto picture = cell->imageView();
    person.look();
    const qreal before = cell->textLabel()->left();
    EXPECT_TRUE(picture->bounds().isEmpty());
    picture->setImage(Image::named("home"));
    person.look();
    EXPECT_EQ(picture->bounds().size(), Image::named("home").size());
    EXPECT_GT(cell->textLabel()->left(), before);
}

/// Rows of one to six lines, too many to measure them all.
class LinesController : public ViewController, public TableSource
{
public:
    std::shared_ptr<TableView> table;
    int filled = 0;

    static qreal heightOf(int row) { return 44 + 15 * (row % 6); }
    int numberOfSections() override { return 2; }
    int numberOfRows(int) override { return 5000; }
    qreal heightForRow(const IndexPath &) override { return automatic; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override
    {
        ++filled;
        const auto cell = table->dequeue<Lines>("lines");
        cell->textLabel()->setText(QString("第%1行").arg(path.section * 5000 + path.row));
        cell->high = heightOf(path.row);
        return cell;
    }

protected:
    void viewDidLoad() override
    {
        table = add<TableView>(view()->bounds());
        table->setSource(this);
    }

private:
    struct Lines : TableCell
    {
        qreal high = 0;
        QSizeF sizeThatFits(const QSizeF &available) const override { return {available.width(), high}; }
    };
};

TEST_F(Lists, RowsFarDownAreMeasuredWhenTheyComeNear)
{
    const auto screen = make<LinesController>();
    open(screen);
    EXPECT_LT(screen->filled, 200);
    const auto expectRows = [&] {
        const auto paths = screen->table->visiblePaths();
        ASSERT_GT(paths.size(), 5u);
        for (std::size_t i = 0; i < paths.size(); ++i) {
            const QRectF frame = screen->table->frameForRow(paths[i]);
            EXPECT_EQ(frame.height(), LinesController::heightOf(paths[i].row));
            const qreal above = i > 0 ? screen->table->frameForRow(paths[i - 1]).bottom() : frame.top();
            EXPECT_EQ(frame.top(), above);
        }
    };
    for (int i = 0; i < 30; ++i) {
        person.turnWheel({100, 300}, -600);
        expectRows();
    }
    EXPECT_GT(screen->table->contentOffset().y(), 10'000);

    // A change far down leaves what shows where it is.
    const QPointF offset = screen->table->contentOffset();
    const auto shown = screen->table->visiblePaths();
    screen->table->reloadRows({shown[2]});
    person.wait(0.4);
    EXPECT_EQ(screen->table->contentOffset(), offset);
    EXPECT_EQ(screen->table->visiblePaths(), shown);

    screen->table->scrollTo({1, 4999}, ScrollPosition::Bottom, false);
    expectRows();
    EXPECT_TRUE(person.sees("第9999行"));
}

/// A remark that grows with its text, as a row above others.
class RemarkController : public ViewController, public TableSource
{
public:
    std::shared_ptr<TableView> table;
    std::shared_ptr<TextView> remark;

    int numberOfRows(int) override { return 20; }
    qreal heightForRow(const IndexPath &path) override
    {
        return path.row == 0 && remark ? qMax(44.0, remark->height() + 14) : standard;
    }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override
    {
        const auto cell = table->dequeue<TableCell>(path.row == 0 ? "remark" : "row");
        if (path.row > 0)
            cell->textLabel()->setText(QString("第%1行").arg(path.row));
        else if (!remark)
            remark = addRemark(*cell);
        return cell;
    }

protected:
    void viewDidLoad() override
    {
        table = add<TableView>(view()->bounds());
        table->setSource(this);
    }

private:
    std::shared_ptr<TextView> addRemark(TableCell &cell)
    {
        const auto text = cell.contentView()->add<TextView>(QRectF(10, 7, 300, 30), "请输入反馈内容");
        text->onChange([this] {
            remark->setHeight(remark->sizeThatFits({300, 1e6}).height());
            table->update();
        });
        return text;
    }
};

TEST_F(Lists, ARowGrowsWhileSomebodyTypesInIt)
{
    const auto screen = make<RemarkController>();
    open(screen);
    const auto rowBelow = screen->table->cellForRow({0, 1});
    person.tap(*screen->remark);
    for (int i = 0; i < 6; ++i)
        person.type("一段很长的反馈内容，要占好几行。");
    person.wait(0.02);
    person.look("lists-remark");
    EXPECT_GT(rowBelow->top(), 80);
    EXPECT_EQ(rowBelow->top(), screen->remark->height() + 14);
    EXPECT_EQ(screen->remark->text().size(), 6 * 16);

    screen->table->reloadData();
    person.look();
    person.type("还在");
    EXPECT_TRUE(screen->remark->text().endsWith("还在"));

    person.drag({100, 500}, {100, 400});
    person.type("关了");
    EXPECT_FALSE(screen->remark->text().endsWith("关了"));
}

class Tiles : public GridSource
{
public:
    std::vector<int> counts = {8, 5};
    IndexPath tapped{-1, -1};
    std::shared_ptr<GridView> grid;

    int numberOfItemSections() override { return int(counts.size()); }
    int numberOfItems(int section) override { return counts[section]; }
    std::shared_ptr<GridCell> cellForItem(const IndexPath &path) override
    {
        const auto cell = grid->dequeue<GridCell>("tile");
        cell->removeAllSubviews();
        cell->setBackgroundColor(Qt::white);
        const auto label = cell->add<Label>(cell->bounds(), QString("%1-%2").arg(path.section).arg(path.row));
        label->setAlignment(Qt::AlignHCenter);
        return cell;
    }
    qreal itemHeaderHeight(int section) override { return section == 1 && counts.size() == 2 ? 40 : 0; }
    std::shared_ptr<View> itemHeaderView(int) override { return make<Label>(QRectF(), "驾驶证业务"); }
    void didSelectItem(const IndexPath &path) override { tapped = path; }
};

TEST_F(Lists, AGridFillsItsLinesAndPagesWithoutEnd)
{
    const auto screen = make<ViewController>();
    Tiles tiles;
    tiles.grid = screen->add<GridView>(QRectF(0, 0, 375, 400));
    tiles.grid->setSpacing(1, 1);
    tiles.grid->setItemSize({(375 - 3) / 4.0, 75});
    tiles.grid->setSource(&tiles);
    open(screen);
    EXPECT_EQ(tiles.grid->cellForItem({0, 3})->right(), 375);
    EXPECT_EQ(tiles.grid->cellForItem({0, 4})->top(), 76);
    EXPECT_EQ(tiles.grid->cellForItem({1, 0})->top(), 151 + 40);
    person.tap("1-4");
    EXPECT_EQ(tiles.tapped, (IndexPath{1, 4}));

    Tiles pages;
    pages.counts = std::vector<int>(100, 3);
    pages.grid = screen->add<GridView>(QRectF(0, 450, 375, 100), Qt::Horizontal);
    pages.grid->setPaging(true);
    pages.grid->setSpacing(0, 0);
    pages.grid->setItemSize({375, 100});
    pages.grid->setSource(&pages);
    pages.grid->scrollTo({50, 0}, ScrollPosition::Top, false);
    person.drag({100, 500}, {300, 500});
    person.wait(0.02);
    EXPECT_THAT(pages.grid->visiblePaths(), ElementsAre(IndexPath{49, 2}));
    person.tap("49-2");
    EXPECT_EQ(pages.tapped, (IndexPath{49, 2}));
}

} // namespace
