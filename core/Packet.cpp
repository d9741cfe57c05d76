#include "core/Packet.h"

#include "core/Json.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>

#include <QtCore/QtEndian>

// One POST to the server's base URL, m and the service's path. Sizes have their high byte first.
//
//     4 bytes   "QRP1"
//     1 byte    whose keys: "T" the sign-in token's, "D" the device's
//     2 + n     the owner of the keys: session id or device id, UTF-8
//     4 + n     the JSON part: 16 bytes start value, AES-128-CBC, 32 bytes HMAC-SHA256 of both
//     then each file, up to the end of the packet:
//     2 + n     its name without extension, UTF-8
//     1 byte    its type
//     4 + n     its bytes as they are
//
// The JSON part is the ticket with mobileSessionId; the request's model is JSON text in its data. Keys come from the
// SHA-512 of the token or device id: the first 16 bytes encipher, the last 32 sign. The device's keys keep nothing
// secret from somebody who sees the packet, so a server that matters is reached by HTTPS.
//
// An answer is a JSON object with code, message and data. With enciphered: true, data is Base64 of the
// JSON list [data], made like the JSON part and with the same keys. Pictures come as raw bytes behind five that say
// nothing. The headers mobileSessionId and mobileSidExpiredTag begin and end a session.

static constexpr int blockSize = 16, signatureSize = 32;
static constexpr QByteArrayView mark = "QRP1";

static const uchar *in(QByteArrayView bytes)
{
    return reinterpret_cast<const uchar *>(bytes.data());
}

static uchar *out(QByteArray &bytes, qsizetype offset = 0)
{
    return reinterpret_cast<uchar *>(bytes.data()) + offset;
}

static void sign(QByteArrayView bytes, const KeyPair &keys, uchar *signature)
{
    HMAC(EVP_sha256(), keys.signature.constData(), int(keys.signature.size()), in(bytes), size_t(bytes.size()),
         signature, nullptr);
}

KeyPair KeyPair::from(const QString &secret)
{
    const QByteArray digest = QCryptographicHash::hash(secret.toUtf8(), QCryptographicHash::Sha512);
    return {digest.first(blockSize), digest.last(signatureSize)};
}

using Context = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

QByteArray encipher(const QByteArray &plain, const KeyPair &keys)
{
    QByteArray result(blockSize + plain.size() + blockSize + signatureSize, Qt::Uninitialized);
    if (RAND_bytes(out(result), blockSize) != 1)
        qFatal("No random numbers to encipher with");
    const Context context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    int body = 0, end = 0;
    EVP_EncryptInit_ex(context.get(), EVP_aes_128_cbc(), nullptr, in(keys.cipher), in(result));
    EVP_EncryptUpdate(context.get(), out(result, blockSize), &body, in(plain), int(plain.size()));
    EVP_EncryptFinal_ex(context.get(), out(result, blockSize + body), &end);
    const qsizetype size = blockSize + body + end;
    sign(QByteArrayView(result).first(size), keys, out(result, size));
    result.truncate(size + signatureSize);
    return result;
}

std::optional<QByteArray> decipher(QByteArrayView enciphered, const KeyPair &keys)
{
    if (enciphered.size() < 2 * blockSize + signatureSize || enciphered.size() > std::numeric_limits<int>::max())
        return {};
    const auto text = enciphered.chopped(signatureSize);
    uchar signature[signatureSize];
    sign(text, keys, signature);
    if (CRYPTO_memcmp(signature, in(enciphered.last(signatureSize)), signatureSize) != 0)
        return {};

    const auto blocks = text.sliced(blockSize);
    QByteArray plain(blocks.size() + blockSize, Qt::Uninitialized);
    const Context context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    int body = 0, end = 0;
    EVP_DecryptInit_ex(context.get(), EVP_aes_128_cbc(), nullptr, in(keys.cipher), in(text));
    EVP_DecryptUpdate(context.get(), out(plain), &body, in(blocks), int(blocks.size()));
    if (EVP_DecryptFinal_ex(context.get(), out(plain, body), &end) != 1)
        return {};
    plain.truncate(body + end);
    return plain;
}

// Sizes travel with the high byte first, before the bytes they count.
template<class Size>
static void append(QByteArray &packet, QByteArrayView bytes)
{
    const Size size = qToBigEndian(Size(std::min<quint64>(bytes.size(), std::numeric_limits<Size>::max())));
    packet.append(reinterpret_cast<const char *>(&size), sizeof size);
    packet.append(bytes.first(qsizetype(qFromBigEndian(size))));
}

// Every step fails for good once the bytes run out.
struct Reader
{
    QByteArrayView rest;
    bool ok = true;

    QByteArrayView take(quint64 size)
    {
        ok = ok && size <= quint64(rest.size());
        if (!ok)
            return {};
        const auto taken = rest.first(qsizetype(size));
        rest = rest.sliced(qsizetype(size));
        return taken;
    }

    template<class Size>
    QByteArrayView counted()
    {
        const auto size = take(sizeof(Size));
        return ok ? take(qFromBigEndian<Size>(size.data())) : QByteArrayView();
    }

    char letter()
    {
        const auto taken = take(1);
        return ok ? taken.front() : '\0';
    }
};

static QString nameOf(const FileBlock &file)
{
    return file.name.isEmpty() ? QString::number(QDateTime::currentSecsSinceEpoch())
                               : QFileInfo(file.name).completeBaseName();
}

QByteArray encodeRequest(const RequestPacket &packet, const KeyPair &keys)
{
    QByteArray bytes = mark.toByteArray() + char(packet.keys);
    append<quint16>(bytes, packet.owner.toUtf8());
    append<quint32>(bytes, encipher(QJsonDocument(packet.json).toJson(QJsonDocument::Compact), keys));
    for (const FileBlock &file : packet.files) {
        append<quint16>(bytes, nameOf(file).toUtf8());
        bytes.append(char(file.type));
        append<quint32>(bytes, file.bytes);
    }
    return bytes;
}

std::optional<RequestPacket> decodeRequest(QByteArrayView bytes, const FindKeys &findKeys)
{
    Reader reader{bytes};
    if (reader.take(mark.size()) != mark)
        return {};
    RequestPacket packet;
    packet.keys = reader.letter() == RequestPacket::Token ? RequestPacket::Token : RequestPacket::Device;
    packet.owner = QString::fromUtf8(reader.counted<quint16>());
    const auto enciphered = reader.counted<quint32>();
    while (reader.ok && !reader.rest.isEmpty()) {
        FileBlock &file = packet.files.emplaceBack();
        file.name = QString::fromUtf8(reader.counted<quint16>());
        file.type = quint8(reader.letter());
        file.bytes = reader.counted<quint32>().toByteArray();
    }
    const auto keys = reader.ok ? findKeys(packet.keys, packet.owner) : std::nullopt;
    const auto plain = keys ? decipher(enciphered, *keys) : std::nullopt;
    const auto json = QJsonDocument::fromJson(plain.value_or(QByteArray()));
    if (!json.isObject())
        return {};
    packet.json = json.object();
    return packet;
}

QByteArray encodeAnswer(QJsonObject answer, const std::optional<KeyPair> &keys)
{
    if (keys && answer.contains("data")) {
        // Any value may be data, but only an object or a list is a document of its own.
        const QJsonDocument data(QJsonArray{answer["data"]});
        answer["data"] = QString::fromLatin1(encipher(data.toJson(QJsonDocument::Compact), *keys).toBase64());
        answer["enciphered"] = true;
    }
    return QJsonDocument(answer).toJson(QJsonDocument::Compact);
}

std::optional<QJsonObject> decodeAnswer(const QByteArray &body, const KeyPair &keys)
{
    const auto read = json::parse(body);
    if (!read || !read->isObject())
        return {};
    QJsonObject answer = read->toObject();
    if (answer.take("enciphered").toBool()) {
        const auto plain = decipher(QByteArray::fromBase64(answer["data"].toString().toLatin1()), keys);
        const auto data = json::parse(plain.value_or(QByteArray()));
        if (!data || data->toArray().size() != 1)
            return {};
        answer["data"] = data->toArray().first();
    }
    return answer;
}
