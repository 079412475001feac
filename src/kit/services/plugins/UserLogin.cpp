/*
 * Turns the flat row of texts that describes a login into a UserInfo, and an SDKError into one
 * line of text. The status is read strictly and its fault reaches the caller, while a faulty
 * permission is only logged and left out.
 */
#include "kit/services/plugins/UserLogin.h"

#include <ranges>

#include "engine/base/Error.h"
#include "engine/base/WholeNumber.h"
#include "kit/services/plugins/SDK.h"

namespace Plexor {

namespace {

int NumberIn(std::string_view text) {
    const std::optional<int> number = Ashvane::Engine::WholeNumber<int>(text);
    if (!number) throw Ashvane::Engine::Error("this is no number");
    return *number;
}

std::vector<int> PermissionsIn(std::string_view text) {
    std::vector<int> permissions;
    for (const auto piece : text | std::views::split(',')) {
        const std::string_view number(piece.begin(), piece.end());
        // Caught for each piece, so that one bad number doesn't cost the player the other
        // permissions.
        try {
            permissions.push_back(NumberIn(number));
        } catch (const Ashvane::Engine::Error& error) {
            SDK::FormatError("UserInfo.Create ----> {0} is not a valid permission number:{1}", number, error.what());
        }
    }
    return permissions;
}

}  // namespace

std::optional<UserInfo> UserInfo::Decode(std::span<const std::string> texts, std::size_t startIndex) {
    if (texts.empty()) return std::nullopt;
    UserInfo user;
    std::size_t index = startIndex;
    // The index advances past missing texts, too, which keeps the status at startIndex + 4. With
    // startIndex 1 and four texts, userId, userName and userToken are filled and the rest keeps
    // its defaults.
    for (std::string* const into : {&user.userId, &user.userName, &user.userToken, &user.email}) {
        if (index < texts.size()) *into = texts[index];
        ++index;
    }
    if (index < texts.size()) user.status = NumberIn(texts[index]);
    // Steps on to startIndex + 5 whether or not there was a status.
    if (++index < texts.size()) user.userPermissions = PermissionsIn(texts[index]);
    return user;
}

std::string SDKError::ToString() const {
    return Ashvane::Engine::Format("[SDKPluginError err({0}), channelErrno({1}), errmsg({2})]", err, channelErrno,
                                   errmsg);
}

}  // namespace Plexor
