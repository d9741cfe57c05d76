#include "platform/Documents.h"
#include "platform/Keychain.h"
#include "platform/NotificationCenter.h"
#include "platform/Object.h"
#include "platform/Preferences.h"
#include "platform/Seal.h"
#include "platform/Timer.h"

#include <gtest/gtest.h>

#include <csignal>
#include <sys/resource.h>

static void spinUntil(const std::function<bool()> &done)
{
    for (QDeadlineTimer end(5000); !done() && !end.hasExpired();)
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents, 50);
}

TEST(NotificationCenterTest, ObserversMayComeAndGoWhileANoticeIsPosted)
{
    NotificationCenter center;
    auto first = std::make_shared<int>(), second = std::make_shared<int>(), third = std::make_shared<int>();
    QStringList heard;
    center.observe(first, "news", [&](const std::any &object) {
        heard += "first " + std::any_cast<QString>(object);
        center.remove(second);
        third.reset();
        center.observe(first, "news", [&](const std::any &) { heard += "late"; });
        center.remove(first, "other");
    });
    center.observe(second, "news", [&](const std::any &) { heard += "second"; });
    center.observe(third, "news", [&](const std::any &) { heard += "third"; });
    center.observe(first, "other", [&](const std::any &) { heard += "other"; });

    center.post("news", QString("today"));
    center.post("other");
    EXPECT_EQ(heard, QStringList("first today"));
}

TEST(TimerTest, MayEndItselfAndRunsNoMoreOnceItIsGone)
{
    int ticks = 0, late = 0;
    auto timer = std::make_unique<Timer>();
    const QString text = "still there after the timer is gone";
    *timer = Timer::every(0.001, [&, text] {
        if (++ticks == 3) {
            timer.reset();
            EXPECT_TRUE(text.startsWith("still"));
        }
    });
    {
        const Timer gone = Timer::once(0.001, [&] { ADD_FAILURE() << "ran after its end"; });
    }
    runLater(0.03, [&] { ++late; });
    spinUntil([&] { return late > 0; });
    EXPECT_EQ(ticks, 3);
}

TEST(TimerTest, GoesWithItsOwnerAlsoWhereBothEndAtOnce)
{
    struct Owner
    {
        Timer timer;
    };
    auto owner = make<Owner>();
    const Timer earlier = Timer::once(0.001, [&] { owner.reset(); });
    owner->timer = Timer::once(0.002, [] { ADD_FAILURE() << "ran for somebody who had been let go"; });
    QThread::msleep(10); // the app was busy, and finds both of them due
    spinUntil([&] { return !owner; });
}

class StorageTest : public testing::Test
{
protected:
    QTemporaryDir folder;
    QString file = folder.filePath("preferences");
};

TEST_F(StorageTest, PreferencesComeBackWithTheirTypes)
{
    const QVariantMap values{{"bool", true},
                             {"number", 7},
                             {"fraction", 0.5},
                             {"text", "京A\n12345"},
                             {"empty", ""},
                             {"bytes", QByteArray("\0\xff", 2)},
                             {"list", QVariantList{1, "two"}},
                             {"time", QDateTime(QDate(2024, 2, 29), QTime(1, 2), Qt::UTC)}};
    Preferences before(file);
    for (const auto &[key, value] : values.asKeyValueRange())
        before.set(key, value);
    before.set("gone", 1);
    before.remove("gone");

    const Preferences after(file);
    for (const auto &[key, value] : values.asKeyValueRange())
        EXPECT_EQ(after.value(key), value) << qPrintable(key);
    EXPECT_EQ(after.value("text").typeId(), QMetaType::QString);
    EXPECT_FALSE(after.value("gone").isValid());
}

TEST_F(StorageTest, AHalfWrittenPreferenceFileLosesOnlyWhatIsMissing)
{
    const QString value = "a value of that length!";
    for (const char *key : {"a", "b", "c"})
        Preferences(file).set(key, value);
    const QByteArray whole = *readFile(file);
    const qsizetype entry = whole.size() / 3;
    for (qsizetype size = 0; size < whole.size(); ++size) {
        saveFile(file, whole.left(size) + '\0');
        Preferences(file).set("d", 4);
        const Preferences damaged(file);
        const auto isKept = [&](const char *key) { return damaged.value(key) == value; };
        EXPECT_EQ((std::array{isKept("a"), isKept("b"), isKept("c")}),
                  (std::array{size >= entry, size >= 2 * entry, false}))
            << size;
        EXPECT_EQ(damaged.value("d"), 4);
    }
}

/// For a while no file grows beyond this size.
class FullDisk
{
public:
    explicit FullDisk(qsizetype size)
    {
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &before);
        const rlimit full{rlim_t(size), before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before); }

private:
    rlimit before{};
};

TEST_F(StorageTest, AFullDiskKeepsWhatItHasAndNothingIsSaidToBeSavedThatIsNot)
{
    const QString value = "a value of that length!";
    Preferences preferences(file);
    for (const char *key : {"a", "b", "c"})
        preferences.set(key, value);
    const QByteArray stored = *readFile(file);
    {
        const FullDisk disk(stored.size() / 3);
        EXPECT_FALSE(Preferences(file).remove("a"));
        EXPECT_EQ(*readFile(file), stored);
        for (int times = 0; times < 2; ++times)
            EXPECT_FALSE(preferences.set("d", value));
    }
    EXPECT_TRUE(preferences.set("d", value));
    EXPECT_EQ(Preferences(file).value("a"), value);
    EXPECT_EQ(Preferences(file).value("d"), value);
}

TEST_F(StorageTest, SecretsOutliveAStoreThatKeepsTheirKeyToItself)
{
    qputenv("QIRO_HOME", folder.path().toUtf8());
    const QString home = settingsPath();
    const QByteArray key = randomKey();
    ASSERT_TRUE(Keychain(home, key).write("password", "old"));
    const auto open = [](const std::optional<QByteArray> &answer) {
        Keychain::standIn([answer](bool mayMake) {
            EXPECT_FALSE(mayMake) << "the key may still exist";
            return answer;
        });
        std::optional<bool> isOpen;
        Keychain::open([&](bool open) { isOpen = open; });
        EXPECT_FALSE(isOpen) << "nobody waits for the store";
        spinUntil([&] { return isOpen.has_value(); });
        return isOpen.value_or(false);
    };
    EXPECT_TRUE(open(key));
    EXPECT_FALSE(open({}));
    Keychain::shared().write("password", "new");
    Preferences::shared().set("changed", true);
    EXPECT_EQ(Keychain::shared().read("password"), "new");
    EXPECT_EQ(Keychain(home, key).read("password"), "old");
    EXPECT_FALSE(QFile::exists(home + "/preferences"));
    Keychain::discardWaiting();
    EXPECT_FALSE(Keychain(home, key).read("password"));
    Keychain::standIn({});
}

TEST_F(StorageTest, SecretsSurviveARestartAndLieNowhereInTheClear)
{
    qputenv("QIRO_HOME", folder.path().toUtf8());
    ASSERT_TRUE(Keychain(folder.path()).write("password", "s3cret-word"));
    ASSERT_TRUE(Keychain(folder.path()).write("empty", ""));
    EXPECT_EQ(Keychain(folder.path()).read("password"), "s3cret-word");
    EXPECT_EQ(Keychain(folder.path()).read("empty"), "");
    EXPECT_FALSE(Keychain(folder.path()).read("other"));
    for (const QFileInfo &info : QDir(folder.path()).entryInfoList(QDir::Files)) {
        EXPECT_FALSE(readFile(info.filePath())->contains("s3cret"));
        EXPECT_EQ(info.permissions() & 0x77, 0) << qPrintable(info.fileName());
    }

    Keychain keychain(folder.path());
    EXPECT_TRUE(keychain.remove("password") && keychain.remove("password"));
    EXPECT_FALSE(Keychain(folder.path()).read("password"));

    QByteArray damaged = *readFile(folder.filePath("keychain"));
    damaged[damaged.size() / 2] = damaged[damaged.size() / 2] == 'A' ? 'B' : 'A';
    saveFile(folder.filePath("keychain"), damaged);
    Keychain afresh(folder.path());
    EXPECT_FALSE(afresh.read("empty"));
    EXPECT_TRUE(afresh.write("password", "new"));

    saveFile(folder.filePath("keychain.key"), "half");
    EXPECT_FALSE(Keychain(folder.path()).read("password"));
    EXPECT_TRUE(Keychain(folder.path()).write("password", "newer"));
    EXPECT_EQ(Keychain(folder.path()).read("password"), "newer");
}
