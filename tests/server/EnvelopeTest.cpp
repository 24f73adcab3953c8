/*
 * Pins how a request is signed and written, since both must agree to the byte with whoever checks
 * the signature. Signer turns a JSON object into one line of sorted key=value pairs and digests
 * it; ServerRequest adds its own fields to the parameters, signs the result and writes the body.
 */
#include "server/api/ServerRequest.h"
#include "server/api/Signer.h"
#include "server/transport/DefaultServerSettings.h"

#include <gmock/gmock.h>

namespace Tallow {

static std::string SignatureOfJson(const char* json) {
    return Signer::SignObject(ParseJson(json).as_object());
}

TEST(SignerTest, GivesTheDigestsThatMd5sumGives) {
    EXPECT_EQ(SignatureOfJson(R"({"text": "Hi", "category": 2, "cv": "1.2.3", "a": "send", "c": "feedback",
                                  "cp": 1, "atn": "T"})"),
              "036f68683827acdc1c7e637859729ee1");
    EXPECT_EQ(SignatureOfJson(R"({"ids": [5, 7]})"), "78c4ebb1ab133a1e9d95697189f8d6b9");
    EXPECT_EQ(
        SignatureOfJson(R"({"version": 7, "data": {"userData": {"price": 12.5, "name": "Zoë 🌻", "on": true}},
                                  "cv": "1.2.3", "a": "set", "c": "data", "cp": 1, "atn": "T"})"),
        "b6b00b6dedfbf595c74a1783377da52a");
}

TEST(SignerTest, WritesEachKindOfValue) {
    // Keys are lowered and sorted, null is empty, and false is "False". A nested list or object is
    // replaced by the signature of its own text, with indexes as keys sorted as text, so 10 comes
    // before 2. The sunflower precedes U+FF41 because its first UTF-16 unit is D83C.
    const std::pair<const char*, std::string> cases[] = {
        {R"({})", ""},
        {R"({"deviceId": null, "B": false, "a": -3})", "a=-3&b=False&deviceid="},
        {R"({"a": 3.0, "b": 0.0001, "c": 0.00001, "d": 1e15})", "a=3&b=0.0001&c=1E-05&d=1E+15"},
        {R"({"a": [], "b": {}})", "a=" + Signer::Sign("") + "&b=" + Signer::Sign("")},
        {R"({"a": [0,1,2,3,4,5,6,7,8,9,10]})",
         "a=" + Signer::Sign("0=0&1=1&10=10&2=2&3=3&4=4&5=5&6=6&7=7&8=8&9=9")},
        {R"({"\uff41": 1, "\ud83c\udf3b": 2})", "🌻=2&ａ=1"}, // in the order of UTF-16
    };
    for (const auto& [json, text] : cases) EXPECT_EQ(SignatureOfJson(json), Signer::Sign(text)) << json;
}

TEST(ServerRequestTest, IsAsciiAndSignsWhatItSends) {
    const std::string& version = DefaultServerSettings::ClientVersion();
    ServerRequest request("v1/Feedback/send", JsonObject{{"text", "Zoë 🌻"}},
                          ServerRequest::Token{"atn", "T"});
    // Signed are the plain characters, not the escapes in the body; c and a come from the path,
    // with c lowered. The null "at" is sent but not signed.
    std::string signature = Signer::Sign("a=send&atn=T&c=feedback&cp=1&cv=" + version + "&text=Zoë 🌻");
    EXPECT_EQ(request.Body, R"({"p":{"text":"Zo\u00eb \ud83c\udf3b"},"s":")" + signature + R"(","cv":")" +
                                version + R"(","at":null,"atn":"T","cp":1})");
    EXPECT_THAT(version, testing::MatchesRegex("[0-9]+\\.[0-9]+\\.[0-9]+"));
}

TEST(ServerRequestTest, RefusesWhatCanNotBeSigned) {
    // The request adds a "cv" of its own, so a parameter of that name would clash. The next path
    // lacks its version part.
    EXPECT_THROW(ServerRequest("v1/Data/get", JsonObject{{"cv", 1}}, {}), ArgumentError);
    EXPECT_THROW(ServerRequest("Data/get", JsonObject(), {}), ArgumentError);
}

} // namespace Tallow
