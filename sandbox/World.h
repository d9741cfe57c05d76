#pragma once

#include "core/Json.h"
#include "core/SessionRecords.h"

#include <deque>

// What the administration knows, once for all handlers. Each count and list on a screen follows from these records, so
// a fine that is paid is gone everywhere.
namespace sandbox {

struct Account
{
    QString password;
    BaseUserLoginResultDataUserInfo record;
    int failures = 0; // sign-ins refused in a row
    bool isSuspended = false;

    // What is bound to it.
    QStringList plates;
    bool hasLicence = false;
};

struct Contact
{
    QString phone, mail, address, postcode;
};

struct Vehicle
{
    vehsData record;
    QString holder;      // identity number of its owner
    QString certificate; // number of its registration certificate
    QString engine;      // the last six characters of its engine number
    Contact contact;
};

struct Licence
{
    drvsData record;
    QString name;
    Contact contact;
};

struct Violation
{
    enum State { Recorded, Decided, Paid };

    QString number;
    QString plate;
    QString time, place, act;
    int fine = 0, points = 0; // in yuan
    QString office = "苏A";
    State state = Recorded;
    bool onlyAtCounter = false;
    // Once somebody has taken the responsibility:
    QString decision = {}, driver = {}, decidedAt = {};
    QString order = {}; // the one that it was handled with, if that was done online

    QString police() const; // who decides on it
};

struct Office
{
    QString name, address, phones, hours, services;
    QString position; // "longitude,latitude", or empty
    QString office = "苏A";
    QStringList businesses; // the codes of what is dealt with there
    QString code = {};      // its number
};

// Where a user has his documents sent, in the words of the platform.
struct PostalAddress
{
    QString sxh; // its number
    QString sjrxm, sjrsjh, sjrlxdh;
    QString dqsf, dqsfxzqh, dqcs, dqcsxzqh, dqqh, dqqhxzqh, dqjd;
    QString sjrdz, sjryzbm;
    QString mrdz; // "1" for one of them
    QString ltbmbh;
};
BOOST_DESCRIBE_STRUCT(PostalAddress, (),
                      (sxh, sjrxm, sjrsjh, sjrlxdh, dqsf, dqsfxzqh, dqcs, dqcsxzqh, dqqh, dqqhxzqh, dqjd, sjrdz,
                       sjryzbm, mrdz, ltbmbh))

class World;

// Something to pay. All orders are paid on the same page, which then tells whoever made the order.
struct Order
{
    QString number, user, title;
    int yuan = 0;
    bool isPaid = false;
    QString placedAt = {}, paidAt = {}; // placed now, unless it says otherwise
    std::function<void(World &world)> paid = {};
    QMap<QString, int> fines = {}; // what it takes for violations, by their numbers; `yuan` is for anything else
};

// One step of an application. The letters say which of them has something to show: F what the post has, H the station
// to fetch it from, B a certificate of acceptance, G a voucher.
struct Step
{
    QString letter, name;
};

// What a user has handed in. Whoever takes it files it here, and the progress of the user's applications follows.
struct Application
{
    QString user, office;
    QString function, name; // the business function id, such as "1002", and what people call it
    QString plate = {};     // of a vehicle's business
    QString detail = {};    // the subject of a test, or why something was put off
    bool isPosted = true;   // or picked up
    QString place = {};     // the address, or the station's code
    QString returned = {};  // why the office sent it back
    QString filedAt = {};   // now, unless it says otherwise
    QString number = {};

    QList<Step> steps() const;
    // The one that it has come to: another minute, another step.
    int currentStep() const;
    bool isDone() const { return returned.isEmpty() && currentStep() == steps().size() - 1; }
    QString waybill() const;      // once the post has it
    QString officeNumber() const; // its serial number there, once somebody has looked at it
};

// A driving test that a learner has booked, or one that he sat and may evaluate.
struct DrivingTest
{
    struct Session
    {
        QString day, code, name;
    };

    QString user, subject;
    QString office; // of the city where it takes place
    QString site;   // its code, or that of any in the area
    bool isByArea = false;
    bool isOutOfTown = false;
    QList<Session> sessions = {}; // wanted; none where the system arranges one
    QString number = {};          // of the application
    QString satOn = {};           // the day
    int stars = 0;                // none yet
    QString comment = {};
};

class World
{
public:
    World();

    QMap<QString, Account> accounts;  // by identity number; the password of all: Qiro2024
    QMap<QString, Vehicle> vehicles;  // by plate; some are bound to nobody
    QMap<QString, Licence> licences;  // by identity number
    std::deque<Violation> violations; // the oldest first
    QList<Office> offices;
    QMap<QString, Order> orders;                   // by number
    QList<Application> applications;               // the oldest first
    QMap<QString, QList<PostalAddress>> addresses; // by user
    QList<DrivingTest> drivingTests;               // the oldest first

    // What the account has bound, in the order of binding.
    QList<vehsData> vehiclesOf(const QString &user) const;
    std::optional<drvsData> licenceOf(const QString &user) const;

    QList<Violation *> violationsOf(const QString &plate, Violation::State state);
    Violation *violation(const QString &number);
    // A penalty decision against the driver, who gets the points.
    void decide(Violation &violation, const QString &driver);

    // Also where the same fines were paid with another order.
    bool isPaid(const Order &order) const;
    // Without the fines that were paid with another order meanwhile.
    int dueOf(const Order &order) const;
    // Gives the order its number, which is returned.
    QString place(Order order);
    // The address of the page on which an order is paid.
    static QString pageOf(const QString &orderNumber, const QString &provinceUrl);

    // Gives it the number that is returned. The first digit says what it is about: 1 a vehicle, 2 a licence.
    QString file(Application application);
    // One of these businesses, for the vehicle with this plate.
    bool isUnderWay(const QStringList &functions, const QString &plate) const;
    const Application *application(const QString &number) const;

    // A new address, or what has become of one that he has. False where he hasn't.
    bool save(const QString &user, PostalAddress address);
    // Where his documents go: to an address of his or to a station, by their numbers. Null unless it is just one of
    // them.
    QString destination(const QString &user, const QString &address, const QString &station) const;

private:
    int lastNumber_ = 0;
};

QString day(int daysFromNow);
QString timestamp();                    // now, to the second
QString serial(int number, int digits); // with leading zeros

} // namespace sandbox
