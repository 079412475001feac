#pragma once

#include <memory>
#include <utility>

namespace filament {
class Box;
class Camera;
class ColorGrading;
class Engine;
class Fence;
class IndexBuffer;
class Material;
class MaterialInstance;
class RenderableManager;
class RenderTarget;
class Renderer;
class Scene;
class SwapChain;
class Texture;
class VertexBuffer;
class View;
}  // namespace filament

namespace Ashvane::Engine {

template <class T> struct GiveBack {
    filament::Engine* To = nullptr;
    void operator()(T* thing) const;
};
// Owns an object of Filament, and gives it back to the engine at the end.
template <class T> using Owned = std::unique_ptr<T, GiveBack<T>>;

// An entity of Filament. At its end it leaves its scene, and its components are destroyed.
class Entity {
public:
    explicit Entity(filament::Engine& engine);
    Entity(Entity&& other) noexcept
        : m_Engine(other.m_Engine), m_Scene(other.m_Scene), m_Id(std::exchange(other.m_Id, 0)) {}
    Entity& operator=(Entity&& other) noexcept;
    ~Entity();
    void Enter(filament::Scene& scene);  // once; the scene must outlive the entity
    int Id() const { return m_Id; }      // for utils::Entity::import

private:
    filament::Engine* m_Engine;
    filament::Scene* m_Scene = nullptr;
    int m_Id;
};

}  // namespace Ashvane::Engine
