/*
 * Passes analytics events to a queue, and remembers for each world the component that woke last,
 * so that callers can reach it without a reference.
 */
#include "samples/kit/BI.h"

#include "engine/base/PerWorld.h"
#include "engine/base/Ref.h"
#include "engine/data/Kinds.h"
#include "kit/protocol/schema/ashvane_bi.pb.h"

namespace Ashvane {

CONTENT_KIND(Engine::Component, BI);

using namespace Halvexkit::Network::API::Protocol;

namespace {

struct LastWoken {
    Engine::Ref<BI> Sender;
};

}  // namespace

BI* BI::Instance() { return Engine::PerWorld<LastWoken>().Sender.Get(); }

void BI::OnWake() { Engine::PerWorld<LastWoken>().Sender = this; }

void BI::SendEvent(const Message& message) { m_Events.Send(message); }

void BI::SendGameEvent(int type, const std::string&, const std::string&, const std::string&, int, int, bool) {
    BiEventAshvane::GameEvent event;
    // The number isn't checked, so callers must pass a type that the schema defines.
    event.set_game_event_type(BiEventAshvane::GameEventType(type));
    SendEvent(event);
}

}  // namespace Ashvane
