/*
 * Keeps the counter of owned wishes up to date and moves the icon of a new wish. The first
 * `FloatGodWish` flies the given icon to its place and also stores it in the world's
 * `GodWishIconCache`. The overload without arguments takes it from there, possibly in another
 * view, and `Arrive` empties the cache after the animation. `Initialize` and `Dispose` form a pair
 * around the listeners.
 */
#include "screens/AbilityTipsView.h"

#include <fmt/format.h>

#include "abilities/GodWishDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/assets/AddressableUtility.h"
#include "core/time/Task.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Tween.h"
#include "engine/assets/Held.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"

DESCRIBE(Ashvane::AbilityTipsView, (), m_Animation, m_GodWishCounter, m_GodWishFloatingTransform, m_GodWishFloatingIcon,
         m_FlyTime);

namespace Ashvane {

CONTENT_KIND(Engine::Component, AbilityTipsView);

// The icon of the last chosen wish, kept until it has been shown on the battle screen. The choice and the battle screen
// each have an `AbilityTipsView` of their own.
struct GodWishIconCache : Engine::Tracked {
    // A hold of its own, so the icon doesn't depend on the view that first showed it.
    Engine::Held<Engine::Sprite> Icon;
    void Keep(Engine::Sprite* icon) { Icon = Engine::Held(icon); }
};

namespace {

constexpr Engine::Vector2 OutOfSight{-9999, -9999};

}  // namespace

void AbilityTipsView::Initialize(PlayerActor& localPlayer) {
    // Both listeners are bound through `m_Listeners`, the group that `Dispose` ends.
    localPlayer.GodWish().OnAcquire += m_Listeners.Bind<&AbilityTipsView::OnWishesChanged>(*this);
    localPlayer.GodWish().OnDeprive += m_Listeners.Bind<&AbilityTipsView::OnWishesChanged>(*this);
    SetCounter();
}

void AbilityTipsView::Dispose() {
    m_Listeners.End();
    if (m_AnimationTask != nullptr) m_AnimationTask->Interrupt();
}

// Parks the icon far outside the screen until a flight places it, and undoes any scaling left on
// it.
void AbilityTipsView::OnEnable() {
    SetCounter();
    m_GodWishFloatingTransform->AnchoredPosition = OutOfSight;
    m_GodWishFloatingTransform->SetLocalScale({1, 1, 1});
}

void AbilityTipsView::SetCounter() {
    const PlayerActor* const hero = Hero();
    // Without a hero the old text stays.
    if (hero != nullptr) m_GodWishCounter->Content = fmt::format("x{}", hero->GodWish().GetOwned().size());
}

void AbilityTipsView::FloatGodWish(Engine::Vector3 position, Engine::Sprite* icon) {
    if (icon == nullptr) return;  // the icon couldn't be loaded
    // Anchored position zero is the end of the flight. The icon is put there first so that its
    // world position can be read as `target`, and only then moved to the start.
    m_GodWishFloatingTransform->AnchoredPosition = {};
    m_GodWishFloatingTransform->SetLocalScale({1, 1, 1});
    m_GodWishFloatingIcon->Picture = icon;
    AddressableUtility::LoadObject(icon->Address,
                                   Engine::Bind<&GodWishIconCache::Keep>(Engine::PerWorld<GodWishIconCache>()));
    const Engine::Vector3 target = m_GodWishFloatingTransform->Position();
    m_GodWishFloatingTransform->SetPosition(position);
    // The number is written again when the icon arrives.
    Engine::TweenPosition(*m_GodWishFloatingTransform, target, m_FlyTime,
                          Engine::Bind<&AbilityTipsView::SetCounter>(*this));
}

void AbilityTipsView::FloatGodWish() {
    Engine::Sprite* const icon = Engine::PerWorld<GodWishIconCache>().Icon.Get();
    // Nothing was chosen, or the icon has already been shown.
    if (icon == nullptr) return;
    m_GodWishFloatingIcon->Picture = icon;
    m_Animation->Play();
    m_AnimationTask = Task::Create(Arrive(m_Animation->Length()));
}

// Static, as it touches only the cache and no member of the view.
Engine::Routine AbilityTipsView::Arrive(float length) {
    co_yield Engine::Wait::Seconds(length);
    // Emptied only after the full length of the animation; from then on another call finds no icon
    // and returns.
    Engine::PerWorld<GodWishIconCache>().Icon = {};
}

}  // namespace Ashvane
