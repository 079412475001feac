#pragma once

#include <string>
#include <utility>

#include "kit/runtime/events/Subject.h"
#include "kit/runtime/helpers/NameValues.h"

// Events of links that open the app, and of ids that outside services have given this installation.
namespace Halvexkit {

class DeepLinkEvent : public Subject<DeepLinkEvent> {
public:
    std::string route, title, content;
    NameValues rawData;  // all parameters of the link

    DeepLinkEvent& Data(NameValues collection) {
        const auto take = [&](const char* name, std::string& into) {
            if (const auto known = collection.find(name); known != collection.end()) into = known->second;
        };
        take("route", route), take("title", title), take("content", content);
        rawData = std::move(collection);
        return *this;
    }
};

class FirebaseInstanceIdReceived : public Subject<FirebaseInstanceIdReceived> {
public:
    std::string FirebaseInstanceId;

    FirebaseInstanceIdReceived& Data(std::string id) {
        FirebaseInstanceId = std::move(id);
        return *this;
    }
};

class AdjustIdUpdatedEvent : public Subject<AdjustIdUpdatedEvent> {};

}  // namespace Halvexkit
