/*
 * Names the asset types for headers that only need pointers or references.
 */
#pragma once

#include "kit/services/Fwd.h"

namespace Halvexkit::Asset {

class BreakPointDownloader;
class DownloadManager;
class ResourcesManager;
class VersionManager;
struct BundleGroup;
struct DownloadInfo;
struct VersionInfo;

}  // namespace Halvexkit::Asset
