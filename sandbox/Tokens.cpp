/*
 * Makes and checks tokens that carry their own content: the fields, a generation and a shortened
 * HMAC, joined by dots. Both kinds of token pass through Seal and Unseal, and differ in the number
 * of fields and in the counter of the state that they follow. Raising a counter voids the tokens
 * sealed under a lower one.
 */
#include "sandbox/Tokens.h"

#include "sandbox/Content.h"

#include <boost/algorithm/string.hpp>

namespace Sandbox {
namespace {

using Fields = std::vector<std::string>;

/// "field.field.generation.signature"
std::string Seal(Fields fields, int generation) {
    fields.push_back(std::to_string(generation));
    std::string text = boost::join(fields, ".");
    return text + "." + Hmac(Content::Get().tokenKey, text).substr(0, 32);
}

std::optional<Fields> Unseal(const std::string& token, size_t count, int leastGeneration) {
    Fields fields;
    boost::split(fields, token, boost::is_any_of("."));
    // The two extra parts are the generation and the signature, so an access token has five parts
    // and a sign-in token three. A field must hold no dot, or the count is off.
    if (fields.size() != count + 2) return {};
    int generation = std::atoi(fields[count].c_str());
    fields.resize(count);
    // Sealing the fields again checks the whole text: a generation of "3x" is read as 3, printed
    // as "3", and no longer matches.
    if (generation < leastGeneration || token != Seal(fields, generation)) return {};
    return fields;
}

} // namespace

std::string AccessToken::Write(const State& state) const {
    return Seal({device, std::to_string(ownProfile), std::to_string(profile)}, state.tokenGeneration);
}

std::optional<AccessToken> AccessToken::Read(const std::string& text, const State& state) {
    auto fields = Unseal(text, 3, state.tokenGeneration);
    if (!fields) return {};
    return AccessToken{(*fields)[0], std::stoi((*fields)[1]), std::stoi((*fields)[2])};
}

std::string SignInToken::Write(const std::string& userId, const State& state) {
    return Seal({userId}, state.signInGeneration);
}

std::optional<std::string> SignInToken::ReadUser(const std::string& text, const State& state) {
    auto fields = Unseal(text, 1, state.signInGeneration);
    return fields ? std::optional(fields->front()) : std::nullopt;
}

} // namespace Sandbox
