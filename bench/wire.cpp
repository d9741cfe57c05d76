// The request packet beside the bare cipher on the same bytes, and records beside JSON code written by hand.
#include "core/Json.h"
#include "core/Packet.h"

#include <benchmark/benchmark.h>

#include <openssl/evp.h>

namespace {

const KeyPair keys = KeyPair::from("token");

// A model of this many bytes, as a request carries it.
RequestPacket packetOf(qsizetype size)
{
    return {.owner = "device", .json = {{"data", QString(size, 'x')}}};
}

QByteArray bareCipher(const QByteArray &bytes, bool encrypt)
{
    QByteArray result(bytes.size() + 16, Qt::Uninitialized);
    const auto in = [](const QByteArray &b) { return reinterpret_cast<const uchar *>(b.constData()); };
    auto *out = reinterpret_cast<uchar *>(result.data());
    EVP_CIPHER_CTX *context = EVP_CIPHER_CTX_new();
    int body = 0, end = 0;
    EVP_CipherInit_ex(context, EVP_aes_128_cbc(), nullptr, in(keys.cipher), in(keys.signature), encrypt);
    EVP_CipherUpdate(context, out, &body, in(bytes), int(bytes.size()));
    EVP_CipherFinal_ex(context, out + body, &end);
    EVP_CIPHER_CTX_free(context);
    result.truncate(body + end);
    return result;
}

template<class Work>
void measure(benchmark::State &state, Work work, qint64 bytes = 0)
{
    for (auto _ : state)
        benchmark::DoNotOptimize(work());
    state.SetBytesProcessed(state.iterations() * bytes);
}

void packetEncode(benchmark::State &state)
{
    const auto packet = packetOf(state.range(0));
    measure(
        state, [&] { return encodeRequest(packet, keys); }, state.range(0));
}

void plainEncrypt(benchmark::State &state)
{
    const QByteArray bytes(state.range(0), 'x');
    measure(
        state, [&] { return bareCipher(bytes, true); }, state.range(0));
}

void packetDecode(benchmark::State &state)
{
    const QByteArray packet = encodeRequest(packetOf(state.range(0)), keys);
    measure(
        state, [&] { return decodeRequest(packet, [](auto, auto) { return keys; }); }, state.range(0));
}

void plainDecrypt(benchmark::State &state)
{
    const QByteArray bytes = bareCipher(QByteArray(state.range(0), 'x'), true);
    measure(
        state, [&] { return bareCipher(bytes, false); }, state.range(0));
}

struct Business
{
    QString name, code;
};
BOOST_DESCRIBE_STRUCT(Business, (), (name, code))

struct Outlet
{
    QString name, address, phone, office;
    int distance = 0;
    QList<Business> businesses;
};
BOOST_DESCRIBE_STRUCT(Outlet, (), (name, address, phone, office, distance, businesses))

const Outlet outlet{.name = "南京市车管所",
                    .address = "石杨路",
                    .phone = "025-84420000",
                    .office = "苏A",
                    .distance = 1200,
                    .businesses = {{"补领行驶证", "1001"}, {"检验预约", "1002"}}};

QJsonObject writeByHand(const Outlet &from)
{
    QJsonArray businesses;
    for (const Business &business : from.businesses)
        businesses.append(QJsonObject{{"name", business.name}, {"code", business.code}});
    return {{"name", from.name},     {"address", from.address},   {"phone", from.phone},
            {"office", from.office}, {"distance", from.distance}, {"businesses", businesses}};
}

Outlet readByHand(const QJsonObject &json)
{
    Outlet read{.name = json["name"].toString(),
                .address = json["address"].toString(),
                .phone = json["phone"].toString(),
                .office = json["office"].toString(),
                .distance = json["distance"].toInt()};
    for (const QJsonValue business : json["businesses"].toArray())
        read.businesses.append({business["name"].toString(), business["code"].toString()});
    return read;
}

const QJsonObject outletJson = writeByHand(outlet);

void recordToJson(benchmark::State &state)
{
    measure(state, [] { return toJson(outlet); });
}

void recordToJsonByHand(benchmark::State &state)
{
    measure(state, [] { return writeByHand(outlet); });
}

void jsonToRecord(benchmark::State &state)
{
    measure(state, [] { return fromJson<Outlet>(outletJson); });
}

void jsonToRecordByHand(benchmark::State &state)
{
    measure(state, [] { return readByHand(outletJson); });
}

} // namespace

BENCHMARK(packetEncode)->Arg(1 << 10)->Arg(1 << 20);
BENCHMARK(plainEncrypt)->Arg(1 << 10)->Arg(1 << 20);
BENCHMARK(packetDecode)->Arg(1 << 10)->Arg(1 << 20);
BENCHMARK(plainDecrypt)->Arg(1 << 10)->Arg(1 << 20);
BENCHMARK(recordToJson);
BENCHMARK(recordToJsonByHand);
BENCHMARK(jsonToRecord);
BENCHMARK(jsonToRecordByHand);
BENCHMARK_MAIN();
