#include "kit/assets/loading/TypeSuffixes.h"

#include <map>
#include <typeindex>
#include <vector>

#include "engine/animation/StateMachine.h"
#include "engine/assets/DataAssets.h"
#include "engine/assets/Template.h"
#include "engine/audio/AudioClip.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteAtlas.h"
#include "kit/assets/Fwd.h"

namespace Halvexkit::Asset {

std::span<const std::string_view> SuffixesOf(const std::type_info& kind) {
    using Suffixes = std::vector<std::string_view>;
    static const std::map<std::type_index, Suffixes> table{
        {typeid(Engine::Sprite), {".png", ".jpg", ".tga"}},
        {typeid(Engine::Texture), {".png", ".jpg"}},
        {typeid(Engine::Template), {".template"}},
        {typeid(Engine::AudioClip), {".mp3", ".wav", ".ogg"}},
        {typeid(Engine::Material), {".mat"}},
        {typeid(Engine::TextAsset), {".txt", ".json", ".xml", ".bytes"}},
        {typeid(Engine::SpriteAtlas), {".spriteatlas"}},
        {typeid(Engine::FontAsset), {".asset", ".ttf"}},
        {typeid(Engine::StateMachine), {".controller"}},
        {typeid(Engine::Asset), {""}},
    };
    const auto found = table.find(kind);
    return found != table.end() ? std::span(found->second) : std::span<const std::string_view>();
}

}  // namespace Halvexkit::Asset
