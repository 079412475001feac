/*
 * Forward declarations of asset types for headers that only name them.
 */
#pragma once

namespace Ashvane::Engine {

class Asset;
class AssetFile;
class AssetStore;
class Model;
class SceneLoad;
class Template;
template <class T> class Request;

}  // namespace Ashvane::Engine
