/*
 * Test doubles for both sides of a hit: makers and creators that cause it, and a target that
 * receives it. They answer from public fields that a test sets beforehand, and record the calls
 * they get in other fields that it reads afterwards. The target is a component and needs a scene
 * object; the others live wherever the test puts them.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "combat/damage/DamageResult.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane {

// A damage maker that isn't a component.
class TestMaker : public Engine::Tracked, public IDamageMaker, public IDamageCreator {
public:
    int Layer() const override { return OnLayer; }
    bool CanMakeDamage() const override { return Able; }
    void MadeDamage(const DamageResult& result) override {
        // The cast drops the fraction, so a damage of 7.5 is logged as "made 7".
        Log.push_back("made " + std::to_string(int(result.Damage)));
    }
    std::optional<Engine::Vector3> PushDirection() const override { return Push; }

    int OnLayer = 0;
    bool Able = true;
    std::optional<Engine::Vector3> Push;
    std::vector<std::string> Log;
};

// A creator of hits, as abilities are.
struct TestAbility : Engine::Tracked, IDamageCreator {
    bool TriggerComboKill() const override { return true; }
    void OnAreaHit(IDamageTaker& taker) override { Reached.push_back(&taker); }
    void Pin() override { Pins++; }
    void Unpin() override { Pins--; }
    std::vector<IDamageTaker*> Reached;
    // Pins minus unpins, so 0 means that both were called equally often.
    int Pins = 0;
};

// A target of hits. It halves the damage that it takes.
class TestTaker : public Engine::Component, public IDamageTaker {
public:
    int Layer() const override { return Object().Layer; }
    Engine::Vector3 Position() const override { return GetTransform().Position(); }
    float Radius() const override { return 0.5f; }
    Tables::BodyMaterial Material() const override { return Tables::BodyMaterial::Metal; }
    Engine::Vector3 HitPosition() const override { return Position() + Engine::Vector3{0, 1, 0}; }
    // Counts the question even if the answer is no.
    bool CanTakeDamage(DamageResult&) override { return ++Asked, Open; }
    void TakeDamage(DamageResult& result) override {
        // The result is halved in place before it is copied, so the caller and the record both see
        // the reduced damage.
        result.Damage /= 2;
        Suffered.push_back(result);
    }
    void TranslatePosition(Engine::Vector3 delta) override {
        if (!Rooted) GetTransform().Translate(delta);
    }

    bool Open = true, Rooted = false;
    int Asked = 0;
    std::vector<DamageResult> Suffered;
};

}  // namespace Ashvane
