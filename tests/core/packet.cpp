#include "core/Packet.h"
#include "core/SessionRecords.h"

#include <gtest/gtest.h>

#include <random>

namespace {

const KeyPair keys = KeyPair::from("token"), otherKeys = KeyPair::from("another");

std::optional<RequestPacket> open(const QByteArray &bytes)
{
    return decodeRequest(bytes, [](RequestPacket::Keys, const QString &owner) {
        return owner == u"me" ? std::optional(keys) : std::nullopt;
    });
}

RequestPacket sample()
{
    return {
        .keys = RequestPacket::Token,
        .owner = "me",
        .json = {{"data", "{\"hphm\":\"苏A12345\"}"}, {"page", "1"}},
        .files = {{.bytes = QByteArray(300, '\xff'), .name = "驾驶证.tar.gz", .type = 7}, {.bytes = "", .name = "b"}}};
}

// Everything that an answer passes on its way to a screen.
void readAsAnswer(const QByteArray &body)
{
    const auto answer = decodeAnswer(body, keys);
    if (!answer)
        return;
    fromJson<drvsData>((*answer)["data"]);
    fromJson<QList<std::shared_ptr<vehsData>>>((*answer)["data"]);
    jsonText(fromJson<BaseUserLoginResultData>((*answer)["data"]));
}

} // namespace

TEST(Packet, ArrivesAsItWasSent)
{
    const auto got = open(encodeRequest(sample(), keys));
    ASSERT_TRUE(got);
    EXPECT_EQ(got->keys, RequestPacket::Token);
    EXPECT_EQ(got->json, sample().json);
    ASSERT_EQ(got->files.size(), 2);
    EXPECT_EQ(got->files[0].name, "驾驶证.tar");
    EXPECT_EQ(got->files[0].type, 7);
    EXPECT_EQ(got->files[0].bytes, sample().files[0].bytes);
    EXPECT_TRUE(got->files[1].bytes.isEmpty());

    for (const QJsonValue &data : {QJsonValue("text"), QJsonValue(QJsonArray{1, "2"}), QJsonValue()}) {
        const QJsonObject answer{{"code", "C100000"}, {"data", data}};
        const QByteArray body = encodeAnswer(answer, keys);
        EXPECT_EQ(decodeAnswer(body, keys), answer);
        EXPECT_FALSE(decodeAnswer(body, otherKeys));
        EXPECT_EQ(decodeAnswer(encodeAnswer(answer, {}), otherKeys), answer);
    }
}

TEST(Packet, OpensOnlyWholeAndUntouched)
{
    const QByteArray bytes = encodeRequest(sample(), keys);
    EXPECT_FALSE(open(encodeRequest(sample(), otherKeys)));
    const qsizetype files = 2 * (2 + 1 + 4) + 300 + QByteArray("驾驶证.tar").size() + 1;
    for (qsizetype size = 0; size < bytes.size(); ++size) {
        const bool endsWithAFile = size == bytes.size() - files || size == bytes.size() - (2 + 1 + 1 + 4);
        EXPECT_EQ(open(bytes.first(size)).has_value(), endsWithAFile) << size;
    }
    for (qsizetype place = 0; place < bytes.size() - files; ++place) {
        QByteArray touched = bytes;
        touched[place] = char(touched[place] ^ 1);
        const bool isKeyKind = place == 4; // whose keys they are, the owner says as well
        EXPECT_EQ(open(touched).has_value(), isKeyKind) << place;
    }
}

TEST(Packet, EnciphersEqualTextsDifferently)
{
    EXPECT_NE(encipher("secret", keys), encipher("secret", keys));
    for (const int size : {0, 1, 15, 16, 17, 4096})
        EXPECT_EQ(decipher(encipher(QByteArray(size, 'x'), keys), keys), QByteArray(size, 'x'));
}

// Half a second of hostile bytes, always the same; QIRO_FUZZ_SECONDS asks for more, and for others.
TEST(Packet, HostileBytesNeverCrashTheReaders)
{
    const double seconds = qEnvironmentVariable("QIRO_FUZZ_SECONDS", "0.5").toDouble();
    std::mt19937 random(seconds > 1 ? std::random_device()() : 1);
    const auto below = [&](qsizetype limit) { return qsizetype(random() % std::max<qsizetype>(limit, 1)); };

    const QByteArray packet = encodeRequest(sample(), keys);
    const QList<QByteArray> answers = {
        R"({"code":"C100000","message":null,"data":{"sfzmhm":123456789012345678,"serviceMessages":[{"ywlx":1e308}]}})",
        R"([[{"hphm":"苏A12345","serviceMessage":[null,5,{"ywlj":{}}],"xh":-0.0}],{"userinfo":{"zt":true}}])",
        R"({"data":"AAAA","enciphered":true,"message":"\ud800\u0000"})"};
    const QList<QByteArray> pieces = {"{",
                                      "}",
                                      "[",
                                      "]",
                                      "\"",
                                      ",",
                                      ":",
                                      "null",
                                      "-1e999",
                                      "\\",
                                      "\\u12",
                                      "true",
                                      "1e308",
                                      "\xf0\x9f",
                                      "\xff\xff",
                                      "{\"data\":",
                                      QByteArray(2000, '[')};
    const auto mutated = [&](QByteArray bytes) {
        for (qsizetype change = below(6); change >= 0; --change) {
            const qsizetype place = below(bytes.size());
            switch (below(5)) {
            case 0:
                bytes.insert(place, pieces[below(pieces.size())]);
                break;
            case 1:
                bytes.remove(place, below(20));
                break;
            case 2:
                bytes.truncate(place);
                break;
            case 3:
                bytes.insert(place, bytes.mid(below(bytes.size()), below(60)));
                break;
            default:
                bytes.replace(place, 1, QByteArray(1, char(random())));
                break;
            }
        }
        return bytes;
    };
    for (QDeadlineTimer end(qint64(seconds * 1000)); !end.hasExpired();) {
        open(mutated(packet));
        const QByteArray answer = mutated(answers[below(answers.size())]);
        readAsAnswer(answer);
        // The same behind a valid signature, where a broken server would put it.
        const QByteArray inner = encipher("[" + answer + "]", keys).toBase64();
        readAsAnswer(R"({"code":"C100000","enciphered":true,"data":")" + inner + "\"}");
    }
}
