/*
 * Walks through each listed ability as JSON and looks for numbers and answers that would go wrong
 * in a fight. One `BlowCheck` serves one ability: `Use` has to put in the values of its rows
 * before `Run`, because bullet counts and the range of blows are computed from them. During the
 * walk the farthest reach of the ground marks and of the blows is collected, and the two are
 * compared when it is done. The times of skills are checked last.
 */
#include "abilities/CheckBlows.h"

#include <algorithm>
#include <string>

#include <fmt/format.h>

#include "abilities/AbilityCatalogue.h"
#include "abilities/RowVariables.h"
#include "abilities/kinds/Ability_InitiativeSkill.h"
#include "combat/area/DamageDetector.h"
#include "data/tables/TableFile.h"
#include "effects/VFXInstance.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/Held.h"
#include "engine/assets/Template.h"
#include "engine/data/Kinds.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "variables/DescribeVariables.h"
#include "variables/VariableContainer.h"

namespace Ashvane {

namespace {

constexpr float MostBullets = 200;      // in one volley, and volleys of one use
constexpr float ReachTolerance = 0.1f;  // metres

// How far ahead of a caster at the origin the shape reaches, in metres.
float ReachOf(const CheckBoxUtility::Circle& circle) { return circle.Position.y + circle.Radius; }
// A square's position is its middle, so only half its length counts: at 3 m with a length of 4 m
// it reaches 5 m. A sector starts at its position and counts with its full distance.
float ReachOf(const CheckBoxUtility::Square& square) { return square.Position.y + square.Scale.y / 2; }
float ReachOf(const CheckBoxUtility::Sector& sector) { return sector.Position.y + sector.MaxDistance; }

// The same for an effect's flat particles on the ground, at the time when the effect ends.
float ReachOf(const Engine::Template& effect) {
    const auto* const instance = effect.Original().Get<VFXInstance>();
    float reach = 0;
    for (const Engine::ParticleSystem* const layer : effect.Original().Below<Engine::ParticleSystem>(true)) {
        // Skipping layers without a life also keeps the division below from dividing by zero. If
        // no layer counts, the reach stays 0, which means no mark.
        if (!layer->Flat || instance == nullptr || layer->Life <= 0) continue;
        // Example with a scale of 1: the effect lasts 0.5 s, its particles live 1 s and grow from
        // 2 m to 6 m. The age is 0.5 and the size 4 m, so a layer 1 m ahead reaches 3 m. Particles
        // that end before the effect count with their final size.
        const float age = Engine::Clamp01(instance->LifeTime / layer->Life);
        const float size = Engine::Lerp(layer->Size.x, layer->Size.y, age) * layer->GetTransform().WorldScale().z;
        reach = std::max(reach, layer->GetTransform().Position().z + size / 2);
    }
    return reach;
}

// Checks one ability with the values of its row.
class BlowCheck {
public:
    // The declared variables come first, and the values of the rows then replace theirs by name.
    BlowCheck(const AbilityAsset& ability, Engine::Faults& faults) : m_Ability(ability), m_Faults(faults) {
        m_Variables.Initialize(ability.Variables);
    }
    template <class Row> void Use(const Row* row) {
        if (row == nullptr) return;
        ForEachVariable(*row, [&](std::string_view name, auto value) { m_Variables.SetByName(name, float(value)); });
    }
    void Run() {
        CheckPart(Engine::Kinds<Engine::Asset>::Write(m_Ability), "");
        // Only a blow that goes beyond the mark is reported. With a mark of 5 m, a blow of 5.05 m
        // passes and one of 5.2 m doesn't. Abilities without a mark aren't compared.
        if (m_MarkReach > 0 && m_BlowReach > m_MarkReach + ReachTolerance) {
            Add("/MomentActions", fmt::format("the mark on the ground reaches {:.1f} m ahead, the blow {:.1f} m",
                                              m_MarkReach, m_BlowReach));
        }
        if (const auto* const skill = dynamic_cast<const Ability_InitiativeSkill*>(&m_Ability)) CheckTimes(*skill);
    }

private:
    void Add(std::string_view place, std::string_view mistake) {
        const std::string file = Engine::PerWorld<Engine::AssetStore>().FileOf(m_Ability.Address);
        m_Faults.Texts.push_back(fmt::format("{}: {}: {}", file, place, mistake));
    }

    void CheckTimes(const Ability_InitiativeSkill& skill) {
        const auto check = [&](float time, const std::string& place) {
            // A moment exactly at the end still counts as within the skill: with a duration of 1.2
            // s, 1.2 passes and 1.3 is reported.
            if (time > skill.Duration) Add(place, fmt::format("the skill ends before, after {} s", skill.Duration));
        };
        check(std::max(skill.ActingTime.x, skill.ActingTime.y), "/ActingTime");
        for (std::size_t i = 0; i < skill.MomentActions.size(); i++) {
            check(skill.MomentActions[i].AtTimeMoment, fmt::format("/MomentActions/{}/AtTimeMoment", i));
        }
    }

    // Looks at one part and then at everything below it, with the path in `place`. It recognizes
    // actions by the text of their kind, wherever in the ability they are nested.
    void CheckPart(const Engine::Json& part, const std::string& place) {
        const std::string kind = part["kind"].ValueText();
        const bool hits = kind == "AbilityAction_DamageDetect" || kind == "AbilityAction_CreateBullet";
        if (hits && part["TargetFilter"].Number() == 0) Add(place + "/TargetFilter", "without it nobody is hit");
        if (kind == "AbilityAction_DamageDetect") ReadBlow(part["DamageDetector"]);
        if (part["Verifier"]["kind"].ValueText() == "AbilityNotifyVerifier_MakeDamage") CheckAnswer(part, place);
        // Only effects that end with the skill are taken as warning marks; others aren't measured.
        if (kind == "AbilityAction_PlayVFX" && part["EndWithSkill"].Truth()) ReadMark(part["VFX"].ValueText());
        for (const auto& [name, value] : part.Members()) {
            const std::string below = fmt::format("{}/{}", place, name);
            const bool isCount = name == "EmitCount" || name == "EmitScatteringCount";
            // The name is tested first, because `Number` reads the value as a variable, which
            // makes sense only for members that hold one.
            if (isCount && Number(value) > MostBullets) {
                Add(below, fmt::format("{} is more than a fight can bear, which is {}", Number(value), MostBullets));
            }
            CheckPart(value, below);
        }
        for (std::size_t i = 0; i < part.Items().size(); i++) CheckPart(part.At(i), fmt::format("{}/{}", place, i));
    }

    // Damage outside of skills has no type: an answer to any type also fits its own damage, unless a tag tells them
    // apart.
    void CheckAnswer(const Engine::Json& listener, const std::string& place) {
        const auto fitsItself = [&](const Engine::Json& verifier) {
            const auto tag = DamageTag(verifier["DamageTag"].Signed().value_or(0));
            // The listener can hear its own ability only if that ability's damage carries the tag
            // asked for. A tag that it lacks breaks the loop.
            return verifier["DamageType"].Number() == 0 && DamageTagExtension::HasTag(m_Ability.DamageTag, tag);
        };
        // Counts only damage to the target of the action; damage to anyone else isn't taken as an
        // answer.
        const auto strikes = [](const Engine::Json& action) {
            return action["kind"].ValueText() == "AbilityAction_ApplyDamage" &&
                   AbilityTarget(int(action["Target"].Number())) == AbilityTarget::Target;
        };
        if (std::ranges::any_of(listener["Verifier"]["Verifiers"].Items(), fitsItself) &&
            std::ranges::any_of(listener["Callbacks"].Items(), strikes)) {
            Add(place + "/Callbacks", "the ability answers its own damage without end");
        }
    }

    // The value may be a plain number or name a variable of the ability, which is why the result
    // depends on the rows passed to `Use`. Faults from reading are dropped here and in `ReadBlow`.
    float Number(const Engine::Json& variable) const {
        Variable read;
        Engine::Faults none;
        Engine::Read(variable, read, none, Engine::Fit::Record);
        return read.FloatValue(m_Variables);
    }

    void ReadBlow(const Engine::Json& written) {
        if (written.IsNull()) return;
        Engine::Faults none;
        const auto detector = Engine::Kinds<DamageDetector>::Make(written, none, Engine::Fit::Record);
        if (detector == nullptr) return;
        // A new object stands at the origin, so the positions of the shapes are distances from the
        // caster.
        const Engine::SceneObject caster("Caster");
        const float scale = detector->DamageRangeScale.FloatValue(m_Variables);
        // The shape can change during the blow. It is measured at the start, in the middle and at
        // the end, and the farthest reach counts.
        for (const float time : {0.0f, 0.5f, 1.0f}) {
            const auto shape = detector->GetChecker(caster.GetTransform(), time, scale);
            m_BlowReach = std::max(m_BlowReach, std::visit([](const auto& each) { return ReachOf(each); }, shape));
        }
    }

    void ReadMark(const std::string& effect) {
        const auto mark = Engine::Held<Engine::Template>::Now(effect);
        if (mark) m_MarkReach = std::max(m_MarkReach, ReachOf(*mark.Get()));
    }

    const AbilityAsset& m_Ability;
    Engine::Faults& m_Faults;
    VariableContainer m_Variables;
    float m_MarkReach = 0, m_BlowReach = 0;  // metres ahead of the caster; 0 without a mark or a blow
};

}  // namespace

void CheckBlows(Engine::Faults& faults) {
    const auto catalogue = Engine::Held<AbilityCatalogue>::Now(AbilityCatalogue::CatalogueAddress);
    const Tables::TableFile tables;
    if (!catalogue) return;
    for (const auto& ability : catalogue->Abilities) {
        if (!ability) continue;
        // Made anew for each ability, so that no variables or reaches carry over from the one
        // before.
        BlowCheck check(*ability, faults);
        // A table without this id gives null, which `Use` passes over. If several tables have it,
        // the later ones overwrite values of the same name.
        check.Use(tables.Table.SkillByID.Find(ability->ID));
        check.Use(tables.Table.BuffByID.Find(ability->ID));
        check.Use(tables.Table.GodWishByID.Find(ability->ID));
        check.Run();
    }
}

}  // namespace Ashvane
