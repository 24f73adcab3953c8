/*
 * Leads each request from its path to the function that answers it. Answer finds that function,
 * compares the signature, has Admit check the token, and only then fills in the payload and makes
 * the call. Thanks to this order the functions behind a token can rely on the device and both
 * profiles being in the state.
 */
#include "sandbox/Calls.h"

#include "sandbox/Signature.h"

namespace Sandbox {
namespace {

const std::map<std::string, json::value (*)(Call&)> AnswersByPath{
    {"v2/Auth/authDevice", Profiles::AuthDevice},
    {"v1/Data/get", Profiles::Get},
    {"v1/Data/set", Profiles::Set},
    {"v1/GDPR/Oblivion", Profiles::Delete},
    {"v1/Feedback/send", Profiles::TakeFeedback},
    {"v1/ExternalPlatform/bind", Accounts::Bind},
    {"v1/ExternalPlatform/unbind", Accounts::Unbind},
    {"v1/ExternalPlatform/getList", Accounts::ListBindings},
    {"v1/ProgressManager/getList", Accounts::ListProfiles},
    {"v1/ProgressManager/setActive", Accounts::SetActive},
    {"v1/Friends/getList", Friends::List},
    {"v1/Life/getData", Friends::GetLives},
    {"v1/Life/requestSend", Friends::Ask},
    {"v1/Life/charitySend", Friends::Give},
    {"v1/Life/requestComplete", Friends::AnswerRequests},
    {"v1/Life/inboxOpen", Friends::OpenInbox},
    {"v1/Config/get", Configuration::Get},
    {"v1/GroupEvent/getData", Groups::Get},
    {"v1/GroupEvent/start", Groups::Start},
    {"v1/GroupEvent/updateScore", Groups::AddScore},
    {"v1/GroupEvent/finish", Groups::Finish},
};

/// What a good token names and the state doesn't know is made anew: a refusal would cost the player his town.
AccessToken Admit(State& state, const json::object& envelope) {
    // "atn" goes before "at": it is the name under which SetActive hands out a token with another
    // profile. Either may be null, but a key that is looked up and absent makes at() throw.
    auto token = AccessToken::Read(envelope.at("atn").is_string()  ? Text(envelope, "atn")
                                   : envelope.at("at").is_string() ? Text(envelope, "at")
                                                                   : "",
                                   state);
    // This has to come before the insertions below, which would otherwise bring a deleted profile
    // back as an empty one.
    if (!token || state.deletedProfiles.contains(token->profile) ||
        state.deletedProfiles.contains(token->ownProfile))
        throw Refusal{1025, "InvalidAuthToken", "the access token is not valid"};
    state.devices.try_emplace(token->device, Device{token->ownProfile});
    state.profiles.try_emplace(token->ownProfile);
    state.profiles.try_emplace(token->profile);
    return *token;
}

} // namespace

const Account* Call::BoundAccount() const {
    // The first match is enough, as Bind keeps no more than one binding for each platform.
    for (const auto& [id, binding] : TheDevice().bindings)
        if (binding.platformId == Accounts::SocialPlatform)
            return Content::Get().FindAccount(binding.platformUserId);
    return nullptr;
}

// The call is a copy, so its token and payload end with it; its state is a reference, so what the
// answer changes there remains.
json::value Answer(Call call, const std::string& path, const json::object& envelope) {
    auto answer = AnswersByPath.find(path);
    if (answer == AnswersByPath.end()) throw Refusal{404, "NotFound", "there is no " + path};
    if (Text(envelope, "s") != SignatureOf(envelope, path))
        throw Refusal{1024, "RequestSignMismatch", "the signature is not that of the request"};
    // AuthDevice is the one call let in without a token, so it must not count on the device or
    // profile of one.
    if (answer->second != Profiles::AuthDevice) call.token = Admit(call.state, envelope);
    call.payload = envelope.at("p");
    return answer->second(call);
}

} // namespace Sandbox
