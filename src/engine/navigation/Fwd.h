/*
 * Forward declarations for code that needs only the navigation types' names.
 */
#pragma once

namespace Ashvane::Engine {

class NavAgent;
class NavArea;
class NavSurface;
struct NavFilter;
struct NavigationSettings;
struct NavRay;
struct NavSpot;
struct Walker;

}  // namespace Ashvane::Engine
