#include "platform/PhotoPicker.h"

#include "platform/Button.h"
#include "platform/CameraView.h"
#include "platform/Documents.h"
#include "platform/GridView.h"
#include "platform/ImageView.h"
#include "platform/Label.h"
#include "platform/NavigationController.h"
#include "platform/Spinner.h"
#include "platform/Window.h"

#include <QDirIterator>
#include <QStandardPaths>
#include <QThreadPool>

namespace {

using Picked = std::function<void(const QImage &)>;

constexpr std::size_t mostPhotos = 2000;
constexpr int columns = 4;
constexpr qreal gap = 2;

QStringList photoFolders()
{
    if (const QString own = qEnvironmentVariable("QIRO_PHOTOS"); !own.isEmpty())
        return {own};
    return {QStandardPaths::writableLocation(QStandardPaths::PicturesLocation),
            QStandardPaths::writableLocation(QStandardPaths::DownloadLocation)};
}

/// The newest first.
std::vector<QString> photoFiles()
{
    std::vector<QFileInfo> files;
    for (const QString &folder : photoFolders()) {
        QDirIterator all(folder, {"*.jpg", "*.jpeg", "*.png", "*.bmp", "*.webp"}, QDir::Files,
                         QDirIterator::Subdirectories);
        while (all.hasNext())
            files.push_back(all.nextFileInfo());
    }
    std::ranges::sort(files, std::greater(), [](const QFileInfo &file) { return file.lastModified(); });
    files.resize(qMin(files.size(), mostPhotos));
    std::vector<QString> paths;
    for (const QFileInfo &file : files)
        paths.push_back(file.filePath());
    return paths;
}

/// Unpacks a photo, or as much of it as fills a square of so many pixels, without holding up the screen.
void openPhoto(const QString &path, int side, Picked opened, int priority = 0)
{
    const auto open = [path, side, opened = std::move(opened)] {
        const QImage photo = Image::fromData(readFile(path).value_or(QByteArray()), Image::largestPhoto, side).pixels();
        QMetaObject::invokeMethod(QCoreApplication::instance(), [photo, opened] { opened(photo); });
    };
    QThreadPool::globalInstance()->start(open, priority);
}

class Thumbnail : public GridCell
{
public:
    Thumbnail()
    {
        setClipsToBounds(true);
        picture_->setContentMode(ContentMode::AspectFill);
        picture_->setBackgroundColor(QColor(0xe8, 0xe8, 0xe8));
    }

    void show(const QString &path)
    {
        path_ = path;
        picture_->setImage({});
        openPhoto(path, int(width() * 2), [weak = weak_from_this(), path](const QImage &image) {
            const auto self = std::static_pointer_cast<Thumbnail>(weak.lock());
            if (self && self->path_ == path) // the cell may show another photo by now
                self->picture_->setImage(image);
        });
    }

protected:
    void layoutSubviews() override { picture_->setFrame(bounds()); }

private:
    std::shared_ptr<ImageView> picture_ = add<ImageView>();
    QString path_;
};

/// The photo moves and grows under a square window.
class CropScreen : public ViewController
{
public:
    CropScreen(const QImage &photo, Picked picked) : photo_(photo), picked_(std::move(picked)) {}

protected:
    void viewDidLoad() override;

private:
    /// Takes the wheel for zooming.
    class Stage : public View
    {
    public:
        using View::View;
        std::function<void(qreal)> zoom;
        bool scrollBy(const QPointF &points) override
        {
            zoom(std::exp(points.y() / 200));
            return true;
        }
    };

    void place(const QRectF &frame);
    void zoom(qreal factor);
    void take();

    QImage photo_;
    Picked picked_;
    QRectF window_;
    std::shared_ptr<ImageView> picture_;
    QPointF grabbed_;
};

void CropScreen::viewDidLoad()
{
    setTitle("移动和缩放");
    navigationItem().right = {barButton("选取", [this] { take(); })};
    view()->setBackgroundColor(Qt::black);
    const auto stage = add<Stage>(view()->bounds());
    stage->setClipsToBounds(true);
    stage->zoom = [this](qreal factor) { zoom(factor); };
    stage->setKeepsTouches(true);
    stage->onPan([this](const Pan &pan) {
        if (pan.state == GestureState::Began)
            grabbed_ = picture_->frame().topLeft();
        place({grabbed_ + pan.translation, picture_->frame().size()});
    });

    const qreal side = view()->width();
    window_ = {0, qMax(0.0, (view()->height() - side) / 2), side, side};
    picture_ = stage->add<ImageView>(placedIn(window_, photo_.size(), ContentMode::AspectFill), photo_);
    for (const QRectF &dark :
         {QRectF(0, 0, side, window_.top()), QRectF(0, window_.bottom(), side, view()->height())}) {
        const auto shade = stage->add<View>(dark);
        shade->setBackgroundColor(QColor(0, 0, 0, 150));
        shade->setTouchable(false);
    }
    const auto edge = stage->add<View>(window_);
    edge->setBorder(1, Qt::white);
    edge->setTouchable(false);
    const auto minus =
        stage->add<Button>(QRectF(side / 2 - 60, window_.bottom() + 10, 50, 44), "−", [this] { zoom(0.8); });
    const auto plus =
        stage->add<Button>(QRectF(side / 2 + 10, window_.bottom() + 10, 50, 44), "+", [this] { zoom(1.25); });
    for (const auto &button : {minus, plus})
        button->setFont(systemFont(28));
}

/// Fills the window, or stays in its middle where the photo is too narrow for that.
void CropScreen::place(const QRectF &frame)
{
    const auto bounded = [](qreal from, qreal size, qreal windowFrom, qreal windowSize) {
        const qreal spare = windowSize - size;
        return spare > 0 ? windowFrom + spare / 2 : qBound(windowFrom + spare, from, windowFrom);
    };
    picture_->setFrame({bounded(frame.left(), frame.width(), window_.left(), window_.width()),
                        bounded(frame.top(), frame.height(), window_.top(), window_.height()), frame.width(),
                        frame.height()});
}

void CropScreen::zoom(qreal factor)
{
    constexpr qreal most = 5;
    const qreal whole = placedIn(window_, photo_.size(), ContentMode::AspectFit).width();
    const qreal filling = placedIn(window_, photo_.size(), ContentMode::AspectFill).width();
    const QRectF now = picture_->frame();
    const qreal width = qBound(whole, now.width() * factor, filling * most);
    const qreal grown = width / now.width();
    const QPointF middle = window_.center();
    place({middle + (now.topLeft() - middle) * grown, now.size() * grown});
}

void CropScreen::take()
{
    const qreal pixels = photo_.width() / picture_->width();
    const QRectF chosen = window_.intersected(picture_->frame()).translated(-picture_->frame().topLeft());
    const QRectF part(chosen.topLeft() * pixels, chosen.size() * pixels);
    picked_(photo_.copy(part.toRect().intersected(photo_.rect())));
}

/// What the library and the camera have in common: a way out, and the square.
class SourceScreen : public ViewController
{
public:
    SourceScreen(bool square, Picked picked) : square_(square), picked_(std::move(picked)) {}

protected:
    void viewDidLoad() override
    {
        navigationItem().hidesBack = true;
        navigationItem().left = {barButton("取消", [this] { dismiss(); })};
    }

    void choose(const QImage &photo)
    {
        if (photo.isNull())
            return;
        auto done = [this](const QImage &picked) {
            // A second tap may come while the screen slides away.
            if (const auto answer = std::exchange(picked_, nullptr)) {
                dismiss();
                answer(picked);
            }
        };
        if (square_)
            navigationController()->push(make<CropScreen>(photo, done));
        else
            done(photo);
    }

private:
    bool square_;
    Picked picked_;
};

class Library : public SourceScreen, private GridSource
{
public:
    using SourceScreen::SourceScreen;

protected:
    void viewDidLoad() override
    {
        SourceScreen::viewDidLoad();
        setTitle("照片");
        view()->setBackgroundColor(Qt::white);
        if (files_.empty())
            return sayEmpty();
        const qreal side = std::floor((view()->width() - (columns - 1) * gap) / columns);
        grid_ = add<GridView>(view()->bounds());
        grid_->setItemSize({side, side});
        grid_->setSpacing(gap, gap);
        grid_->setSource(this);
    }

private:
    void sayEmpty()
    {
        const auto label =
            add<Label>(view()->bounds(), "没有照片\n\n放进下面的文件夹就能在这里选取\n" + photoFolders().join('\n'));
        label->setInsets({20, 0, 20, 0});
        label->setMaxLines(0);
        label->setAlignment(Qt::AlignHCenter);
        label->setTextColor(Qt::gray);
        label->setFont(systemFont(15));
    }

    int numberOfItems(int) override { return int(files_.size()); }
    std::shared_ptr<GridCell> cellForItem(const IndexPath &path) override
    {
        auto cell = grid_->dequeue<Thumbnail>("photo");
        cell->show(files_[std::size_t(path.row)]);
        return cell;
    }
    void didSelectItem(const IndexPath &path) override
    {
        grid_->setSelectable(false);
        view()->addSubview(spinner_);
        spinner_->setCenter(view()->bounds().center());
        const auto opened = [this](const QImage &photo) {
            spinner_->removeFromSuperview();
            grid_->setSelectable(true);
            choose(photo);
        };
        // Before the thumbnails that still wait.
        openPhoto(files_[std::size_t(path.row)], Image::longestSide, whileOpen(opened), 1);
    }

    std::shared_ptr<GridView> grid_;
    std::shared_ptr<Spinner> spinner_ = make<Spinner>(QRectF(0, 0, 40, 40), Qt::gray);
    std::vector<QString> files_ = photoFiles();
};

class Camera : public SourceScreen
{
public:
    using SourceScreen::SourceScreen;

protected:
    void viewDidLoad() override
    {
        SourceScreen::viewDidLoad();
        setTitle("拍照");
        view()->setBackgroundColor(Qt::black);
        constexpr qreal size = 66, bar = size + 30;
        const auto camera = add<CameraView>(QRectF(0, 0, view()->width(), view()->height() - bar));
        camera->setContentMode(ContentMode::AspectFit);
        const auto shutter =
            add<Button>(QRectF((view()->width() - size) / 2, view()->height() - size - 15, size, size));
        shutter->setBackgroundColor(Qt::white);
        shutter->setBorder(5, Qt::gray);
        shutter->setCornerRadius(size / 2);
        shutter->onTap([this, camera = camera.get()] { choose(camera->image().pixels()); });
    }
};

} // namespace

std::shared_ptr<ViewController> pickPhoto(PhotoSource source, bool square, Picked picked)
{
    const auto window = Window::key();
    if (!window || !window->rootViewController())
        return nullptr;
    std::shared_ptr<ViewController> screen;
    if (source == PhotoSource::Camera)
        screen = make<Camera>(square, std::move(picked));
    else
        screen = make<Library>(square, std::move(picked));
    auto stack = make<NavigationController>(screen);
    window->rootViewController()->present(stack);
    return stack;
}
