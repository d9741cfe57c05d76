#include "platform/Animation.h"
#include "platform/Button.h"
#include "platform/GridView.h"
#include "platform/Screen.h"
#include "platform/TableView.h"
#include "platform/ViewController.h"
#include "platform/Window.h"
#include "tests/support/Person.h"
#include "tests/support/Phones.h"

#include <gmock/gmock.h>

namespace {

/// Every kind of row on one page; a tap on the first one opens a list inside the second.
class Gallery : public ViewController, public TableSource
{
public:
    std::shared_ptr<TableView> table;
    bool open = false;

    int numberOfSections() override { return 3; }
    int numberOfRows(int section) override { return section == 0 ? (open ? 4 : 3) : section == 1 ? 3 : 1; }
    qreal heightForRow(const IndexPath &path) override
    {
        return path == IndexPath{0, 1} && open ? 88 : path.section == 1 && path.row == 1 ? 0.01 : standard;
    }
    QString headerTitle(int section) override { return section == 1 ? "选择" : QString(); }
    qreal headerHeight(int section) override { return section == 0 ? 15 : automatic; }
    qreal footerHeight(int section) override { return section == 0 ? 0.01 : automatic; }

    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override
    {
        if (path.section == 1)
            return choice(path.row);
        if (path.section == 2)
            return buttonRow();
        const int row = open ? path.row - (path.row > 0) : path.row;
        if (open && path.row == 1)
            return history();
        return row == 0   ? value("账号", "1320000****")
               : row == 1 ? value("一个写得很长很长的标题", "很长很长很长的内容")
                          : subtitle();
    }

    void didSelectRow(const IndexPath &path) override
    {
        if (path != IndexPath{0, 0})
            return;
        open = !open;
        open ? table->insertRows({{0, 1}}) : table->deleteRows({{0, 1}});
    }

protected:
    void viewDidLoad() override
    {
        table = add<TableView>(view()->bounds(), TableStyle::Grouped);
        table->setSource(this);
        auto footer = make<View>(QRectF(0, 0, 0, 60));
        const auto button = footer->add<Button>(QRectF(20, 10, view()->width() - 40, 40), "确定");
        button->setBackgroundColor(QColor(0xef, 0x53, 0x50));
        button->setCornerRadius(5);
        table->setFooter(footer);
    }

private:
    struct History : TableSource
    {
        std::shared_ptr<TableView> table = make<TableView>(QRectF(0, 0, 375, 88));
        int numberOfRows(int) override { return 10; }
        std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override
        {
            const auto cell = table->dequeue<TableCell>("old");
            cell->textLabel()->setText(QString("旧账号%1").arg(path.row));
            cell->textLabel()->setTextColor(Qt::gray);
            return cell;
        }
    };

    std::shared_ptr<TableCell> value(const QString &title, const QString &detail)
    {
        const auto cell = table->dequeue<TableCell>("value", CellStyle::Value);
        cell->textLabel()->setText(title);
        cell->detailLabel()->setText(detail);
        cell->setAccessory(Accessory::Disclosure);
        return cell;
    }

    std::shared_ptr<TableCell> subtitle()
    {
        const auto cell = table->dequeue<TableCell>("subtitle", CellStyle::Subtitle);
        cell->textLabel()->setText("粤A12345");
        cell->detailLabel()->setText("小型汽车");
        cell->imageView()->setImage(Image::named("icon_car"));
        return cell;
    }

    std::shared_ptr<TableCell> choice(int row)
    {
        const auto cell = table->dequeue<TableCell>("choice");
        cell->textLabel()->setText(row == 0 ? "本地" : row == 1 ? "看不见" : "异地");
        cell->setAccessory(row == 0 ? Accessory::Checkmark : Accessory::None);
        return cell;
    }

    std::shared_ptr<TableCell> buttonRow()
    {
        const auto cell = table->dequeue<TableCell>("button");
        cell->textLabel()->setText("验证码");
        if (!cell->accessoryView()) {
            const auto button = make<Button>(QRectF(0, 0, 90, 30), "获取");
            button->setBackgroundColor(QColor(0x21, 0x96, 0xf3));
            button->setCornerRadius(4);
            cell->setAccessoryView(button);
        }
        return cell;
    }

    std::shared_ptr<TableCell> history()
    {
        const auto cell = table->dequeue<TableCell>("history");
        history_.table->setSource(&history_);
        history_.table->setFrame({0, 0, view()->width(), 88});
        cell->contentView()->addSubview(history_.table);
        return cell;
    }

    History history_;
};

/// Two groups of names under headers that stay, and above them tiles.
class Sections : public ViewController, public TableSource, public GridSource
{
public:
    std::shared_ptr<TableView> table;
    std::shared_ptr<GridView> grid;

    int numberOfSections() override { return 2; }
    int numberOfRows(int) override { return 15; }
    QString headerTitle(int section) override { return section == 0 ? "机动车业务" : "驾驶证业务"; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override
    {
        const auto cell = table->dequeue<TableCell>("row");
        cell->textLabel()->setText(QString("%1 第%2行").arg(headerTitle(path.section)).arg(path.row + 1));
        return cell;
    }

    int numberOfItems(int) override { return 6; }
    std::shared_ptr<GridCell> cellForItem(const IndexPath &path) override
    {
        const auto cell = grid->dequeue<GridCell>("tile");
        cell->removeAllSubviews();
        cell->setBackgroundColor(Qt::white);
        cell->add<Label>(cell->bounds(), QString("业务%1").arg(path.row + 1))->setAlignment(Qt::AlignHCenter);
        return cell;
    }

protected:
    void viewDidLoad() override
    {
        const qreal wide = view()->width();
        grid = add<GridView>(QRectF(0, 0, wide, 121));
        grid->setBackgroundColor(TableView::groupedBackground());
        grid->setSpacing(1, 1);
        grid->setItemSize({(wide - 3) / 4, 60});
        grid->setSource(this);
        table = add<TableView>(QRectF(0, 130, wide, view()->height() - 130));
        table->setSource(this);
    }
};

class ListsGallery : public testing::TestWithParam<QSize>
{
protected:
    ~ListsGallery() override
    {
        setAnimationsEnabled(false);
        window->hide();
    }

    void open(std::shared_ptr<ViewController> controller)
    {
        window->setRootViewController(std::move(controller));
        window->makeKeyAndVisible();
        person.look();
    }
    QString named(const char *name) const { return QString("%1-%2").arg(name).arg(GetParam().width()); }

    const Person person{GetParam()};
    const std::shared_ptr<Window> window = make<Window>();
};

TEST_P(ListsGallery, ShowsEveryKindOfRow)
{
    const auto gallery = make<Gallery>();
    open(gallery);
    person.look(named("lists-rows"));
    EXPECT_FALSE(person.sees("看不见"));

    setAnimationsEnabled(true);
    person.tap("账号");
    person.wait(0.15);
    person.look(named("lists-opening"));
    ASSERT_TRUE(person.waitFor("旧账号1"));
    person.wait(0.4);
    // The list inside a row scrolls by itself.
    const QPointF inner = Person::middleOf(*person.find("旧账号1"));
    person.drag(inner, inner - QPointF(0, 60));
    EXPECT_EQ(gallery->table->contentOffset().y(), 0);
    person.look(named("lists-open"));
    person.tap("账号");
    EXPECT_TRUE(person.waitUntilGone("旧账号2"));
}

TEST_P(ListsGallery, GlidesUntilTouchedAndKeepsTheHeaderInSight)
{
    const auto sections = make<Sections>();
    open(sections);
    setAnimationsEnabled(true);
    TableView &table = *sections->table;
    // On a busy machine a finger may seem to rest before it leaves: then it throws again.
    const auto glidesAfterThrow = [&] {
        table.setContentOffset({});
        person.drag({100, 300}, {100, 250}, 0.06);
        const qreal thrown = table.contentOffset().y();
        person.wait(0.03);
        return table.contentOffset().y() > thrown;
    };
    ASSERT_TRUE(person.waitUntil(glidesAfterThrow, 20));
    person.look(named("lists-sections"));
    person.tap(QPointF(100, 300));
    const qreal caught = table.contentOffset().y();
    person.wait(0.1);
    EXPECT_EQ(table.contentOffset().y(), caught);
    EXPECT_EQ(person.find("机动车业务")->convertTo(table, QPointF()).y(), 0);

    person.drag({100, 200}, {100, GetParam().height() - 20.0}, 0.1);
    EXPECT_TRUE(person.waitUntil([&] { return table.contentOffset().y() == 0; }));
}

INSTANTIATE_TEST_SUITE_P(Phones, ListsGallery, everyPhone, nameOfPhone);

} // namespace
