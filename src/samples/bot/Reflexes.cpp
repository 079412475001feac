/*
 * Decides when and where the hero dashes away from attacks that monsters are preparing. WayOut
 * updates the list of attacks, gives each new one a reaction time, and returns a direction once
 * one is due. Waits only reads the marks that WayOut leaves in that list.
 */
#include "samples/bot/Reflexes.h"

#include <algorithm>

#include "abilities/SkillDirector.h"
#include "actors/MonsterActor.h"
#include "actors/PlayerActor.h"
#include "battle/MonsterSpawnSystem.h"
#include "core/systems/SystemController.h"
#include "engine/loop/Time.h"

namespace Ashvane {

namespace {

constexpr float Attention = 0.7f;                   // share of the attacks that the player notices
constexpr float Quickest = 0.25f, Slowest = 0.45f;  // reaction time in seconds
// Metres; closer attacks may come from any side, those up to Far must be aimed at the hero.
constexpr float Near = 3.5f, Far = 9;

// The 0.95 is a cosine, so beyond Near the monster must face the hero within about 18 degrees. At
// 5 metres, 30 degrees off gives 0.87 and doesn't count; at 3 metres any facing does. The test for
// Near comes first and also keeps a zero distance away from Normalize.
bool IsMeantFor(const MonsterActor& monster, const PlayerActor& hero) {
    const Engine::Vector3 way = hero.Position() - monster.Position();
    const float distance = Length(way);
    return distance < Near || (distance < Far && Dot(Normalize(way), monster.Forward()) > 0.95f);
}

}  // namespace

// The upper 24 bits fit a float exactly, so the result stays below 1. The fixed start makes the
// sequence repeatable: the first draw is about 0.236.
float Reflexes::Chance() {
    m_Chances = m_Chances * 1664525u + 1013904223u;
    return float(m_Chances >> 8) / float(1u << 24);
}

std::optional<Engine::Vector3> Reflexes::WayOut(const PlayerActor& hero) {
    const float now = Engine::Time::Now();
    // Forgetting an attack once its preparation ends lets the same monster's next one count as
    // new.
    std::erase_if(m_Blows, [](const Blow& blow) {
        return !blow.Maker || blow.Maker->SkillDirector().CurrentStage() != SkillStage::Preparing;
    });
    for (const auto& monster : SystemController::MonsterSpawnSystem->AllMonsters()) {
        if (!monster || monster->SkillDirector().CurrentStage() != SkillStage::Preparing) continue;
        const bool isKnown = std::ranges::find(m_Blows, monster, &Blow::Maker) != m_Blows.end();
        if (isKnown || !IsMeantFor(*monster, hero)) continue;
        // Overlooked attacks are stored too, or the next call would draw again and notice them
        // after all. A first draw of 0.5 gives a delay of 0.35 seconds.
        m_Blows.push_back({monster, now + Engine::Lerp(Quickest, Slowest, Chance()), Chance() < Attention});
    }
    const auto due = std::ranges::find_if(m_Blows, [now](const Blow& blow) { return blow.Seen && blow.Dodge <= now; });
    if (due == m_Blows.end()) return {};
    // Clearing Seen stops this attack from causing a second dash, while the entry stays for Waits.
    due->Seen = false;
    due->Dodged = true;
    const Engine::Vector3 ahead = due->Maker->Forward();
    // Sideways to the attack, left or right by chance, and a little along it: a monster facing (0,
    // 0, 1) gives (1, 0, 0.3) or (-1, 0, 0.3).
    return Engine::Vector3{ahead.z, 0, -ahead.x} * (Chance() < 0.5f ? 1.0f : -1.0f) + ahead * 0.3f;
}

bool Reflexes::Waits() const {
    return std::ranges::any_of(m_Blows, [](const Blow& blow) {
        return blow.Dodged && blow.Maker && blow.Maker->SkillDirector().CurrentStage() == SkillStage::Preparing;
    });
}

}  // namespace Ashvane
